/*
 * Routes the dialog's messages and runs its search, its list and the details of a clicked row.
 * Load empties the list and asks for the first page; OnRegistrations appends the rows of each page
 * and keeps a ServiceRegistration for each, and reaching the end of the list asks for more. Each
 * row carries the index of its registration as hidden text, so rows and m_registrations must be
 * filled and emptied together. A clicked row fills the first detail grid at once and the other two
 * when its company's record arrives.
 */
#include "commondlg/services/CESAddedServiceDlg.h"

#include "common/days.h"
#include "commondlg/lists/caption.h"
#include "commondlg/services/servicesform.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/codes.h"
#include "uibase/messagebox/unsaved.h"

using namespace services;
namespace registration = tr9205::registration;

const MessageTable& CESAddedServiceDlg::Messages() const {
    using C = CESAddedServiceDlg;
    // Built on the first call and shared by all dialogs of this class, so it may hold methods but
    // nothing that belongs to one dialog.
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, &C::OnPeriodButton)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                          .On(WM_EDIT_ENTER, Customer, &C::Search)
                                          .On(WM_EDIT_ENTER, Line, &C::Search)
                                          .On(WM_SERVER_REPLY, 9205, &C::OnRegistrations)
                                          .On(WM_GRID_SCROLLEND, Registrations, &C::OnLastPage)
                                          .On(WM_GRID_CELLCLICK, Registrations, &C::OnSelected)
                                          .On(WM_SERVER_REPLY, 9202, &C::OnBusinessRecords)
                                          .On(WM_GRID_HEADCLICK, Registrations, Chosen, &C::ChooseAll)
                                          .On(WM_GRID_EDITEND, Registrations, &C::OnEdited)
                                          .On(WM_GRID_COMBOSELECT, Registrations, &C::OnPaymentChosen)
                                          .On(WM_BUTTON_CLICK, EditButton, &C::Edit)
                                          .On(WM_BUTTON_CLICK, RenewButton, &C::Renew);
    return table;
}

CESAddedServiceDlg::CESAddedServiceDlg(const CString& askedBy) : CESBaseDlgEx(Form()), m_askedBy(askedBy), m_period(*this, period) {
    m_caption = listCaption;
}

BOOL CESAddedServiceDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    // The code is stored behind each name, and OnPaymentChosen reads it back as the value to keep
    // in the registration.
    for (const CodeName& payment : payments) GridworkAddBodyComboData(List(), PaymentKind, payment.name, payment.code);
    return TRUE;
}

CGridworkMng& CESAddedServiceDlg::List() const {
    return Control<CGridworkMng>(Registrations);
}

ServiceRegistration& CESAddedServiceDlg::At(int row) {
    // The hidden text gives the place in m_registrations, not the row number: a row that holds "7"
    // leads to the eighth registration wherever sorting has put it. An index past the end makes
    // at() throw.
    return m_registrations.at(static_cast<std::size_t>(std::atoi(List().GetBodyHideItem(row))));
}

bool CESAddedServiceDlg::IsChosen(int row) const {
    return GridworkGetBodyIsChecked(List(), row, Chosen) != 0;
}

void CESAddedServiceDlg::OnPeriodButton(WPARAM id, LPARAM) {
    m_period.Press(id);
}

void CESAddedServiceDlg::Search() {
    // Load itself doesn't ask about unsaved changes, so a caller that goes straight to it must
    // have looked for them first.
    if (MayLeave(*this)) Load();
}

void CESAddedServiceDlg::Load() {
    // A wish to tick everything belongs to the former search. Left on, it would make the first
    // answer of the new one run ChooseLoaded.
    m_choosesAll = false;
    GridworkDeleteAllItem(List());
    m_registrations.clear();
    const Period dates = m_period.Read();
    const auto code = [this](Item combo) { return Control<CDropselMng>(combo).GetCurHideData(); };
    TrRequest request(9205, tr9205::length, m_hWnd);
    request.Text(tr9205::askedBy, m_askedBy).Text(tr9205::dateKind, code(DateKind));
    request.Text(tr9205::from, dates.from).Text(tr9205::to, dates.to);
    request.Text(tr9205::service, code(ServiceKind)).Text(tr9205::payment, code(Payment)).Text(tr9205::invoiced, code(Invoiced));
    request.Text(tr9205::customer, TypedText(Customer));
    request.Text(tr9205::line, TypedText(Line));
    m_search.Ask(request);
}

