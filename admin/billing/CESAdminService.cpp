/*
 * Keeps a form and a grid in step for one company. OnCompany empties both and asks the server for
 * the business registration and the services; the services may come in several replies. Each grid
 * row has its KeptRow at the same index of m_services, so the two must be filled and emptied
 * together. A click copies a row into the form, and its key decides whether the form stands for an
 * existing service or a new one. m_countShown lets late answers notice that the form has moved on.
 */
#include "admin/billing/CESAdminService.h"

#include "admin/billing/servicesform.h"
#include "common/RowAt.h"
#include "transactions/services.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/unsaved.h"

using namespace boughtservices;
namespace sold = tr9204::registration;

const MessageTable& CESAdminService::Messages() const {
    using C = CESAdminService;
    // Price and quantity work out the amounts on Enter and on leaving the field, not with each
    // key. The payment day can be picked or typed, so both ways lead to OnPaid.
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9202, &C::OnBusiness)
                                          .On(WM_SERVER_REPLY, 9204, &C::OnServices)
                                          .On(WM_GRID_CELLCLICK, Services, &C::OnCell)
                                          .On(WM_COMBO_SELECT, Registered, &C::ShowPeriod)
                                          .On(WM_EDIT_KILLFOCUS, Length, &C::OnLengthLeft)
                                          .On(WM_COMBO_SELECT, Line, &C::OnLineChosen)
                                          .On(WM_COMBO_SELECT, SoldService, &C::OnServiceChosen)
                                          .On(WM_COMBO_SELECT, Unit, &C::OnUnitChosen)
                                          .On(WM_COMBO_SELECT, Paid, &C::OnPaid)
                                          .On(WM_COMBO_TEXTCHANGE, Paid, &C::OnPaid)
                                          .On(WM_EDIT_ENTER, Price, &C::ShowAmounts)
                                          .On(WM_EDIT_KILLFOCUS, Price, &C::ShowAmounts)
                                          .On(WM_EDIT_ENTER, Quantity, &C::ShowAmounts)
                                          .On(WM_EDIT_KILLFOCUS, Quantity, &C::ShowAmounts)
                                          .On(WM_BUTTON_CLICK, NewButton, &C::New)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, RenewButton, &C::Renew)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &C::Delete);
    return table;
}

CESAdminService::CESAdminService(CWnd* owner, const CustomerCompany& company, std::function<void()> onRegistered)
    : CompanyWindow(Form(), owner, company),
      m_onRegistered(std::move(onRegistered)),
      m_fields(*this, Fields()),
      m_businessFields(*this, BusinessFields()) {}

BOOL CESAdminService::OnInitDialog() {
    CompanyWindow::OnInitDialog();
    // These columns have a second head, for what records of message credit show in them.
    constexpr std::pair<int, const char*> upper[] = {{2, "회선정보"}, {6, "공급가"}, {7, "합계(Vat포함)"}};
    GridworkSetHeadTicksAll(List(), 0, 0);
    // The grid has two head rows. Columns 2, 6 and 7 get another text in the upper one; for the
    // rest the lower text is copied up and the two cells are merged into one.
    for (int col = 0; col < List().ColumnCount(); ++col) {
        const auto both = std::ranges::find(upper, col, &std::pair<int, const char*>::first);
        if (both != std::end(upper)) {
            GridworkSetTitleData(List(), 0, col, both->second);
            continue;
        }
        GridworkSetTitleData(List(), 0, col, List().GetHeadData(1, col));
        GridworkSetHeadCellMerge(List(), 0, 1, col, col);
    }
    OnCompany();
    return TRUE;
}

CGridworkMng& CESAdminService::List() const {
    return Control<CGridworkMng>(Services);
}

void CESAdminService::OnCompany() {
    // What belongs to the former company goes first: its pending work, and its business key, which
    // Request would otherwise send with the new company's id.
    m_saving.Leave();
    m_business.Empty();
    m_businessFields.Show(TrRow(""));
    // Clearing before OnLines leaves no changes and no key, so OnLines fills the combo box and
    // then clears the form again, now with the new company's lines.
    ClearForm();
    OnLines();
    TrRequest request(9202, tr9202::length, m_hWnd);
    request.Text(tr9202::companyId, m_company.id);
    m_businessQuestion.Ask(request);
    LoadServices();
}

void CESAdminService::OnLines() {
    const CString chosen = TextOf(Line);
    // This is asked before the combo box is emptied, since that changes a field of the form. An
    // untouched new form starts afresh with the new lines; otherwise the chosen line is set again.
    const bool isUntouched = !HasUnsaved() && m_key.IsEmpty();
    ComboResetContent(GetDlgItem(Line));
    for (const CustomerCompany::Line& line : m_company.lines) {
        // The id is cut to the width that the request has for it.
        const CString id = line.userId.Left(tr9203::line.width);
        ComboAddString(GetDlgItem(Line), id, id, "");
    }
    if (isUntouched)
        ClearForm();
    else
        SetCode(Line, chosen);
}

void CESAdminService::OnBusiness(const TrReply& reply) {
    if (!m_businessQuestion.Accepts(reply)) return;
    const std::vector<TrRow> records = reply.Rows(tr9202::records);
    // Without a registration the labels stay blank and m_business stays empty. Of several records
    // the first one counts.
    if (records.empty()) return;
    m_businessFields.Show(records.front());
    m_business = records.front().Text(tr9202::record::key);
}

void CESAdminService::LoadServices() {
    m_services.clear();
    GridworkDeleteAllItem(List());
    m_question.Ask(ServicesRequest());
}

TrRequest CESAdminService::ServicesRequest() const {
    TrRequest request(9204, tr9204::length, m_hWnd);
    request.Text(tr9204::companyId, m_company.id);
    return request;
}

void CESAdminService::OnServices(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr9204::registrations)) {
        // The record is stored before its row is added, and size() - 1 is that row: the first
        // record makes the size 1 and belongs to row 0. The check box of a prepaid record is
        // disabled, so it can't be ticked for deletion.
        m_services.emplace_back(tr9204::registrations.rowLength, row);
        GridworkSetBodyCellEnable(List(), List().AddRow(row), 0, !IsPrepaid(static_cast<int>(m_services.size()) - 1));
    }
    if (reply.HasMore(tr9204::next))
        m_question.AskForMore(tr9204::next, reply);
    else
        List().Redraw();
}

bool CESAdminService::IsPrepaid(int row) const {
    // Records with service 0 are listed here, but can be neither ticked nor opened in the form.
    return m_services[row].Number(sold::service) == 0;
}

void CESAdminService::OnCell(GridCell cell) {
    const KeptRow* clicked = RowAt(m_services, cell.row);
    if (!clicked || cell.column == 0 || IsPrepaid(cell.row)) return;
    // The key is copied before MayLeave asks the user. The list may be loaded anew during the
    // question, and then the clicked row no longer exists.
    const CString key = clicked->Text(sold::key);
    if (!MayLeave(*this)) return;
    const auto chosen = WithKey(m_services, key);  // the list may have come anew meanwhile
    if (chosen == m_services.end()) return;
    ++m_countShown;
    m_fields.Show(chosen->Row());
    m_key = key;
    // Without this, leaving the length field would take the shown length for a change and work out
    // the dates anew.
    m_length = TextOf(Length);
}
