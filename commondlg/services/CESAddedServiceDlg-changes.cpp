// What the user changes of the registrations.

#include "commondlg/services/CESAddedServiceDlg.h"

#include "common/days.h"
#include "commondlg/services/servicesform.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/messagebox/messages.h"

using namespace services;
namespace registration = tr9205::registration;

namespace {

// A column other than StopDate and PaidDate falls through to the invoice date, so callers must
// pass the number of a date column.
Field DateIn(int column) {
    return column == StopDate ? registration::stop : column == PaidDate ? registration::paid : registration::invoiced;
}

}  // namespace

// The invoice date isn't among the columns that are locked here. It stays open on an invoiced
// service, and emptying it there unlocks the other three, unless the service is prepaid.
void CESAddedServiceDlg::ShowWhatMayChange(int row) {
    const bool mayChange = At(row).MayBeChanged();
    for (const int column : {StopDate, PaymentKind, PaidDate}) GridworkSetBodyCellEnable(List(), row, column, mayChange);
}

// A date may be typed with or without what parts its digits. What is none gives way to the date before.
void CESAddedServiceDlg::OnEdited(GridCell cell) {
    CString day = List().GetItemData(cell.row, cell.column);
    for (const char mark : {'/', '-', '.', ' '}) day.Remove(mark);
    const bool isDay = day.IsEmpty() || ReadDay(day);
    // For a wrong date the stored one is set again, which also overwrites the typed text in the
    // cell.
    SetDate(cell.row, cell.column, isDay ? day : At(cell.row).Text(DateIn(cell.column)));
    // A stop date stays with its own row. The other two dates are copied to the ticked rows while
    // the button is on, whether or not the edited row is ticked itself.
    if (isDay && cell.column != StopDate && ButtonGetCurrentState(Control<CClickpadMng>(ForAllButton))) {
        for (int row = 0; row < GridworkGetRowCount(List()); ++row)
            if (IsChosen(row)) SetDate(row, cell.column, day);
    }
    GridworkRedrawItems(List());
    if (!isDay) Mention("날짜를 2026-01-31 형식으로 입력하세요.");
}

void CESAddedServiceDlg::SetDate(int row, int column, const CString& day) {
    ServiceRegistration& changed = At(row);
    // The copying in OnEdited reaches ticked rows whose payment can no longer change, and these
    // are passed over here without a message.
    if (column == PaidDate && !changed.MayBeChanged()) return;
    changed.Set(DateIn(column), day);
    GridworkSetBodyText(List(), row, column, List().TextOf(changed.Row(), column), -1, 0);
    ShowWhatMayChange(row);
}

void CESAddedServiceDlg::OnPaymentChosen(GridCell cell) {
    At(cell.row).Set(registration::payment, List().GetBodyComboHideData(cell.row, cell.column));
}

void CESAddedServiceDlg::Edit() {
    Send(Change::Edit, "수정하시겠습니까?");
}

void CESAddedServiceDlg::Renew() {
    Send(Change::Renew, "익월처리하시겠습니까?");
}

void CESAddedServiceDlg::Send(Change change, const char* question) {
    std::deque<TrRequest> requests;
    for (int row = 0; row < GridworkGetRowCount(List()); ++row) {
        if (!IsChosen(row)) continue;
        const ServiceRegistration& chosen = At(row);
        if (change == Change::Edit) requests.push_back(chosen.Request(change, m_hWnd));
        // Next() returns a copy, so the row in the list keeps the dates of its present period.
        // Prepaid services have no next period and are left out.
        if (change == Change::Renew && !chosen.IsPrepaid()) requests.push_back(chosen.Next().Request(change, m_hWnd));
    }
    if (Confirms(*this, question)) m_changing.Ask(std::move(requests));
}

void CESAddedServiceDlg::OnChanged(SeriesEnd end) {
    // The mode in the request that was asked tells a renewal from an edit. The search follows a
    // renewal however the series ended, since the list doesn't hold the new periods yet.
    if (m_changing.Asked().Number(tr9203::mode) == static_cast<int>(Change::Renew)) Search();
    if (end == SeriesEnd::Done) Mention("저장 완료");
}
