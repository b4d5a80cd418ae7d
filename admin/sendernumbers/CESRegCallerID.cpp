#include "admin/sendernumbers/CESRegCallerID.h"

#include "admin/sendernumbers/sendernumbersform.h"
#include "transactions/sendernumbers.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

using namespace sendernumbers;
using namespace tr9005;

const MessageTable& CESRegCallerID::Messages() const {
    using C = CESRegCallerID;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9005, &C::OnReply)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                          .On(WM_EDIT_ENTER, Searched, &C::Search)
                                          .On(WM_GRID_CELLCLICK, Entries, &C::OnChosen)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &C::Delete)
                                          .On(WM_BUTTON_CLICK, CancelButton, &C::Clear);
    return table;
}

CESRegCallerID::CESRegCallerID() : AdminDialog(Form()), m_entries(listed::key, reply::entries.rowLength) {}

BOOL CESRegCallerID::OnInitDialog() {
    AdminDialog::OnInitDialog();
    m_entries.ShowIn(Control<CGridworkMng>(Entries));
    Search();
    return TRUE;
}

TrRequest CESRegCallerID::Request(const char* asked) const {
    TrRequest request(9005, CString(asked) == "1" ? length : savedLength, m_hWnd);
    request.Text(userKey, m_user.userKey.Text()).Text(companyId, m_user.companyId.Text()).Text(userId, m_user.userId.Text());
    return request.Text(mode, asked), request;
}

void CESRegCallerID::Search() {
    const int code = std::atoi(Control<CDropselMng>(Kind).GetCurHideData());
    const bool byDate = code <= 2, byText = code != 0;
    m_entries.Clear();
    TrRequest request = Request("1");
    request.Text(next.key, CString('9', next.key.width)).Text(pageSize, "020");
    request.Number(kind, byDate ? code : code - 2);
    if (byText) request.Text(searched, Control<CTypefieldMng>(Searched).GetEditText());
    request.Text(from, byDate ? Control<CESCalendar>(From).GetDateText() : CString("00000000"));
    request.Text(to, byDate ? Control<CESCalendar>(To).GetDateText() : CString("99999999"));
    m_search.Ask(request);
}

void CESRegCallerID::OnReply(const TrReply& reply) {
    if (m_search.Awaits(reply)) {
        if (!m_search.Accepts(reply)) return;
        m_entries.Add(reply.Rows(reply::entries));
        if (reply.HasMore(next)) m_search.AskForMore(next, reply);
        return;
    }
    if (!m_saving.Accepts(reply)) return;
    const TrRow changed(reply.Bytes({reply::entries.first, reply::entries.rowLength}));
    if (m_saving.Asked().Text(mode) == "3")
        m_entries.Remove(changed.Text(listed::key));
    else
        m_entries.Put(changed);
    Clear();
}

void CESRegCallerID::OnChosen(GridCell cell) {
    const KeptRow* chosen = m_entries.At(cell.row);
    if (!chosen) return;
    const KeptRow& entry = *chosen;
    m_key = entry.Text(listed::key);
    EditSetWindowText(GetDlgItem(Number), entry.Text(listed::number), 1);
    EditSetWindowText(GetDlgItem(Refusals), entry.Text(listed::refusals), 1);
    EditSetWindowText(GetDlgItem(Customer), entry.Text(listed::customer), 1);
    LabelSetText(GetDlgItem(Registered), FormattedField(entry.Text(listed::registered), FieldDateTime), 1);
}

void CESRegCallerID::Save() {
    const auto typed = [this](int item) { return Control<CTypefieldMng>(item).GetEditText().Trim(); };
    if (typed(Number).IsEmpty()) {
        Tell("RID 를 입력하세요");
        GetDlgItem(Number)->SetFocus();
        return;
    }
    TrRequest request = Request("2");
    request.AddRow(saved)
        .Text(entry::key, m_key)
        .Text(entry::number, typed(Number))
        .Text(entry::refusals, typed(Refusals))
        .Text(entry::customer, typed(Customer));
    m_saving.Change(request);
}

void CESRegCallerID::Delete() {
    if (m_key.IsEmpty()) return Tell("선택된 항목이 없습니다");
    TrRequest request = Request("3");
    request.AddRow(saved).Text(entry::key, m_key);
    if (Confirms(*this, "선택 항목을 삭제 하시겠습니까?")) m_saving.Change(request);
}

void CESRegCallerID::Clear() {
    m_key.Empty();
    for (const int item : {Number, Refusals, Customer}) EditSetWindowText(GetDlgItem(item), "", 1);
    LabelSetText(GetDlgItem(Registered), "", 1);
}
