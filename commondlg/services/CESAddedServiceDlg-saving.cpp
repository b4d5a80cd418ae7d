// What the user changes of the registrations.

#include "commondlg/services/CESAddedServiceDlg.h"

#include "common/days.h"
#include "commondlg/services/servicesform.h"
#include "transactions/billingperiods.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/messagebox/unsaved.h"

#include <algorithm>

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
    if (!isDay) Mention("날짜를 2026-01-31 형식으로 입력하세요.");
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
    Send(Change::Edit, "수정하시겠습니까?");
}

void CESAddedServiceDlg::Renew() {
    Send(Change::Renew, "익월처리하시겠습니까?");
}

void CESAddedServiceDlg::Send(Change change, const char* question) {
    std::vector<ServiceRegistration> chosen;
    for (int row = 0; row < GridworkGetRowCount(List()); ++row)
        if (IsChosen(row) && (change == Change::Edit || !At(row).IsPrepaid())) chosen.push_back(At(row));
    if (chosen.empty()) return Mention("선택된 건이 없습니다");
    if (!Confirms(*this, question)) return;
    m_change = change;
    m_toChange = std::move(chosen);
    m_known.clear();
    ReadNextCompany();
}

// What their companies have now: a colleague may have taken a payment, or billed the next period.
void CESAddedServiceDlg::ReadNextCompany() {
    const auto unread = std::ranges::find_if(
        m_toChange, [this](const ServiceRegistration& each) { return !m_known.contains(each.Text(registration::companyId)); });
    if (unread == m_toChange.end()) return SendMerged();
    const CString company = unread->Text(registration::companyId);
    TrRequest request(9204, tr9204::length, m_hWnd);
    request.Text(tr9204::companyId, company);
    m_latest.ReadAll(request, tr9204::next, [this, company](const std::vector<TrReply>& blocks) {
        std::vector<KeptRow>& known = m_known[company];
        for (const TrReply& block : blocks)
            for (const TrRow& row : block.Rows(tr9204::registrations)) known.emplace_back(tr9204::registrations.rowLength, row);
        ReadNextCompany();
    });
}

void CESAddedServiceDlg::SendMerged() {
    std::deque<TrRequest> requests;
    bool isOneGone = false, isOneBilled = false;
    for (ServiceRegistration& each : m_toChange) {
        const std::vector<KeptRow>& known = m_known.at(each.Text(registration::companyId));
        const auto now = std::ranges::find(known, each.Text(registration::key),
                                           [](const KeptRow& row) { return row.Text(tr9204::registration::key); });
        isOneGone |= now == known.end();
        if (now == known.end()) continue;
        each.Merge(now->Row());
        const ServiceRegistration next = m_change == Change::Renew ? each.Next() : each;
        const bool isBilled =
            m_change == Change::Renew && IsBilled(known, next.Text(registration::line), next.Number(registration::service),
                                                  {.start = next.Text(registration::start), .end = next.Text(registration::end)});
        isOneBilled |= isBilled;
        if (!isBilled) requests.push_back(next.Request(m_change, m_hWnd));
    }
    if (!requests.empty()) m_changing.Ask(std::move(requests));
    if (isOneBilled) Mention("다음 기간이 이미 등록된 서비스는 제외되었습니다.");
    if (isOneGone) Mention("다른 사용자가 삭제한 서비스는 제외되었습니다.");
}

// Each at once: what is done may not go out again, though the next one is refused.
void CESAddedServiceDlg::OnChanged(const TrReply&) {
    const CString key = m_changing.Asked().Text(tr9203::key);
    const auto changed =
        std::ranges::find(m_toChange, key, [](const ServiceRegistration& each) { return each.Text(registration::key); });
    for (int row = 0; row < GridworkGetRowCount(List()); ++row) {
        if (At(row).Text(registration::key) != key || changed == m_toChange.end()) continue;
        At(row) = *changed;
        if (m_change == Change::Edit) At(row).KeepAsSaved();
        List().SetRow(row, At(row).Row());
        GridworkSetBodyCheckBox(List(), row, Chosen, 0, 0);
        ShowWhatMayChange(row);
    }
    GridworkRedrawItems(List());
}

void CESAddedServiceDlg::OnAllChanged(SeriesEnd end) {
    if (m_change == Change::Renew && !HasUnsaved()) Load();
    if (end == SeriesEnd::Done) Mention("저장 완료");
}

bool CESAddedServiceDlg::HasUnsaved() const {
    return std::ranges::any_of(m_registrations, &ServiceRegistration::IsChanged);
}
