// The form of one service: what is worked out while it is filled, and what is done with it.

#include "admin/billing/billingrules.h"
#include "admin/billing/CESAdminService.h"
#include "admin/billing/servicesform.h"
#include "common/days.h"
#include "common/keys.h"
#include "transactions/billingperiods.h"
#include "transactions/merging.h"
#include "transactions/services.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/lists/codes.h"
#include "uibase/lists/listeditems.h"
#include "uibase/messagebox/messages.h"

using namespace boughtservices;
namespace sold = tr9204::registration;

namespace {

constexpr const char *recording = "9", *callbacks = "5";  // services
constexpr const char *cash = "1", *directDebit = "2";

}  // namespace

void CESAdminService::SetDay(int item, const CString& day) {
    ComboSetWindowTextFormal(GetDlgItem(item), day);
}

// "%.0f" rounds to whole won, so the fraction that a multiplication by 1.1 may leave isn't shown.
void CESAdminService::SetAmount(int item, double amount) {
    PutText(item, FormattedField(CString::Formatted("%.0f", amount), FieldNumber));
}

void CESAdminService::SetCode(int item, const char* code) {
    ComboSetCurSel(GetDlgItem(item), ComboFindCode(GetDlgItem(item), code));
}

bool CESAdminService::IsCentrex() const {
    // Without a chosen line, or with one the company doesn't have, the answer is no, and the
    // service falls to callbacks.
    const auto line = std::ranges::find(m_company.lines, TextOf(Line), &CustomerCompany::Line::userId);
    return line != m_company.lines.end() && line->product == LineProduct::Centrex;
}

void CESAdminService::ClearForm() {
    // Whoever waits for an answer compares this count, and so notices that the form has come to
    // show something else.
    ++m_countShown;
    m_key.Empty();
    // A new registration starts with today, quantity 1 and one month by direct debit. The service,
    // the dates and the price aren't set here: OnLineChosen works them out from these values.
    KeptRow blank(tr9204::registrations.rowLength);
    blank.Set(sold::registered, WriteDay(GetLocalTime()));
    blank.Set(sold::quantity, "1");
    blank.Set(sold::period, "1");
    blank.Set(sold::unit, PeriodUnit::Month);
    blank.Set(sold::payment, directDebit);
    m_fields.Show(blank.Row());
    OnLineChosen();
    // This comes last, so that the defaults and what was worked out from them don't count as the
    // user's changes.
    m_fields.KeepAsSaved();
}

void CESAdminService::OnLineChosen() {
    // Without the key the form stands for a new registration, so after a change of line Save
    // refuses and New is the way to store it.
    m_key.Empty();
    SetCode(SoldService, IsCentrex() ? recording : callbacks);
    // The period comes before the price, because the price of a day depends on the month in which
    // the period starts.
    ShowPeriod();
    ShowPrice();
}

void CESAdminService::OnServiceChosen() {
    // Recording can be had on Centrex lines only. For another line the choice goes back to
    // callbacks, and the price is then worked out for those.
    if (TextOf(SoldService) == recording && !IsCentrex()) {
        SetCode(SoldService, callbacks);
        Tell("Centrex상품 사용자만 vu녹취 선택이 가능합니다.");
    }
    ShowPrice();
}

PeriodUnit CESAdminService::ChosenUnit() const {
    return Code<PeriodUnit>(TextOf(Unit));
}

void CESAdminService::OnUnitChosen() {
    // A monthly period is paid by direct debit, a daily or yearly one in cash. It's a proposal:
    // the user may choose otherwise afterwards.
    SetCode(Payment, ChosenUnit() == PeriodUnit::Month ? directDebit : cash);
    ShowPeriod();
    ShowPrice();
}

void CESAdminService::OnPaid() {
    // A readable day of payment takes the stop day away. Once the payment day is emptied,
    // ShowPeriod brings the stop day back, but writes start and end anew as well. It runs only if
    // no stop day stands there. Text that isn't a day yet changes nothing.
    if (ReadDay(TextOf(Paid)))
        SetDay(Stop, "");
    else if (TextOf(Paid).IsEmpty() && TextOf(Stop).IsEmpty())
        ShowPeriod();
}

// The end of the period is worked out anew only if the user has changed its length: it may have been agreed otherwise.
void CESAdminService::OnLengthLeft() {
    if (TextOf(Length) != m_length) ShowPeriod();
}

void CESAdminService::ShowPeriod() {
    // Remembers the length these dates belong to, which OnLengthLeft compares. Only an unpaid
    // service gets the due day as its stop day.
    m_length = TextOf(Length);
    const BillingPeriod period = PeriodFromNextMonth(TextOf(Registered), std::atoi(TextOf(Length)), ChosenUnit());
    SetDay(Start, period.start);
    SetDay(End, period.end);
    SetDay(Stop, TextOf(Paid).IsEmpty() ? period.due : CString());
}

