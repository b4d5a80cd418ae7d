/*
 * Shows what a company has paid in advance and lets the operator add or delete a payment. The
 * window first asks for the price list with 9007, and OnPrices() then asks for the payments with
 * 9006, so the two follow each other. ShowSplit() fills credit, tax and prices from the typed
 * amount and the deal; Charge() and Delete() check the input and hand a request to Send(), which
 * brings m_payments up to date from the answer. The same transaction serves all three tasks by its
 * mode: "1" lists, "2" adds, "3" deletes.
 */
#include "admin/credit/CESAdminDeposit.h"

#include "admin/credit/credit.h"
#include "admin/credit/depositform.h"
#include "transactions/credit.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

#include <ranges>

using namespace deposit;
using namespace tr9006;

namespace {

// Credit and prices travel in hundredths of a won: a typed price of 9.5 is sent as "950".
constexpr int hundredths = 100;
// OnPrices() takes one answer and asks for no further block, so this also bounds the prices that
// ShowSplit() can choose from.
constexpr int pricesAsked = 200;
// Each price control with its place in the price list. ShowSplit() and Charge() loop over these
// pairs, but the requests in Charge() and Delete() name the prices one by one, so a further price
// has to be added there as well.
constexpr std::pair<int, Field> priceFields[] = {
    {ShortPrice, tr9007::price::shortPrice}, {LongPrice, tr9007::price::longPrice}, {PicturePrice, tr9007::price::picturePrice}};

}  // namespace

const MessageTable& CESAdminDeposit::Messages() const {
    using C = CESAdminDeposit;
    // The split is made anew when the deal changes, on Enter and when Paid loses the focus. Each
    // time the prices are overwritten, so one that is corrected by hand lasts only until then.
    // Deal needs its namespace here because the method of that name hides the item.
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9007, &C::OnPrices)
                                          .On(WM_SERVER_REPLY, 9006, &C::OnPayments)
                                          .On(WM_COMBO_SELECT, deposit::Deal, &C::ShowSplit)
                                          .On(WM_EDIT_ENTER, Paid, &C::ShowSplit)
                                          .On(WM_EDIT_KILLFOCUS, Paid, &C::ShowSplit)
                                          .On(WM_GRID_CELLCLICK, Payments, &C::OnRow)
                                          .On(WM_GRID_SCROLLEND, Payments, &C::OnLastPage)
                                          .On(WM_BUTTON_CLICK, ChargeButton, &C::Charge)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &C::Delete)
                                          .On(WM_BUTTON_CLICK, EndButton, &C::CloseDialog);
    return table;
}

CESAdminDeposit::CESAdminDeposit(CWnd* parent, const CString& id, const CString& name)
    : AdminDialog(Form(), parent), m_companyId(id), m_companyName(name), m_payments(payment::key, reply::payments.rowLength) {}

BOOL CESAdminDeposit::OnInitDialog() {
    AdminDialog::OnInitDialog();
    // The grid exists only once the base class has set up the dialog, and it must be attached
    // before the first payments arrive.
    m_payments.ShowIn(Control<CGridworkMng>(Payments));
    PutText(CompanyName, m_companyName);
    TrRequest request(9007, tr9007::length, m_hWnd);
    request.Text(trheader::followUp, "1").Text(tr9007::kind, "1").Number(tr9007::most, pricesAsked);
    m_priceQuestion.Ask(request);
    return TRUE;
}

void CESAdminDeposit::OnPrices(const TrReply& reply) {
    // Failed answers come through here too, so that the payments are asked for even when there are
    // no prices.
    if (!m_priceQuestion.IsAnswer(reply)) return;
    if (!reply.Failed())
        for (const TrRow& row : reply.Rows(tr9007::prices)) m_prices.emplace_back(tr9007::prices.rowLength, row);
    m_list.Ask(Request("1"));
    // The message comes last, so the payments are already on their way while the user reads it.
    if (reply.Failed()) Tell(reply.ErrorText());
}

