/*
 * Shows the registrations of one company and keeps list and form in step. A change of company
 * empties the form and asks for the history, which arrives in blocks and fills m_records and the
 * grid side by side; after the last block the first record is shown. A click on a row leads to
 * Show, which fills the fields, the statistics and the industry, whose names are asked for
 * separately if they aren't known. m_key ties the form to the list and is empty for a new record.
 */
#include "admin/registration/CESAdminProvider.h"

#include "admin/registration/registrationform.h"
#include "common/keys.h"
#include "common/RowAt.h"
#include "transactions/industries.h"
#include "transactions/services.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/rights.h"
#include "uibase/lists/listeditems.h"
#include "uibase/messagebox/unsaved.h"

using namespace registration;
namespace record = tr9202::record;

const MessageTable& CESAdminProvider::Messages() const {
    using C = CESAdminProvider;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9202, &C::OnHistory)
                                          .On(WM_SERVER_REPLY, 6917, &C::OnIndustryNames)
                                          .On(WM_GRID_CELLCLICK, History, &C::OnCell)
                                          .On(WM_EDIT_KILLFOCUS, &C::OnLeft)
                                          .On(WM_BUTTON_CLICK, NewButton, &C::New)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, SaveContactsButton, &C::SaveContacts)
                                          .On(WM_BUTTON_CLICK, SaveStatisticsButton, &C::SaveStatistics)
                                          .On(WM_BUTTON_CLICK, IndustryButton, &C::ChooseIndustry)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &C::Delete);
    return table;
}

CESAdminProvider::CESAdminProvider(CWnd* owner, const CustomerCompany& company)
    : CompanyWindow(Form(), owner, company),
      m_fields(*this, Fields()),
      m_contacts(*this, ContactFields()),
      m_statistics(*this, StatisticsFields()),
      m_history(*this) {}

BOOL CESAdminProvider::OnInitDialog() {
    CompanyWindow::OnInitDialog();
    GetDlgItem(DeleteButton)->ShowWindow(MayDeleteCompanies() ? SW_SHOW : SW_HIDE);
    // The first company is loaded in the same way as one chosen later.
    OnCompany();
    return TRUE;
}

CGridworkMng& CESAdminProvider::List() const {
    return Control<CGridworkMng>(History);
}

// Setting m_showsFirst makes the first record appear once the new list is complete. LoadHistory
// alone, as after saving, leaves the flag false, and so the form stays as it is.
void CESAdminProvider::OnCompany() {
    for (Saving* saving : {&m_saving, &m_contactSaving}) saving->Leave();
    Show(nullptr);
    m_showsFirst = true;
    LoadHistory();
}

// Records and rows are emptied together because a row's number serves as the index of its record.
void CESAdminProvider::LoadHistory() {
    m_records.clear();
    GridworkDeleteAllItem(List());
    m_history.Ask(HistoryRequest());
}

// Serves both for filling the list and for reading the records again before a save.
TrRequest CESAdminProvider::HistoryRequest() const {
    TrRequest request(9202, tr9202::length, m_hWnd);
    request.Text(tr9202::companyId, m_company.id);
    return request;
}

void CESAdminProvider::OnHistory(const TrReply& reply) {
    if (!m_history.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr9202::records)) {
        m_records.emplace_back(tr9202::records.rowLength, row);
        // Column 0 holds the tick, which is disabled where isFixed is "0".
        GridworkSetBodyCellEnable(List(), List().AddRow(row), 0, row.Text(record::isFixed) != "0");
    }
    // What follows needs the complete list: after a first block, a record from a later one would
    // look deleted.
    if (reply.HasMore(tr9202::next)) {
        m_history.AskForMore(tr9202::next, reply);
        return;
    }
    List().Redraw();
    const auto isShown = [this](const KeptRow& each) { return SameKey(each.Text(record::key), m_key); };
    // Only the key goes, while the fields keep their contents. Saving them afterwards creates a
    // new record.
    if (std::ranges::none_of(m_records, isShown)) m_key.Empty();  // it was deleted
    // The flag falls even if the list is empty, so a later loading never replaces what the user
    // has typed meanwhile.
    if (std::exchange(m_showsFirst, false) && !m_records.empty()) Show(&m_records.front());
}

