#include "phonedlg/webevents/CESWebLinkDlg.h"

#include "store/automatic.h"
#include "store/process.h"
#include "store/recordcodes.h"
#include "store/users.h"
#include "transactions/TrRequest.h"
#include "transactions/weblinks.h"
#include "uibase/alert/AlertPlace.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/requests/QuietQuestion.h"

#include <algorithm>
#include <cstdlib>
#include <memory>

namespace {

constexpr UINT page = 100;
constexpr int leastWidth = 137, leastHeight = 40;

const DialogTemplate form{
    .title = "웹연동", .cx = 80, .cy = 40, .items = {}, .style = WS_POPUP | WS_CAPTION | WS_SYSMENU | WS_THICKFRAME | DS_SETFONT};

int Number(const CString& text) {
    return std::atoi(text);
}

CPoint Corner(LinkPosition position, const CRect& screen, CSize size) {
    const CPoint farthest(screen.right - size.cx, screen.bottom - size.cy);
    if (position == LinkPosition::TopLeft) return screen.TopLeft();
    if (position == LinkPosition::TopRight) return {farthest.x, screen.top};
    if (position == LinkPosition::Centre) return {(screen.left + farthest.x) / 2, (screen.top + farthest.y) / 2};
    if (position == LinkPosition::BottomLeft) return {screen.left, farthest.y};
    return farthest;
}

}  // namespace

const MessageTable& CESWebLinkDlg::Messages() const {
    static const MessageTable table =
        MessageTable::After(Table()).On(WM_SIZE, &CESWebLinkDlg::OnSize).On(WM_WEBPAGE_TITLE, &CESWebLinkDlg::OnTitle);
    return table;
}

CESWebLinkDlg::CESWebLinkDlg(const _ESWebLinkInfo& settings) : CESBaseDlgEx(form), m_settings(settings) {
    GetSubUserInfo(settings.userId.Text(), m_user);
    m_caption = {.drawn = false, .border = 0};
}

bool CESWebLinkDlg::Show(const _ESWebLinkInfo& settings, const WebRequest& request) {
    const std::vector<CESWebLinkDlg*> open = AllOpen<CESWebLinkDlg>();
    const auto same = std::ranges::find_if(open, [&](const CESWebLinkDlg* each) {
        return settings.platform == LinkPlatform::KeptWindow && each->m_settings.platform == LinkPlatform::KeptWindow &&
               each->m_settings.userId == settings.userId.Text();
    });
    CESWebLinkDlg* const window = same == open.end() ? OpenDialogQuietly<CESWebLinkDlg>(settings) : *same;
    if (!window) return false;
    if (!window->m_canShow) return window->DestroyWindow(), false;
    if (same == open.end()) window->Place();
    if (request.isPost)
        window->m_view.Post(request.address, request.body);
    else
        window->m_view.Open(request.address);
    return true;
}

BOOL CESWebLinkDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    m_canShow = m_view.Create(GetClientRect(), this, page);
    return TRUE;
}

void CESWebLinkDlg::Place() {
    const CSize size(std::max(Number(m_settings.width.Text()), leastWidth),
                     std::max(Number(m_settings.height.Text()), leastHeight));
    const bool isOwn = m_settings.position == LinkPosition::Own;
    CPoint corner = isOwn ? CPoint(Number(m_settings.x.Text()), Number(m_settings.y.Text()))
                          : Corner(m_settings.position, GetWorkArea(CPoint()), size);
    const CRect screen = GetWorkArea(corner);
    corner.x = std::max(corner.x, screen.left + GetSystemMetrics(SM_CXBORDER));  // the desktop draws a frame around it
    corner.y = std::max(corner.y, screen.top + GetSystemMetrics(SM_CYCAPTION));
    m_placed = CRect(corner, size);
    SetWindowPos(isOwn ? &wndTop : &wndTopMost, corner.x, corner.y, size.cx, size.cy, SWP_NOACTIVATE);
    UncoverButtons(*this);  // the call's pop-up is there already
}

void CESWebLinkDlg::OnSize() {
    Default();
    if (m_canShow) m_view.MoveWindow(GetClientRect());
}

void CESWebLinkDlg::Close() {
    if (m_settings.position == LinkPosition::Own && CRect(GetWindowRect()) != m_placed) KeepPlace();
    CESBaseDlgEx::Close();
}

// The next window opens where the user has put this one. All else stays as the server has it by now.
void CESWebLinkDlg::KeepPlace() const {
    const auto question = std::make_shared<QuietQuestion>();  // until it is answered, though this window goes
    const auto keep = [question, user = m_user, place = GetWindowRect()](const TrReply* now) {
        if (!now || now->Failed()) return;
        _ESWebLinkInfo settings = ReadWebLink(*now, GetCompanyNum());
        if (settings.state != Usage::InUse) return;  // saving would bring back what the user has deleted
        const auto text = [](int number) { return CString::Formatted("%d", number); };
        settings.width = text(place.Width());
        settings.height = text(place.Height());
        settings.x = text(place.left);
        settings.y = text(place.top);
        TrRequest request = WebLinkSettings("2", user);
        request.Text(tr3033::userId, user.userId.Text());
        WriteWebLink(request, settings);
        if (request.Send(user.userId.Text())) SetWebLinkInfo(user.userId.Text(), settings);
    };
    question->Ask(WebLinkSettings("1", m_user), m_user.userId.Text(), keep);
}