void CESAdminService::ShowPrice() {
    SetAmount(Price, UnitPrice(TextOf(SoldService), ChosenUnit(), TextOf(Start)));
    ShowAmounts();
}

void CESAdminService::ShowAmounts() {
    constexpr double withTax = 1.1;
    // Takes the price from the field, which the user may have overtyped. A price of 5000 and a
    // quantity of 3 give 15000, and 16500 with tax.
    const double supply = std::atof(TextOf(Price)) * std::atof(TextOf(Quantity));
    SetAmount(Supply, supply);
    SetAmount(Total, supply * withTax);
}

// Checks the whole table, then reports the first gap in its order and puts the cursor there. A
// payment day stands in for a stop day. On success it also empties the stop day of a paid service,
// so it has to run before the request is filled.
bool CESAdminService::HasAll() {
    const auto isDay = [this](int item) { return ReadDay(TextOf(item)).has_value(); };
    const auto isPositive = [this](int item) { return std::atof(TextOf(item)) > 0; };
    const struct {
        int item;
        bool isThere;
        const char* message;
    } needed[] = {
        {Registered, isDay(Registered), "서비스 등록일을 입력하십시요"},
        {Line, !TextOf(Line).IsEmpty(), "서비스 회선을 선택하십시요"},
        {SoldService, !TextOf(SoldService).IsEmpty(), "서비스 상품을 선택하십시요"},
        {Quantity, isPositive(Quantity), "수량을 입력하십시요"},
        {Length, isPositive(Length), "기간을 입력하십시요"},
        {Unit, !TextOf(Unit).IsEmpty(), "기간구분을 선택하십시요"},
        {Start, isDay(Start), "과금시작일을 입력하십시요"},
        {End, isDay(End), "과금종료일을 입력하십시요"},
        {Stop, isDay(Stop) || isDay(Paid), "사용정지일을 입력하십시요"},
        {Payment, !TextOf(Payment).IsEmpty(), "입금구분을 선택하십시요"},
    };
    for (const auto& [item, isThere, message] : needed) {
        if (isThere) continue;
        Tell(message);
        GotoDlgCtrl(GetDlgItem(item));
        return false;
    }
    if (isDay(Paid)) SetDay(Stop, "");
    return true;
}

// The callers use mode "1" for a new record, "2" for a changed one and "3" for a deleted one. A
// new record has an empty key.
TrRequest CESAdminService::Request(const char* mode, const CString& key) const {
    TrRequest request(9203, tr9203::length, nullptr);
    request.Text(tr9203::mode, mode).Text(tr9203::key, key).Text(tr9203::companyId, m_company.id);
    request.Text(tr9203::branch, m_company.branch).Text(tr9203::business, m_business);
    request.Text(tr9203::userKey, m_user.userKey.Text());
    return request;
}

// Stores the form as a new record even when it shows an existing service, because the key that is
// sent is empty.
void CESAdminService::New() {
    if (!HasAll()) return;
    TrRequest request = Request("1", "");
    m_fields.Fill(request);
    Send(request);
}

CESAdminService::Registrations::const_iterator CESAdminService::WithKey(const Registrations& services, const CString& key) {
    // The iterator points into the list that was passed, so it's good only as long as that list
    // lives and stays unchanged.
    return std::ranges::find_if(services, HasKey(key), [](const KeptRow& each) { return each.Text(sold::key); });
}

void CESAdminService::ReadServices(std::function<void(const Registrations& now)> then) {
    m_saving.Look(ServicesRequest(), tr9204::next, [then = std::move(then)](const std::vector<TrReply>& blocks) {
        // The rows go into a list of their own. The grid and m_services keep their rows, and ticks
        // still fit them.
        Registrations now;
        for (const TrRow& row : AllRows(blocks, tr9204::registrations)) now.emplace_back(tr9204::registrations.rowLength, row);
        then(now);
    });
}

void CESAdminService::Save() {
    if (!HasAll()) return;
    if (m_key.IsEmpty()) return Tell("수정할 부가서비스 내역을 선택하십시요");
    // While the question is open, the form may come to show another service. The answer was meant
    // for the earlier one, so nothing is sent then.
    const int shown = m_countShown;
    if (Confirms(*this, "수정하시겠습니까?") && shown == m_countShown)
        ReadServices([this](const Registrations& now) { SendChanged(now); });
}

// What the user hasn't changed becomes what the server has. False: nothing can be sent, as the user has read.
bool CESAdminService::ShowLatest(const Registrations& now) {
    const auto known = WithKey(now, m_key);
    if (known == now.end()) {
        LoadServices();
        Tell("다른 사용자가 삭제한 부가서비스입니다.");
        return false;
    }
    m_fields.ShowNew(known->Row());
    // The length may have come from the server just now. If the old one were kept, leaving the
    // field would look like a change by the user and overwrite the agreed dates.
    m_length = TextOf(Length);
    // The form is checked again, as the server's values may have left a gap or brought a payment
    // day.
    return HasAll();
}

