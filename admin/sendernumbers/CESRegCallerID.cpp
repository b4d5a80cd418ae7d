#include "admin/sendernumbers/CESRegCallerID.h"

#include "admin/sendernumbers/sendernumbersform.h"
#include "common/keys.h"
#include "transactions/merging.h"
#include "transactions/sendernumbers.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

using namespace sendernumbers;
using namespace tr9005;

const MessageTable& CESRegCallerID::Messages() const {
    using C = CESRegCallerID;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9005, &C::OnFound)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                          .On(WM_EDIT_ENTER, Searched, &C::Search)
                                          .On(WM_GRID_CELLCLICK, Entries, &C::OnChosen)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &C::Delete)
                                          .On(WM_BUTTON_CLICK, CancelButton, &C::Clear);
    return table;
}

CESRegCallerID::CESRegCallerID()
    : AdminDialog(Form()), m_entries(listed::key, reply::entries.rowLength), m_fields(*this, Fields()) {}

BOOL CESRegCallerID::OnInitDialog() {
    AdminDialog::OnInitDialog();
    m_entries.ShowIn(Control<CGridworkMng>(Entries));
    Search();
    return TRUE;
}

TrRequest CESRegCallerID::Request(const char* asked) const {
    TrRequest request(9005, CString(asked) == "1" ? length : savedLength, m_hWnd);
    request.Text(trheader::more, "0")
        .Text(userKey, m_user.userKey.Text())
        .Text(companyId, m_user.companyId.Text())
        .Text(userId, m_user.userId.Text());
    return request.Text(mode, asked), request;
}

void CESRegCallerID::Search() {
    const int code = std::atoi(Control<CDropselMng>(Kind).GetCurHideData());
    const bool byDate = code <= 2, byText = code != 0;
    m_entries.Clear();
    TrRequest request = Request("1");
    request.Text(next.key, CString('9', next.key.width)).Text(pageSize, "020");
    request.Number(kind, byDate ? code : code - 2);
    if (byText) request.Text(searched, TypedText(Searched));
    request.Text(from, byDate ? Control<CESCalendar>(From).GetDateText() : CString("00000000"));
    request.Text(to, byDate ? Control<CESCalendar>(To).GetDateText() : CString("99999999"));
    m_search.Ask(request);
}

void CESRegCallerID::OnFound(const TrReply& reply) {
    if (!m_search.Accepts(reply)) return;
    m_entries.Add(reply.Rows(reply::entries));
    if (reply.HasMore(next)) m_search.AskForMore(next, reply);
}

void CESRegCallerID::OnChosen(GridCell cell) {
    const KeptRow* chosen = m_entries.At(cell.row);
    if (!chosen) return;
    m_chosen = *chosen;
    m_fields.Show(m_chosen.Row());
    PutText(Registered, FormattedField(m_chosen.Text(listed::registered), FieldDateTime));
}

void CESRegCallerID::Save() {
    if (m_fields.TextOf(Number).IsEmpty()) {
        Tell("RID 를 입력하세요");
        GotoDlgCtrl(GetDlgItem(Number));
        return;
    }
    if (Key().IsEmpty()) return Send(SaveRequest());
    TrRequest request = Request("1");  // what others have changed of it meanwhile stays
    request.Text(next.key, CString('9', next.key.width)).Text(pageSize, "020").Text(kind, "1");
    request.Text(searched, m_chosen.Text(listed::number)).Text(from, "00000000").Text(to, "99999999");
    m_saving.Look(request, next, [this](const std::vector<TrReply>& blocks) { SaveOver(AllRows(blocks, reply::entries)); });
}

void CESRegCallerID::SaveOver(const std::vector<TrRow>& found) {
    const auto now = std::ranges::find_if(found, HasKey(Key()), [](const TrRow& each) { return each.Text(listed::key); });
    if (now == found.end()) return Tell("다른 사용자가 번호를 바꾸거나 삭제했습니다.\r\n다시 검색해 주세요.");
    m_fields.ShowNew(*now);
    Send(SaveRequest());
}

TrRequest CESRegCallerID::SaveRequest() const {
    TrRequest request = Request("2");
    TrWriter row = request.AddRow(saved);
    m_fields.Fill(row);
    return row.Text(entry::key, Key()), request;
}

void CESRegCallerID::Delete() {
    if (Key().IsEmpty()) return Tell("선택된 항목이 없습니다");
    TrRequest request = Request("3");
    request.AddRow(saved).Text(entry::key, Key());
    if (Confirms(*this, "선택 항목을 삭제 하시겠습니까?")) Send(request);
}

void CESRegCallerID::Send(const TrRequest& request) {
    m_saving.Send({request}, [this, shown = Shown()](SaveEnd end, const SavedRequests& saved) {
        if (end != SaveEnd::Done) return;
        const TrRow changed(saved.front().answer.Bytes({reply::entries.first, reply::entries.rowLength}));
        if (saved.front().request.Row().Text(mode) == "3")
            m_entries.Remove(changed.Text(listed::key));
        else
            m_entries.Put(changed);
        if (Shown() == shown) Clear();  // else the user has gone on since
    });
}

std::string CESRegCallerID::Shown() const {
    return std::string(SaveRequest().Row().Bytes({tr9005::saved.first, tr9005::saved.rowLength}));
}

void CESRegCallerID::Clear() {
    m_chosen = KeptRow(reply::entries.rowLength);
    m_fields.Show(m_chosen.Row());
    PutText(Registered, "");
}
