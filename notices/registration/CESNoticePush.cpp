/*
 * Lists registered notices and fills the form with the one that is clicked. Search empties the
 * list and asks 9008; OnNotices appends each reply to the grid and to m_notices alike, so a grid
 * row number is also an index there. OnRow asks 9009 for the text, and OnText fills the fields.
 * ShowNotice keeps what they then hold in m_shown, and a later difference from it means that
 * something was typed.
 */
#include "notices/registration/CESNoticePush.h"

#include "common/RowAt.h"
#include "finddlg/Sidebox.h"
#include "notices/list/noticelist.h"
#include "notices/registration/pushform.h"
#include "transactions/notices.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

using namespace noticepush;

const MessageTable& CESNoticePush::Messages() const {
    using C = CESNoticePush;
    // Built once and shared by all windows of the class, which works because it holds member
    // functions and no object.
    static const MessageTable table = [] {
        MessageTable rows = MessageTable::After(Table());
        rows.On(WM_BUTTON_CLICK, SearchButton, &C::Search)
            .On(WM_COMBO_SELECT, &C::Search)
            .On(WM_BUTTON_CLICK, NextButton, &C::OnLastPage)
            .On(WM_GRID_SCROLLEND, Notices, &C::OnLastPage)
            .On(WM_SERVER_REPLY, 9008, &C::OnNotices)
            .On(WM_GRID_CELLCLICK, Notices, &C::OnRow)
            .On(WM_SERVER_REPLY, 9009, &C::OnText)
            .On(WM_BUTTON_CLICK, Everyone, &C::ChooseEveryone)
            .On(WM_BUTTON_CLICK, OneCompany, &C::ChooseOneCompany)
            .On(WM_BUTTON_CLICK, OneUser, &C::ChooseOneUser)
            .On(WM_BUTTON_CLICK, FindCompanyButton, &C::FindCompany)
            .On(WM_BUTTON_CLICK, FindUserButton, &C::FindUser)
            .On(WM_BUTTON_CLICK, RegisterButton, &C::Register)
            .On(WM_BUTTON_CLICK, DeleteButton, &C::Delete)
            .On(WM_BUTTON_CLICK, ClearButton, &C::Clear);
        for (const int kind : {Urgent, Normal, Restart}) rows.On(WM_BUTTON_CLICK, static_cast<WPARAM>(kind), &C::ChooseKind);
        return rows;
    }();
    return table;
}

CESNoticePush::CESNoticePush() : CESBaseDlgEx(Form()) {}

CGridworkMng& CESNoticePush::List() const {
    return Control<CGridworkMng>(Notices);
}

BOOL CESNoticePush::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    ChooseEveryone();
    Search();
    // The focus is set by hand, so the method returns FALSE; after TRUE the dialog would move it
    // to its first control.
    GetDlgItem(Title)->SetFocus();
    return FALSE;
}

// Only title and text count: another kind or addressee alone raises no question on closing.
bool CESNoticePush::HasUnsaved() const {
    return !(Written() == m_shown);
}

const char* CESNoticePush::LossQuestion() const {
    return closesUnregistered;
}

// The selection goes with the list, since its index would point into the new one. The button for
// more stays off until a reply says that there is more.
void CESNoticePush::Search() {
    GridworkDeleteAllItem(List());
    m_notices.clear();
    m_selected = -1;
    EnableControl(NextButton, false);
    TrRequest request(9008, tr9008::length, m_hWnd);
    request.Text(tr9008::date, Control<CESCalendar>(Day).GetDateText());
    request.Text(tr9008::kind, Control<CDropselMng>(KindFilter).GetCurHideData()).Number(tr9008::most, 20);
    m_search.Ask(request);
}

// Reached from the button as well as by scrolling the grid to its end.
void CESNoticePush::OnLastPage() {
    m_search.GoOn();
}

void CESNoticePush::OnNotices(const TrReply& reply) {
    if (!m_search.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr9008::reply::notices)) {
        using namespace tr9008::notice;
        // Must stay in step with AddRow below: a row in only one of the two would make later
        // clicks hit the wrong notice.
        m_notices.push_back({row.Text(key),
                             row.Text(title),
                             row.Meaning(kind),
                             {row.Text(companyId), row.Text(companyName), row.Text(userId), row.Text(userName)}});
        List().AddRow(row);
    }
    List().Redraw();
    m_search.KeepMore(tr9008::next, reply);
    EnableControl(NextButton, m_search.HasMore());
}

void CESNoticePush::OnRow(GridCell cell) {
    const Registered* notice = RowAt(m_notices, cell.row);
    if (!notice) return;
    // The question below may let replies in that clear or extend m_notices, which leaves the
    // pointer dangling. So the key is copied and the notice looked up again afterwards.
    const CString key = notice->key;
    if (!(Written() == m_shown) && !GivesUpDraft(*this, List(), m_selected)) return;
    const auto clicked = std::ranges::find(m_notices, key, &Registered::key);
    if (clicked == m_notices.end()) return;
    m_selected = static_cast<int>(clicked - m_notices.begin());
    TrRequest request(9009, tr9009::length, m_hWnd);
    request.Text(tr9009::key, key);
    m_reading.Ask(request);
}

void CESNoticePush::OnText(const TrReply& reply) {
    // A search started since the click has reset the selection, and the text then has no notice to
    // go with.
    if (!m_reading.Accepts(reply) || m_selected < 0) return;
    const Registered& notice = m_notices[m_selected];
    // Kind, title and addressee come from the list; the reply only adds the text.
    ShowNotice(notice.kind, notice.title, reply.Text(tr9009::reply::text));
    SetAddressee(notice.addressee.Reach(), notice.addressee);
}

void CESNoticePush::ShowNotice(NoticeKind kind, const CString& title, const CString& text) {
    PutText(Title, title);
    PutText(Text, text);
    // Read back from the controls and not taken from the arguments, so that a change the controls
    // make to the text doesn't pass for typing.
    m_shown = Written();
    ChooseRadioButton(*this, {Urgent, Normal, Restart},
                      kind == NoticeKind::Urgent    ? Urgent
                      : kind == NoticeKind::Restart ? Restart
                                                    : Normal);
}

CESNoticePush::Draft CESNoticePush::Written() const {
    return {TypedText(Title), TypedText(Text)};
}

// Emptying through ShowNotice renews m_shown as well, so the empty form doesn't count as unsaved.
void CESNoticePush::Clear() {
    m_selected = -1;
    ShowNotice(NoticeKind::Normal, "", "");
    ChooseEveryone();
}