void CESAdminProvider::OnCell(GridCell cell) {
    const KeptRow* clicked = RowAt(m_records, cell.row);
    if (!clicked) return;
    if (cell.column == 0) return TickHeadAsAll(List());
    // A copy, since loading the list clears m_records, and `clicked` would then point to nothing.
    const CString key = clicked->Text(record::key);
    if (!MayLeave(*this)) return;
    const auto chosen = std::ranges::find_if(m_records, HasKey(key), [](const KeptRow& each) { return each.Text(record::key); });
    if (chosen != m_records.end()) Show(&*chosen);  // the list may have come anew meanwhile
}

void CESAdminProvider::Show(const KeptRow* shown) {
    // A blank record stands in for none, so that the statistics and the industry are emptied by
    // the same code that fills them. ClearRegistration leaves both alone, which is why New can
    // keep them.
    const KeptRow none(tr9202::records.rowLength);
    const TrRow source = (shown ? *shown : none).Row();
    if (shown)
        ShowRegistration(source);
    else
        ClearRegistration();
    m_statistics.Show(source);
    m_isIndustryChosen = false;
    ShowIndustryOf(source);
}

void CESAdminProvider::ShowRegistration(const TrRow& source) {
    m_key = source.Text(record::key);
    m_fields.Show(source);
    m_contacts.Show(source);
    // With the loaded address as the former one, a head office that equals it follows the next
    // change of address.
    m_formerAddress = source.Text(record::address);
    // Counts clearing as well, so the answer to a save can tell that the form has moved on.
    ++m_countShown;
}

void CESAdminProvider::ClearRegistration() {
    ShowRegistration(TrRow(""));
    for (const int date : {Opened, Issued}) Control<CESCalendar>(date).SetToday();
    // Must follow the setting of the dates; otherwise today's date would count as a change by the
    // user.
    m_fields.KeepAsSaved();
}

void CESAdminProvider::ShowIndustryOf(const TrRow& source) {
    const CString group = source.Text(record::industryGroup), code = source.Text(record::industry);
    // Nothing is asked if this very industry is shown with its name already, as after saving it.
    const bool hasNames = !m_industry.name.IsEmpty() && group == m_industry.group && code == m_industry.code;
    if (hasNames) return;
    ShowIndustry({.group = group, .code = code, .standardCode = source.Text(record::standardIndustry)});
    // Stands before the return for an empty group, so that an answer about the previous industry
    // can't fill in its names there.
    m_names.End();
    if (m_industry.group.IsEmpty()) return;
    TrRequest request(6917, tr6917::length, m_hWnd);
    request.Text(tr6917::companyId, m_company.id);
    request.Text(tr6917::group, m_industry.group).Text(tr6917::industry, m_industry.code);
    m_names.Ask(request);
}

// The industry isn't among the RecordFields, so its flag is checked separately.
bool CESAdminProvider::HasUnsaved() const {
    return m_fields.IsChanged() || m_contacts.IsChanged() || m_statistics.IsChanged() || m_isIndustryChosen;
}

void CESAdminProvider::ShowIndustry(const StatisticsIndustry& industry) {
    m_industry = industry;
    PutText(IndustryGroup, industry.groupName);
    PutText(registration::Industry, industry.name);
}

void CESAdminProvider::OnIndustryNames(const TrReply& reply) {
    if (!m_names.Accepts(reply)) return;
    m_industry.groupName = reply.Text(tr6917::reply::groupName);
    m_industry.name = reply.Text(tr6917::reply::industryName);
    // Passes a copy because ShowIndustry assigns its argument to m_industry, which would otherwise
    // be assigned to itself.
    ShowIndustry(StatisticsIndustry(m_industry));
}