void CESAddedServiceDlg::OnRegistrations(const TrReply& reply) {
    if (!m_search.Accepts(reply)) return;
    for (const TrRow& source : reply.Rows(tr9205::reply::registrations)) {
        const int row = List().AddRow(source);
        // Taken before the registration is added, the size is the index it will get: with 20
        // loaded, the next row holds "20".
        GridworkSetBodyHideItem(List(), row, std::to_string(m_registrations.size()).c_str());
        m_registrations.emplace_back(source);
        // Must follow emplace_back, because it reads the registration through At(row).
        ShowWhatMayChange(row);
    }
    List().Redraw();
    // The sums come from the reply and aren't added up from the rows loaded so far.
    const auto amount = [&](Field field) { return FormatThousands(std::to_string(reply.LongNumber(field)).c_str(), field.width); };
    PutText(Totals, CString::Formatted("[총 : %d건   공급가 : %s원   합계(vat포함) : %s원]", reply.Number(tr9205::reply::total),
                                       amount(tr9205::reply::supply).GetString(), amount(tr9205::reply::withTax).GetString()));
    // Has to come before ChooseLoaded, which asks m_search whether more pages follow.
    m_search.KeepMore(tr9205::next, reply);
    if (m_choosesAll) ChooseLoaded();
}

void CESAddedServiceDlg::OnLastPage() {
    m_search.GoOn();
}

void CESAddedServiceDlg::OnSelected(GridCell cell) {
    // A click can come with a row outside the list, for which there is no registration to look up.
    if (cell.row < 0 || cell.row >= GridworkGetRowCount(List())) return;
    const ServiceRegistration& selected = At(cell.row);
    // Emptied before the question is sent, so that a service without a company id, or a company
    // without a record, doesn't leave the details of the row clicked before.
    for (const Item detail : {SelectedService, Business, Contacts}) GridworkDeleteAllItem(Control<CGridworkMng>(detail));
    Control<CGridworkMng>(SelectedService).AddRows({selected.Row()});
    const CString company = selected.Text(registration::companyId);
    if (company.IsEmpty()) return;
    TrRequest request(9202, tr9202::length, m_hWnd);
    request.Text(tr9202::companyId, company);
    m_company.Ask(request);
}

void CESAddedServiceDlg::OnBusinessRecords(const TrReply& reply) {
    if (!m_company.Accepts(reply)) return;
    std::vector<TrRow> records = reply.Rows(tr9202::records);
    if (records.empty()) return;
    // Each of the two grids has a single row, so one record is kept. The second argument is needed
    // only because resize(1) alone would require TrRow to have a default constructor.
    records.resize(1, records.front());
    for (const Item detail : {Business, Contacts}) Control<CGridworkMng>(detail).AddRows(records);
}

// All that were found, also those that the list hasn't fetched yet.
void CESAddedServiceDlg::ChooseAll(GridCell) {
    m_choosesAll = true;
    ChooseLoaded();
}

void CESAddedServiceDlg::ChooseLoaded() {
    // The head is read anew on each round, so unticking it while pages are still coming stops the
    // fetching and clears the rows at the next answer.
    const auto on = static_cast<short>(GridworkGetHeadIsChecked(List(), 0, Chosen));
    // Ticking waits for the last page: each GoOn brings one more, and OnRegistrations returns here
    // while m_choosesAll is set. With two pages left this line is taken twice before the rows are
    // ticked. Unticking needs no further pages and is done at once.
    if (on && m_search.HasMore()) return m_search.GoOn();
    m_choosesAll = false;
    for (int row = 0; row < GridworkGetRowCount(List()); ++row) GridworkSetBodyCheckBox(List(), row, Chosen, on, 0);
    GridworkRedrawItems(List());
}
