// What is done with one of the calls.

#include "common/keys.h"
#include "commondlg/calls/callhistoryform.h"
#include "commondlg/calls/CESCallRecordAll.h"
#include "commondlg/calls/recordings.h"
#include "commondlg/counselling/CESStatsResultPopup.h"
#include "commondlg/customers/CESAddUserDlg.h"
#include "store/users.h"
#include "transactions/calls.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/dialog/shown.h"

using namespace tr3005;

void CESCallRecordAll::CallBack(GridCell cell) {
    const Call* chosen = CallAt(cell.row);
    if (!chosen) return;
    const Caller caller{.number = chosen->Row().Text(call::number),
                        .customerKey = KeyOrNone(chosen->Row().Text(call::customerKey))};
    AskMainWindow(MainFunction::Call, &caller);
}

void CESCallRecordAll::WriteMessage(GridCell cell) {
    const Call* chosen = CallAt(cell.row);
    if (!chosen) return;
    MessageResendRow message;
    message.name = chosen->Row().Text(call::customerName);
    message.customerKey = KeyOrNone(chosen->Row().Text(call::customerKey));
    message.number = chosen->Row().Text(call::number);
    message.imageCount = "0";
    AskMainWindow(MainFunction::Message, &message);
}

void CESCallRecordAll::OpenCard(GridCell cell) {
    if (const Call* chosen = CallAt(cell.row))
        CESAddUserDlg::Show(GetCurrentID(), KeyOrNone(chosen->Row().Text(call::customerKey)), chosen->Row().Text(call::number));
}

void CESCallRecordAll::Rate(GridCell cell) {
    const Call* chosen = CallAt(cell.row);
    if (!chosen) return;
    const TrRow row = chosen->Row();
    const CString number = ShownNumber(row.Text(call::number)), name = row.Text(call::customerName);
    CESStatsResultPopup::AskFor(RatedCall{.userKey = row.Text(call::userKey),
                                          .callKey = row.Text(call::key),
                                          .number = number,
                                          .name = name.IsEmpty() ? number : ShownName(name),
                                          .kind = callhistory::StateName(row),
                                          .begun = row.Text(call::date) + row.Text(call::time),
                                          .ended = row.Moment(call::end).Right(6),
                                          .result = m_types.Name(row.Text(call::result)),
                                          .type = row.Text(call::result)});
}

void CESCallRecordAll::OnRated(const RatedCall& rated) {
    const int row = RowOf(rated.callKey);
    if (row < 0) return;
    std::string& record = CallAt(row)->row;
    TrWriter(record.data(), static_cast<int>(record.size())).Text(call::result, rated.type);
    ShowResult(row);
    GridworkRedrawItems(List());
}

void CESCallRecordAll::Play(GridCell cell) {
    const Call* chosen = CallAt(cell.row);
    const CString file = chosen ? chosen->Row().Text(call::recording) : CString();
    if (file.IsEmpty()) return;
    const bool plays = callhistory::HasMobileRecording(chosen->Row()) ? PlayMobileRecording(file) : PlayRecording(file);
    if (!plays) Mention("녹취를 열 수 없습니다.\n방금 끝난 통화라면 잠시 후 다시 시도하고, 계속되면 관리자에게 문의하세요.");
}
