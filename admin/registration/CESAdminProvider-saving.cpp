// What the operator changes of the registrations.

#include "admin/registration/CESAdminProvider.h"
#include "admin/registration/CESAdminProviderJob.h"
#include "admin/registration/registrationform.h"
#include "common/keys.h"
#include "transactions/merging.h"
#include "transactions/services.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"
#include "uibase/messagebox/messages.h"
#include "uibase/messagebox/unsaved.h"

using namespace registration;
namespace record = tr9202::record;

namespace {

// Null if no record has the key. The pointer leads into the vector that was passed, so it may be
// used only while that vector lives unchanged.
const TrRow* WithKey(const std::vector<TrRow>& records, const CString& key) {
    const auto found = std::ranges::find_if(records, HasKey(key), [](const TrRow& each) { return each.Text(record::key); });
    return found == records.end() ? nullptr : &*found;
}

}  // namespace

// The question about unsaved input must come first, as the clearing overwrites the fields.
// Clearing also empties m_key, which makes the next save go out with mode "1", as a new record.
void CESAdminProvider::New() {
    if (!MayLeave(*this)) return;
    ClearRegistration();  // what statistics need of the company stays
    GetDlgItem(registration::Kind)->SetFocus();
}

// The head office's address follows that of the business until the user types another one.
void CESAdminProvider::OnLeft(WPARAM item, LPARAM) {
    const int left = static_cast<int>(item);
    m_fields.FormatNumber(left);
    m_contacts.FormatNumber(left);
    if (left != Address && left != AddressRest) return;
    const CString typed = TextOf(Address), headOffice = TextOf(HeadOffice);
    // The head office is overwritten if it is empty, equals the address it last followed, or
    // equals the new one already. With both at "A", changing the address to "B" takes the head
    // office along to "B". If the head office is "C", it stays, and so does m_formerAddress.
    if (!headOffice.IsEmpty() && headOffice != m_formerAddress && headOffice != typed) return;
    PutText(HeadOffice, typed);
    PutText(HeadOfficeRest, TextOf(AddressRest));
    m_formerAddress = typed;
}

CString CESAdminProvider::TextOf(int item) const {
    const bool isDay = item == Opened || item == Issued;
    return (isDay ? Control<CESCalendar>(item).GetDateText() : TypedText(item)).Trim();
}

// Stops at the first empty item, tells its message and puts the focus there, so the order of the
// list decides what the user is asked for first. Items with blanks alone count as empty, since
// TextOf trims.
bool CESAdminProvider::HasAll(std::initializer_list<std::pair<int, const char*>> needed) {
    for (const auto& [item, message] : needed) {
        if (!TextOf(item).IsEmpty()) continue;
        Tell(message);
        GotoDlgCtrl(GetDlgItem(item));
        return false;
    }
    return true;
}

void CESAdminProvider::ChooseIndustry() {
    CESAdminProviderJob choice(this);
    if (choice.DoModal() != IDOK) return;
    ShowIndustry(choice.Chosen());
    // Marks the choice as unsaved, and keeps SaveOver from replacing it with the industry that the
    // server has.
    m_isIndustryChosen = true;
}

void CESAdminProvider::Save() {
    if (HasAll({{registration::Kind, "사업자 구분을 입력하십시요"},
                {registration::BusinessNumber, "등록번호를 입력하십시요"},
                {registration::Name, "회사명을 입력하십시요"},
                {Representative, "대표자명을 입력하십시요"},
                {Opened, "개업년월일을 입력하십시요"},
                {Address, "사업장 소재지를 입력하십시요"},
                {HeadOffice, "본점 소재지를 입력하십시요"},
                {IndustryGroup, "통계용 업태를 입력하십시요"},
                {registration::Industry, "통계용 종목을 입력하십시요"},
                {Issued, "발행일을 입력하십시요"}}))
        SaveOver(false);
}

void CESAdminProvider::SaveStatistics() {
    if (HasAll({{StatisticsName, "콜통계 회사명을 입력하십시요"},
                {StatisticsRepresentative, "콜통계 대표자명을 입력하십시요"},
                {IndustryGroup, "콜통계 업태를 입력하십시요"},
                {registration::Industry, "콜통계 종목을 입력하십시요"}}))
        SaveOver(true);
}

// The mode says what happens to the record: Send passes "1" for a new one and "2" for one that has
// a key, Delete passes "3".
TrRequest CESAdminProvider::Request(const char* mode, const CString& key, const CString& registeredBy) const {
    TrRequest request(9200, tr9200::length, nullptr);
    request.Text(tr9200::mode, mode).Text(tr9200::key, key).Text(tr9200::companyId, m_company.id);
    request.Text(tr9200::registeredBy, registeredBy).Text(tr9200::userKey, m_user.userKey.Text());
    return request;
}

// A record that exists is read again before it is written, so that the form takes in what the
// server has by now. A new one has nothing to be read and is sent at once.
void CESAdminProvider::SaveOver(bool forStatistics) {
    if (m_key.IsEmpty()) return Send(forStatistics);
    m_saving.Look(HistoryRequest(), tr9202::next, [this, forStatistics](const std::vector<TrReply>& blocks) {
        const std::vector<TrRow> records = AllRows(blocks, tr9202::records);
        const TrRow* now = WithKey(records, m_key);
        // Nothing is sent if the key is gone from the company's records; the list is loaded again
        // instead.
        if (!now) return TellDeleted();
        for (RecordFields* fields : {&m_fields, &m_contacts, &m_statistics}) fields->ShowNew(*now);
        // An industry that the user has chosen but not saved wins over the one just read.
        if (!m_isIndustryChosen) ShowIndustryOf(*now);
        Send(forStatistics);
    });
}

