// What the user changes of the registrations.

#include "commondlg/services/CESAddedServiceDlg.h"

#include "common/days.h"
#include "common/keys.h"
#include "commondlg/services/servicesform.h"
#include "transactions/billingperiods.h"
#include "transactions/merging.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

using namespace services;
namespace registration = tr9205::registration;

namespace {

Field DateIn(int column) {
    return column == StopDate ? registration::stop : column == PaidDate ? registration::paid : registration::invoiced;
}

}  // namespace

// Has to run again after each change of a date, because an invoice date locks these cells and its
// removal opens them for a service with a period.
void CESAddedServiceDlg::ShowWhatMayChange(int row) {
    const bool mayChange = At(row).MayBeChanged();
    for (const int column : {StopDate, PaymentKind, PaidDate}) GridworkSetBodyCellEnable(List(), row, column, mayChange);
}

// A date may be typed with or without separators. Where something else was typed, the former date comes back.
void CESAddedServiceDlg::OnEdited(GridCell cell) {
    CString day = List().GetItemData(cell.row, cell.column);
    for (const char mark : {'/', '-', '.', ' '}) day.Remove(mark);
    // An emptied cell counts as a date, so it clears the stored one, and with the button on it
    // clears that date in the ticked rows too. Typed text such as 2026-01-31 arrives here as
    // 20260131.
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
    // Copies, not references: the companies are read before anything is sent, and the task must
    // hold what was ticked when the user agreed, even if the list is edited, sorted or loaded
    // again in the meantime.
    std::vector<ServiceRegistration> chosen;
    for (int row = 0; row < GridworkGetRowCount(List()); ++row)
        if (IsChosen(row) && (change == Change::Edit || !At(row).IsPrepaid())) chosen.push_back(At(row));
    if (chosen.empty()) return Mention("선택된 건이 없습니다");
    if (Confirms(*this, question)) ReadNextCompany({change, std::move(chosen)});
}

// What their companies have now: a colleague may have taken a payment, or billed the next period.
void CESAddedServiceDlg::ReadNextCompany(Task task) {
    // Each call asks for one company that isn't in known yet, and the answer calls the method
    // again with a fuller task. Three registrations of companies A, A and B thus lead to two
    // questions, and the third call finds nothing unread and goes on to SendMerged.
    const auto unread = std::ranges::find_if(
        task.chosen, [&task](const ServiceRegistration& each) { return !task.known.contains(each.Text(registration::companyId)); });
    if (unread == task.chosen.end()) return SendMerged(std::move(task));
    const CString company = unread->Text(registration::companyId);
    TrRequest request(9204, tr9204::length, nullptr);
    request.Text(tr9204::companyId, company);
    m_saving.Look(request, tr9204::next, [this, company, task = std::move(task)](const std::vector<TrReply>& blocks) {
        // The captured task is const inside the callback, so the answer is added to a copy that is
        // then passed on.
        Task next = task;
        // The entry is made even when the company has no rows. Without it the company would still
        // count as unread and be asked for again without end, and at() in SendMerged would throw.
        std::vector<KeptRow>& known = next.known[company];
        for (const TrRow& row : AllRows(blocks, tr9204::registrations)) known.emplace_back(tr9204::registrations.rowLength, row);
        ReadNextCompany(std::move(next));
    });
}

void CESAddedServiceDlg::SendMerged(Task task) {
    std::deque<TrRequest> requests;
    bool isOneGone = false, isOneBilled = false;
    for (ServiceRegistration& each : task.chosen) {
        const std::vector<KeptRow>& known = task.known.at(each.Text(registration::companyId));
        const auto now = std::ranges::find_if(known, HasKey(each.Text(registration::key)),
                                              [](const KeptRow& row) { return row.Text(tr9204::registration::key); });
        // A registration that its company no longer has is left out of the requests and mentioned
        // once at the end, however many there are.
        isOneGone |= now == known.end();
        if (now == known.end()) continue;
        // The merge comes before Next(), so that a renewal counts from the end and period the
        // server has now. As each is a reference, the merged values also stay in task.chosen,
        // where KeepAsSaved looks for them later.
        each.Merge(now->Row());
        const ServiceRegistration next = task.change == Change::Renew ? each.Next() : each;
        // A renewal is dropped if the company already has a row with the same line, service, start
        // and end, so that one period isn't billed twice. An edit doesn't need this test.
        const bool isBilled = task.change == Change::Renew &&
                              IsBilled(known, next.Text(registration::line), next.Number(registration::service),
                                       {.start = next.Text(registration::start), .end = next.Text(registration::end)});
        isOneBilled |= isBilled;
        if (!isBilled) requests.push_back(next.Request(task.change));
    }
    m_saving.Send(std::move(requests), [this, task = std::move(task)](SaveEnd end, const SavedRequests& saved) {
        // A renewed registration still carries the key of the one it came from, so this finds the
        // old row for both kinds of change and takes its tick away.
        for (const SavedRequest& each : saved) KeepAsSaved(task, each.request.Row());
        // Load empties m_registrations and would lose what the user has typed but not saved. The
        // list is therefore loaded again just when nothing is unsaved, and only a renewal needs
        // it, for its new rows.
        if (task.change == Change::Renew && end != SaveEnd::Late && !HasUnsaved()) Load();
        if (end == SaveEnd::Done) Mention("저장 완료");
    });
    if (isOneBilled) Mention("다음 기간이 이미 등록된 서비스는 제외되었습니다.");
    if (isOneGone) Mention("다른 사용자가 삭제한 서비스는 제외되었습니다.");
}

// Called for each good answer, so that a service that is saved never goes out again, though the next one is refused.
void CESAddedServiceDlg::KeepAsSaved(const Task& task, const TrRow& sent) {
    const CString key = sent.Text(tr9203::key);
    const auto saved = std::ranges::find_if(task.chosen, HasKey(key),
                                            [](const ServiceRegistration& each) { return each.Text(registration::key); });
    // The row is looked up by its key and not by a remembered number, since sorting may have moved
    // it, or a new search removed it, while the request was under way.
    for (int row = 0; row < GridworkGetRowCount(List()); ++row) {
        if (!SameKey(At(row).Text(registration::key), key)) continue;
        // An edit hands over the merged copy that was sent, so edits made in the row since then
        // survive. A renewal leaves the data of the old period as it is.
        if (task.change == Change::Edit) At(row).KeepAsSaved(*saved);
        List().SetRow(row, At(row).Row());
        GridworkSetBodyCheckBox(List(), row, Chosen, 0, 0);
        ShowWhatMayChange(row);
    }
    GridworkRedrawItems(List());
}

// Compares values instead of keeping a flag, so a date that is changed and then typed back no
// longer counts as unsaved.
bool CESAddedServiceDlg::HasUnsaved() const {
    return std::ranges::any_of(m_registrations, &ServiceRegistration::IsChanged);
}