// The common start of the 9006 requests of this window; Charge() and Delete() add their own fields
// to it.
TrRequest CESAdminDeposit::Request(const char* asked) const {
    TrRequest request(9006, length, m_hWnd);
    request.Text(companyId, m_companyId).Text(userKey, m_user.userKey.Text()).Text(mode, asked).Text(pageSize, "013");
    return request;
}

void CESAdminDeposit::OnPayments(const TrReply& reply) {
    if (!m_list.Accepts(reply)) return;
    m_payments.Add(reply.Rows(reply::payments));
    // The next block is only remembered here; OnLastPage() fetches it when the user has scrolled
    // to the end.
    m_list.KeepMore(next, reply);
}

void CESAdminDeposit::OnLastPage() {
    m_list.GoOn();
}

void CESAdminDeposit::Send(const TrRequest& request) {
    // The amount is captured as it is when the request goes out. If 110000 was sent and the field
    // holds 220000 when the answer comes, the new input stays.
    m_saving.Send({request}, [this, paid = Typed(Paid)](SaveEnd end, const SavedRequests& saved) {
        if (end != SaveEnd::Done) return;
        for (const TrRow& row : saved.front().answer.Rows(reply::payments)) {
            // The mode is read back from the request that was sent, so one handler serves both
            // adding and deleting. One request goes out at a time, hence front().
            if (saved.front().request.Row().Text(mode) == "3")
                m_payments.Remove(row.Text(payment::key));
            else
                m_payments.Put(row);
        }
        if (Typed(Paid) == paid) Clear();  // else the user has typed on since
    });
}

void CESAdminDeposit::Clear() {
    // The amount must be emptied first, because ShowSplit() reads it and then clears the credit,
    // the tax and the prices.
    PutText(Paid, "");
    ShowSplit();
    EnableControl(DeleteButton, false);
}

void CESAdminDeposit::OnRow(GridCell cell) {
    const KeptRow* chosen = m_payments.At(cell.row);
    // There may be no payment at the clicked row. Less than one won used counts as unused: 99
    // hundredths allow the deletion, 100 don't.
    EnableControl(DeleteButton, chosen && chosen->Number(payment::used) < hundredths);
}

CString CESAdminDeposit::Deal() const {
    // The code behind the shown name, such as "2", which is what the requests and the price list
    // hold.
    return Control<CDropselMng>(deposit::Deal).GetCurHideData().Trim();
}

double CESAdminDeposit::Typed(int item) const {
    return EditGetNumber(GetDlgItem(item));
}

// Shows the credit, the tax, and the first prices that are for this deal and this amount.
void CESAdminDeposit::ShowSplit() {
    const int paid = static_cast<int>(Typed(Paid));
    const auto [credit, tax] = SplitPayment(paid, Deal());
    const auto show = [this](int item, double amount) {
        PutText(item, FormattedField(CString::Formatted("%.0f", amount), FieldNumber));
    };
    // Emptied before the checks below, so no old value stays when the amount is zero or no price
    // fits.
    for (const int item : {Credit, Tax}) PutText(item, "");
    for (const auto& [item, field] : priceFields) PutText(item, "");
    if (paid <= 0) return;
    show(Credit, credit);
    show(Tax, tax);
    const auto fits = [&, credit = credit](const KeptRow& price) {
        // A price with amount 0 fits whatever is paid; another must equal the credit, not the
        // total. With tax, 110000 typed gives a credit of 100000, compared as 10000000. Eight
        // typed digits times 100 can exceed an int, hence the 64 bits.
        const auto amount = price.Row().LongNumber(tr9007::price::amount);
        return price.Text(tr9007::price::deal) == Deal() && (amount == 0 || amount == std::int64_t{credit} * hundredths);
    };
    // The first fitting price wins, so the order in which the server sends them matters.
    const auto price = std::ranges::find_if(m_prices, fits);
    if (price == m_prices.end()) return;
    for (const auto& [item, field] : priceFields)
        EditSetNumber(GetDlgItem(item), CString::Formatted("%.2f", price->Number(field) / double{hundredths}));
}