void CESAdminService::SendChanged(const Registrations& now) {
    if (!ShowLatest(now)) return;
    // This finds a row for certain, since ShowLatest has just found the same key in the same list.
    const auto known = WithKey(now, m_key);
    // An invoiced service is locked as long as the form has an invoice day too. Emptying that day
    // in the form lets the change through.
    if (!known->Row().Moment(sold::invoiced).IsEmpty() && !TextOf(Invoiced).IsEmpty()) {
        Tell("세금계산서발행이 완료되어 수정이 불가합니다.");
        GotoDlgCtrl(GetDlgItem(Invoiced));
        return;
    }
    // The service of a record can't be changed. If the server has 9 and the form says 5, the form
    // goes back to 9 and nothing is sent.
    if (known->Number(sold::service) != std::atoi(TextOf(SoldService))) {
        SetCode(SoldService, CString::Formatted("%d", known->Number(sold::service)));
        return Tell("서비스상품은 수정이 불가능 합니다.");
    }
    TrRequest request = Request("2", m_key);
    m_fields.Fill(request);
    Send(request);
}

void CESAdminService::Renew() {
    if (HasAll()) ReadServices([this](const Registrations& now) { SendNextPeriod(now); });
}

// The next period becomes a record of its own, neither paid nor invoiced yet.
void CESAdminService::SendNextPeriod(const Registrations& now) {
    // An existing service is first brought up to date, so that the next period follows the dates
    // the server has now. A new one has nothing to compare with.
    if (!m_key.IsEmpty() && !ShowLatest(now)) return;
    const BillingPeriod next = PeriodAfter(TextOf(End), std::atoi(TextOf(Length)), ChosenUnit());
    const CString line = TextOf(Line), service = TextOf(SoldService);
    // The list has just been read, so a period that someone else has registered already is noticed
    // as well.
    if (IsBilled(now, line, std::atoi(service), next))
        return Tell(CString::Formatted("%s 회선의 [%s]은(는) %s ~ %s 기간에 이미 등록되어 있습니다.", line.GetString(),
                                       NameOf(soldServices, service).GetString(), FormattedField(next.start, FieldDate).GetString(),
                                       FormattedField(next.end, FieldDate).GetString()));
    TrRequest request = Request("1", "");
    // Fill must come first: it writes the form's dates, which the lines below replace with those
    // of the next period.
    m_fields.Fill(request);
    request.Text(tr9203::registered, WriteDay(GetLocalTime()));
    request.Text(tr9203::start, next.start).Text(tr9203::end, next.end).Text(tr9203::stop, next.due);
    request.Text(tr9203::paid, "").Text(tr9203::invoiced, "");
    Send(request);
}

void CESAdminService::Send(const TrRequest& request) {
    const bool isNew = request.Row().Text(tr9203::mode) == "1";
    // For a renewal the request has other dates than the form. This copy takes the form's own
    // values, and KeepAsSaved gets these. What the user changes before the answer comes therefore
    // still counts as unsaved.
    TrRequest typed = request;
    m_fields.Fill(typed);
    m_saving.Send({request}, [this, isNew, typed, shown = m_countShown](SaveEnd end, const SavedRequests&) {
        if (end != SaveEnd::Done) return;
        // If the form shows something else by now, its fields and key have nothing to do with this
        // answer and are left alone.
        if (shown == m_countShown) {
            m_fields.KeepAsSaved(typed.Row());
            if (isNew) m_key.Empty();
        }
        if (isNew) m_onRegistered();
        LoadServices();
        Tell("저장 완료");
    });
}

void CESAdminService::Delete() {
    std::deque<TrRequest> requests;
    // The ticked rows become keys before the question is asked, so a list that is loaded anew
    // behind it can't change what gets deleted.
    for (const int row : TickedRows(List())) requests.push_back(Request("3", m_services[row].Text(sold::key)));
    if (requests.empty()) return Tell("선택된 항목이 없습니다");
    if (!Confirms(*this, "삭제하시겠습니까?")) return;
    m_saving.Send(std::move(requests), [this](SaveEnd end, const SavedRequests& saved) {
        if (end == SaveEnd::Late) return;
        const auto isShown = [this](const SavedRequest& each) { return SameKey(each.request.Row().Text(tr9203::key), m_key); };
        // A form that shows one of the deleted services is cleared, or Save would go on with a key
        // that is gone. This is done for other ends than Done too, because some of the requests
        // may have got through.
        if (std::ranges::any_of(saved, isShown)) ClearForm();
        LoadServices();
    });
}
