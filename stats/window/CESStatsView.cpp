#include "stats/window/CESStatsView.h"

#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

namespace {

constexpr int view = 1001;
constexpr int viewMargin = 5;
constexpr COLORREF chosenButton = RGB(177, 218, 228);

const DialogForm form("콜통계", 854, 498,
                      {
                          {1033, 3, 41, 34, 98, Becomes<CESFlatButton>("회사")},
                          {1035, 3, 139, 34, 98, Becomes<CESFlatButton>("상담유형")},
                          {1036, 3, 237, 34, 98, Becomes<CESFlatButton>("업종")},
                          {view, 39, 3, 812, 492, ""},
                      });

}  // namespace

const MessageTable& CESStatsView::Table() {
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_SERVER_REPLY, 6918, &CESStatsView::OnTypes)
                                          .On(WM_BUTTON_CLICK, &CESStatsView::OnButton)
                                          .On(WM_SIZE, &CESStatsView::OnSize);
    return table;
}

CESStatsView::CESStatsView() : CESBaseDlgEx(form) {
    m_title = form.title;
    m_caption.border = 2;
    m_caption.weight = FW_BOLD;
}

BOOL CESStatsView::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    for (const StatsSection& section : StatsSections()) m_sections.push_back(&section.create(*this, m_types));
    const CSize client = GetClientRect().Size();
    OnSize(0, client.cx, client.cy);
    m_types.Load();
    return TRUE;
}

void CESStatsView::OnTypes(const TrReply& reply) {
    m_types.Take(reply);
}

void CESStatsView::OnButton(WPARAM button, LPARAM) {
    if (!GetCallStatsManager(GetCurrentID())) {
        ShowMessage(1, "사용권한이 없습니다.\r\n관리자에게 문의하세요.", m_hWnd, "", MB_OK);
        return;
    }
    for (std::size_t i = 0; i < m_sections.size(); ++i) {
        const StatsSection& section = StatsSections()[i];
        const bool isChosen = section.button == static_cast<int>(button);
        ButtonSetFlatDnBkColor(GetDlgItem(section.button), isChosen ? chosenButton : 0, isChosen);
        m_sections[i]->ShowWindow(isChosen ? SW_SHOW : SW_HIDE);
    }
}

void CESStatsView::OnSize(UINT, int width, int height) {
    Default();
    if (m_sections.empty()) return;
    CRect place = GetDlgItem(view)->GetWindowRect();
    ScreenToClient(place);
    place.right = width - Pixels(viewMargin);
    place.bottom = height - Pixels(viewMargin);
    GetDlgItem(view)->MoveWindow(place);
    for (CWnd* section : m_sections) section->MoveWindow(place);
}
