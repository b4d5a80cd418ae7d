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

Field DateIn(int column) {
    return column == StopDate ? registration::stop : column == PaidDate ? registration::paid : registration::invoiced;
}

}  // namespace

void CESAddedServiceDlg::ShowWhatMayChange(int row) {
    const bool mayChange = At(row).MayBeChanged();
    for (const int column : {StopDate, PaymentKind, PaidDate}) GridworkSetBodyCellEnable(List(), row, column, mayChange);
}

// A date may be typed with or without what parts its digits. What is none gives way to the date before.
void CESAddedServiceDlg::OnEdited(GridCell cell) {
    CString day = List().GetItemData(cell.row, cell.column);
    for (const char mark : {'/', '-', '.', ' '}) day.Remove(mark);
    const bool isDay = day.IsEmpty() || ReadDay(day);
    SetDate(cell.row, cell.column, isDay ? day : At(cell.row).Text(DateIn(cell.column)));
    if (isDay && cell.column != StopDate && ButtonGetCurrentState(Control<CClickpadMng>(ForAllButton))) {
        for (int row = 0; row < GridworkGetRowCount(List()); ++row)
            if (IsChosen(row)) SetDate(row, cell.column, day);
    }
    GridworkRedrawItems(List());
    if (!isDay) Mention("날짜가 맞지 않습니다.");
}

void CESAddedServiceDlg::SetDate(int row, int column, const CString& day) {
    ServiceRegistration& changed = At(row);
    if (column == PaidDate && !changed.MayBeChanged()) return;
    changed.Set(DateIn(column), day);
    GridworkSetBodyText(List(), row, column, List().TextOf(changed.Row(), column), -1, 0);
    ShowWhatMayChange(row);
}

void CESAddedServiceDlg::OnPaymentChosen(GridCell cell) {
    At(cell.row).Set(registration::payment, List().GetBodyComboHideData(cell.row, cell.column));
}

void CESAddedServiceDlg::Edit() {
    if (Confirms(*this, "수정하시겠습니까?")) Send(Change::Edit);
}

void CESAddedServiceDlg::Renew() {
    if (Confirms(*this, "익월처리하시겠습니까?")) Send(Change::Renew);
}

void CESAddedServiceDlg::Send(Change change) {
    m_change = change;
    m_toSend.clear();
    for (int row = 0; row < GridworkGetRowCount(List()); ++row) {
        if (!IsChosen(row)) continue;
        const ServiceRegistration& chosen = At(row);
        if (change == Change::Edit) m_toSend.push_back(chosen);
        if (change == Change::Renew && !chosen.IsPrepaid()) m_toSend.push_back(chosen.Next());
    }
    if (!m_toSend.empty()) SendFirst();
}

void CESAddedServiceDlg::SendFirst() {
    m_changing.Ask(m_toSend.front().Request(m_change, m_hWnd));
}

void CESAddedServiceDlg::OnChanged(const TrReply& reply) {
    if (!m_changing.Accepts(reply)) return;
    m_toSend.pop_front();
    if (!m_toSend.empty()) return SendFirst();
    if (m_change == Change::Renew) Search();
    Mention("저장 완료");
}