bool CESAdminDeposit::HasUnsaved() const {
    // Only a typed amount counts as unsaved; prices or a month alone don't.
    return Typed(Paid) > 0;
}

void CESAdminDeposit::Charge() {
    const int paid = static_cast<int>(Typed(Paid));
    if (paid <= 0) {
        Tell("충전총액을 입력하십시요");
        GotoDlgCtrl(GetDlgItem(Paid));
        return;
    }
    const CString usedIn = TypedText(Month).Trim();
    // Only a monthly deal needs a month, and only then is it sent below.
    if (Deal() == monthlyDeal && usedIn.GetLength() != month.width) return Tell("사용년월을 확인하세요(ex:201611)");
    for (const auto& [item, field] : priceFields) {
        // A typed 0 passes, and only an empty field is refused.
        if (!TypedText(item).Trim().IsEmpty()) continue;  // some messages are free
        Tell("단가를 입력하세요");
        GotoDlgCtrl(GetDlgItem(item));
        return;
    }
    TrRequest request = Request("2");
    // The two zeros turn won into hundredths within the text, so no int has to hold the product: a
    // credit of 100000 becomes "10000000". The tax isn't part of it.
    request.Text(amount, CString::Formatted("%d00", SplitPayment(paid, Deal()).credit)).Text(deal, Deal());
    // The format rounds, so a product that falls just below a whole number isn't cut down by one.
    request.Text(shortPrice, CString::Formatted("%.0f", Typed(ShortPrice) * hundredths));
    request.Text(longPrice, CString::Formatted("%.0f", Typed(LongPrice) * hundredths));
    request.Text(picturePrice, CString::Formatted("%.0f", Typed(PicturePrice) * hundredths));
    if (Deal() == monthlyDeal) request.Text(month, usedIn);
    // After a save whose end is unknown the payment may already be on the server, so a second one
    // isn't sent before a look at the list.
    m_saving.IsUncertain() ? ChargeAgain(request) : Send(request);
}

// Before the user is asked, he sees whether the server has the former payment.
void CESAdminDeposit::ChargeAgain(const TrRequest& request) {
    // The request is captured by value because Charge(), which made it, has returned by the time
    // the answer comes.
    m_saving.Look(Request("1"), [this, request](const TrReply& now) {
        const std::vector<TrRow> latestFirst = now.Rows(reply::payments);
        // The rows come with the latest first and are put in from the oldest on, in the order in
        // which they were paid.
        for (const TrRow& row : std::views::reverse(latestFirst)) m_payments.Put(row);
        Send(request);
    });
}

void CESAdminDeposit::Delete() {
    const KeptRow* chosen = m_payments.At(GridworkGetBodyFocusRow(GetDlgItem(Payments)));
    if (!chosen) return Tell("삭제할 항목을 선택하세요");
    // The same limit as in OnRow(), checked again here against the row that has the focus now.
    if (chosen->Number(payment::used) >= hundredths) return Tell("삭제할 수  없는 항목입니다");
    TrRequest request = Request("3");
    request.Text(key, chosen->Text(payment::key)).Text(deal, chosen->Text(payment::deal));
    // Whole won followed by two zeros, the form in which Charge() sends an amount.
    request.Text(amount, CString::Formatted("%d00", static_cast<int>(chosen->Row().LongNumber(payment::amount) / hundredths)));
    for (const auto& [field, from] :
         {std::pair{shortPrice, payment::shortPrice}, {longPrice, payment::longPrice}, {picturePrice, payment::picturePrice}})
        request.Text(field, CString::Formatted("%d", chosen->Number(from)));
    // The date and the request are complete before the question appears, so nothing reads the
    // chosen row after it, when the list may have changed.
    const CString date = FormattedField(chosen->Text(payment::date), FieldDate);
    if (Confirms(*this, CString::Formatted("%s 충전 내역을 삭제하시겠습니까?", date.GetString()))) Send(request);
}
