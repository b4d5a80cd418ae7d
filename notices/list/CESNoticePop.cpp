#include "notices/list/CESNoticePop.h"

#include "notices/list/KnownNotices.h"
#include "notices/list/noticelist.h"
#include "store/process.h"
#include "transactions/notices.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/dialog/opendialogs.h"

namespace {

enum Item { CloseButton = 1142, Text = 29127, Moment = 29152 };
constexpr TimerId secondTimer = 50001;

const DialogForm& Form() {
    static const DialogForm form("[알림]", 359, 123,
                                 {
                                     {Moment, 10, 6, 339, 13, TextLabel()},
                                     {Text, 10, 22, 339, 75, NoticeReader()},
                                     {CloseButton, 245, 101, 104, 15, Becomes<CESFlatButton>("닫기")},
                                 });
    return form;
}

}  // namespace

const MessageTable& CESNoticePop::Messages() const {
    using C = CESNoticePop;
    static const MessageTable table =
        MessageTable::After(Table()).On(WM_BUTTON_CLICK, CloseButton, &C::CloseDialog).On(WM_TIMER, secondTimer, &C::CountDown);
    return table;
}

CESNoticePop::CESNoticePop(const TrReply& notice)
    : CESBaseDlgEx(Form()), m_notice(notice), m_restarts(notice.Meaning(tr0906::kind) == NoticeKind::Restart) {
    m_title = CString(Form().title) + " " + notice.Text(tr0906::title);
}

void CESNoticePop::Show(const TrReply& notice) {
    constexpr std::size_t most = 10;
    const std::vector<CESNoticePop*> all = AllOpen<CESNoticePop>();
    if (all.size() >= most && notice.Meaning(tr0906::kind) == NoticeKind::Normal) return;  // it waits in the list
    for (const CESNoticePop* open : all)
        if (open->m_notice.Text(tr0906::key) == notice.Text(tr0906::key)) return;
    OpenDialogQuietly<CESNoticePop>(notice);
}

BOOL CESNoticePop::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    const CString date = FormattedField(m_notice.Text(tr0906::date), FieldDate);
    PutText(Moment, date + " " + FormattedField(m_notice.Text(tr0906::time), FieldTime));
    PutText(Text, m_notice.Text(tr0906::text));
    KnownNotices known;
    known.Read(m_notice.Text(tr0906::key));
    known.Keep(false);
    CenterWindow();
    SetWindowPos(&wndTopMost, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_NOACTIVATE);
    if (m_restarts) {
        ShowSeconds();
        SetTimer(secondTimer, 1000);
    }
    return TRUE;
}

void CESNoticePop::ShowSeconds() {
    PutText(CloseButton, CString::Formatted("%d초 후 재시작 합니다", m_seconds));
}

void CESNoticePop::CountDown() {
    --m_seconds;
    if (m_seconds > 0)
        ShowSeconds();
    else
        CloseDialog();
}

void CESNoticePop::PostNcDestroy() {
    CWnd* main = GetMainFrame();
    if (m_restarts && main) main->PostMessage(WM_MAIN_RESTART_REQUEST);
    CESBaseDlgEx::PostNcDestroy();
}