void CESAdminProvider::TellDeleted() {
    LoadHistory();
    Tell("다른 사용자가 삭제한 사업자 등록 정보입니다.");
}

// A new record that is saved for the statistics alone has nothing in its other fields.
void CESAdminProvider::Send(bool forStatistics) {
    TrRequest request = Request(m_key.IsEmpty() ? "1" : "2", m_key, m_user.companyId.Text());
    // A record that exists gets its registration fields even when only the statistics are saved.
    // The contacts are never part of this request; SendContacts has one of its own.
    if (!forStatistics || !m_key.IsEmpty()) m_fields.Fill(request);
    if (forStatistics) m_statistics.Fill(request);
    request.Text(tr9200::statisticsReason, TextOf(StatisticsReason));
    request.Text(tr9200::industryGroup, m_industry.group).Text(tr9200::industry, m_industry.code);
    // The count is copied when sending. If the form has shown another record since, say 5 now
    // against 4 then, ShowSaved must not run, or that other record would get the key of the saved
    // one.
    m_saving.Send({request}, [this, shown = m_countShown](SaveEnd end, const SavedRequests& saved) {
        if (end != SaveEnd::Done) return;
        if (shown == m_countShown) ShowSaved(saved.front().request.Row(), saved.front().answer.Text(tr9200::reply::key));
        // Comes after ShowSaved has set m_key: OnHistory empties a key that it doesn't find in the
        // list, and a new record is found only under the key from the answer.
        LoadHistory();
        Tell("저장 완료");
    });
}

// What the user has typed or chosen since stays.
void CESAdminProvider::ShowSaved(const TrRow& saved, const CString& key) {
    m_key = key;
    m_fields.KeepAsSaved(saved);
    m_statistics.KeepAsSaved(saved);
    // The choice stays marked as unsaved if the user picked another industry while this one was
    // being saved.
    if (m_industry.group == saved.Text(tr9200::industryGroup) && m_industry.code == saved.Text(tr9200::industry))
        m_isIndustryChosen = false;
}

void CESAdminProvider::SaveContacts() {
    if (!HasAll({{FirstEmail, "이메일을 입력하십시요"}})) return;
    if (m_key.IsEmpty())
        return Tell("사업자 정보가 존재하지 않습니다. 사업자등록을 먼저 실행하시거나 등록된 사업자정보를 선택해 주세요");
    std::vector<CString> keys;
    // A row's number is its index in m_records. The keys are copied now because the answer comes
    // later, when the list may have been loaded anew.
    for (const int row : TickedRows(List())) keys.push_back(m_records[row].Text(record::key));
    // The shown record is meant only if nothing is ticked. With two others ticked, those two get
    // the contacts and the shown one doesn't.
    if (keys.empty()) keys.push_back(m_key);
    m_contactSaving.Look(HistoryRequest(), tr9202::next, [this, keys](const std::vector<TrReply>& blocks) {
        SendContacts(keys, AllRows(blocks, tr9202::records));
    });
}

// All get the contacts that the form shows.
void CESAdminProvider::SendContacts(const std::vector<CString>& keys, const std::vector<TrRow>& now) {
    // Takes the server's present contacts into the form before the requests are filled from it.
    if (const TrRow* shown = WithKey(now, m_key)) m_contacts.ShowNew(*shown);
    std::deque<TrRequest> requests;
    for (const CString& key : keys) {
        // One missing record stops the whole save: the requests are only collected here and go out
        // together after the loop.
        if (!WithKey(now, key)) return TellDeleted();
        TrRequest& request = requests.emplace_back(9201, tr9201::length, nullptr);
        m_contacts.Fill(request);
        request.Text(tr9201::key, key);
    }
    m_contactSaving.Send(std::move(requests), [this](SaveEnd end, const SavedRequests& saved) {
        if (end == SaveEnd::Late) return;
        // This runs for ends other than Done too, so the form also takes over what was saved
        // before a failure. Its contacts count as saved only if the shown record is among these
        // requests.
        for (const SavedRequest& each : saved)
            if (SameKey(each.request.Row().Text(tr9201::key), m_key)) m_contacts.KeepAsSaved(each.request.Row());
        LoadHistory();
        if (end == SaveEnd::Done) Tell("저장 완료");
    });
}

void CESAdminProvider::Delete() {
    std::deque<TrRequest> requests;
    for (const int row : TickedRows(List())) {
        const KeptRow& chosen = m_records[row];
        // The requests are complete before the user is asked. The number in the question is thus
        // the number of records deleted, even if the list changes while the question is open.
        requests.push_back(Request("3", chosen.Text(record::key), chosen.Text(record::registeredBy)));
    }
    if (requests.empty()) return Tell("선택된 항목이 없습니다");
    if (Confirms(*this, CString::Formatted("사업자 등록 정보 %d건을 삭제하시겠습니까?", static_cast<int>(requests.size()))))
        m_saving.Send(std::move(requests), [this](SaveEnd end, const SavedRequests&) {
            // The list is loaded after a failure too, so that it shows what the server still has.
            if (end != SaveEnd::Late) LoadHistory();
        });
}
