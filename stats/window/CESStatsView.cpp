#include "stats/window/CESStatsView.h"

#include "stats/intro/CESStatsIntro.h"
#include "store/options/windows.h"
#include "store/users.h"
#include "transactions/counselling.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

namespace {

using enum StatsSection::Button;

constexpr int viewMargin = 5;
constexpr COLORREF chosenButton = RGB(177, 218, 228);

const DialogForm& Form() {
    using C = CESStatsView;
    static const DialogForm form("콜통계", 854, 498,
                                 {
                                     {C::IntroButton, 3, 3, 34, 37, IconButton("callstats_logo", "처음 화면")},
                                     {Company, 3, 41, 34, 98, Becomes<CESFlatButton>("회사")},
                                     {Types, 3, 139, 34, 98, Becomes<CESFlatButton>("상담유형")},
                                     {Industry, 3, 237, 34, 98, Becomes<CESFlatButton>("업종")},
                                     {C::View, 37, 3, 814, 492, "", true},
                                 },
                                 SizedDialogStyle);
    return form;
}

}  // namespace

const MessageTable& CESStatsView::Table() {
    using C = CESStatsView;
    static const MessageTable table = MessageTable::After(CESBaseDlgExMax::Table())
                                          .On(WM_SERVER_REPLY, 6918, &C::OnTypes)
                                          .On(WM_BUTTON_CLICK, &C::OnSectionButton)
                                          .On(WM_BUTTON_CLICK, IntroButton, &C::ShowIntro)
                                          .On(WM_SIZE, &C::OnSize);
    return table;
}

CESStatsView::CESStatsView() : CESBaseDlgExMax(Form()) {
    m_caption.border = 2;
    m_caption.weight = FW_BOLD;
}

BOOL CESStatsView::OnInitDialog() {
    CESBaseDlgExMax::OnInitDialog();
    auto* intro = new CESStatsIntro;
    intro->Create(this);
    m_intro = intro;
    for (const StatsSection& section : StatsSections()) {
        m_sections.push_back(new CESStatsSection(section, m_types));
        m_sections.back()->Create(this);
    }
    const CSize client = GetClientRect().Size();
    OnSize(0, client.cx, client.cy);
    ShowIntro();
    AskForTypeName();
    m_types.Load();
    return TRUE;
}

void CESStatsView::AskForTypeName() {
    using namespace tr6921;
    m_typeName.Ask(CounsellingNameRequest(m_user, m_typeName.m_hWnd), m_user.userId.Text(), [this](const TrReply* reply) {
        if (!reply || reply->Failed() || reply->Number(reply::count) == 0 || reply->Text(item) != "1") return;
        const CString name = reply->Text(reply::name);
        if (!name.IsEmpty()) PutText(Types, name);
    });
}

void CESStatsView::OnTypes(const TrReply& reply) {
    m_types.Take(reply);
}

void CESStatsView::OnSectionButton(WPARAM button, LPARAM) {
    if (GetCallStatsManager(GetCurrentID())) return Show(static_cast<int>(button));
    ShowIntro();
    Tell("사용권한이 없습니다.\r\n관리자에게 문의하세요.");
}

void CESStatsView::Show(int button) {
    for (const int each : {Company, Types, Industry})
        ButtonSetFlatDnBkColor(GetDlgItem(each), each == button ? chosenButton : 0, each == button);
    m_intro->ShowWindow(button == IntroButton ? SW_SHOW : SW_HIDE);
    for (std::size_t i = 0; i < m_sections.size(); ++i)
        m_sections[i]->ShowWindow(StatsSections()[i].button == button ? SW_SHOW : SW_HIDE);
}

void CESStatsView::OnSize(UINT, int width, int height) {
    Default();
    if (!m_intro) return;
    CRect place = GetDlgItem(View)->GetWindowRect();
    ScreenToClient(place);
    place.right = width - Pixels(viewMargin);
    place.bottom = height - Pixels(viewMargin);
    GetDlgItem(View)->MoveWindow(place);
    m_intro->MoveWindow(place);
    for (CESBaseDlgEx* section : m_sections) section->MoveWindow(place);
}
