// What is done with one of the calls: its memo, its result, the next call.

#include "commondlg/customers/CESAddUserSubScrDlg.h"

#include "common/keys.h"
#include "common/RowAt.h"
#include "commondlg/counselling/CESStatsResultPopup.h"
#include "commondlg/customers/CESAddUserDlg.h"
#include "commondlg/customers/historyform.h"
#include "transactions/calls.h"
#include "transactions/callstates.h"
#include "uibase/dialog/CCaptionkitMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/dialog/shown.h"

#include <algorithm>

using namespace history;

void CESAddUserSubScrDlg::OnCallChosen(GridCell cell) {
    if (cell.row == m_chosen || !RowAt(m_calls, cell.row)) return;
    KeepDraft();
    m_chosen = cell.row;
    ShowChosen();
    if (!Chosen()->isWhole) m_memos.FetchNext(Chosen()->key);
}

CESAddUserSubScrDlg::Memos CESAddUserSubScrDlg::Drafts() const {
    Memos drafts = m_drafts;
    const Call* call = Chosen();
    if (!call || !call->isWhole) return drafts;
    const CString text = TypedText(Memo);
    drafts.erase(call->key);
    if (CString(text).TrimRight() != CString(call->memo).TrimRight())
        drafts[call->key] = {.callKey = call->key, .day = call->begun.Left(8), .shown = call->memo, .typed = text};
    return drafts;
}

CString CESAddUserSubScrDlg::TextOf(const Call& call) const {
    const auto draft = m_drafts.find(call.key);
    return draft == m_drafts.end() ? call.memo : draft->second.typed;
}

// Half a memo must not be saved over the whole one.
void CESAddUserSubScrDlg::ShowChosen() {
    const Call* call = Chosen();
    const bool isWhole = call && call->isWhole;
    PutText(When, call ? Control<CGridworkMng>(Calls).GetItemData(m_chosen, Begun) : CString());
    PutText(Number, call ? ShownNumber(call->number) : CString());
    PutText(Memo, isWhole ? TextOf(*call) : CString());
    EditSetEnableEdit(Control<CTypefieldMng>(Memo), !call || isWhole);
}

void CESAddUserSubScrDlg::OnMemo(const TrReply& reply) {
    const auto memo = m_memos.Take(reply);
    if (!memo) return;
    const auto call = std::ranges::find_if(m_calls, HasKey(memo->callKey), &Call::key);
    if (call == m_calls.end()) return;
    call->memo = memo->text;
    call->isWhole = true;
    ShowMemoInList(static_cast<int>(call - m_calls.begin()));
    GridworkRedrawItems(List());
    if (&*call == Chosen()) ShowChosen();
}

void CESAddUserSubScrDlg::SaveMemo() {
    if (!Chosen()) {
        Mention("통화기록을 선택한 후 내용을 입력해주세요");
        return;
    }
    if (!Chosen()->isWhole) return;
    KeepDraft();
    if (!m_drafts.contains(Chosen()->key)) return Mention("변경된 내용이 없습니다.");  // a colleague may have deleted it
    Save({m_drafts.at(Chosen()->key)});
}

void CESAddUserSubScrDlg::Save(std::vector<ChangedMemos::Memo> memos) {
    m_changed.Check(std::move(memos), [this](const std::vector<ChangedMemos::Memo>& toSave) {
        std::deque<TrRequest> requests;
        for (const ChangedMemos::Memo& memo : toSave) requests.push_back(SaveRequest(memo.callKey, memo.typed));
        m_saving.Send(std::move(requests), [this](SaveEnd end, const SavedRequests& saved) {
            if (end == SaveEnd::Late) return;
            for (const SavedRequest& each : saved) OnMemoSaved(each.request.Row());
            if (end == SaveEnd::Done) Mention("저장완료");
        });
    });
}

TrRequest CESAddUserSubScrDlg::SaveRequest(const CString& callKey, const CString& memo) const {
    TrRequest request(3010, tr3010::length, m_hWnd);
    request.Text(tr3010::companyId, m_user.companyId.Text()).Text(tr3010::userId, m_user.userId.Text());
    request.Text(tr3010::callKey, callKey).Text(tr3010::memo, memo);
    return request;
}

bool CESAddUserSubScrDlg::SaveMemos() {
    KeepDraft();
    if (m_drafts.empty()) return false;
    std::vector<ChangedMemos::Memo> memos;
    for (const auto& [callKey, memo] : m_drafts) memos.push_back(memo);
    Save(std::move(memos));
    return true;
}

void CESAddUserSubScrDlg::OnMemoSaved(const TrRow& request) {
    const CString callKey = request.Text(tr3010::callKey), memo = request.Text(tr3010::memo);
    KeepDraft();
    const auto draft = m_drafts.find(callKey);
    const auto call = std::ranges::find_if(m_calls, HasKey(callKey), &Call::key);
    if (draft != m_drafts.end()) {
        const CString typed = draft->second.typed;
        const bool isAsSaved = CString(typed).TrimRight() == memo;  // false: the user has typed on since
        draft->second.shown = memo;
        if (call != m_calls.end()) call->memo = isAsSaved ? typed : memo;
        if (isAsSaved) m_drafts.erase(draft);
    }
    if (call != m_calls.end()) ShowMemoInList(static_cast<int>(call - m_calls.begin()));
    GridworkRedrawItems(List());
}

void CESAddUserSubScrDlg::Leave() {
    if (Chosen()) m_drafts.erase(Chosen()->key);
    m_chosen = -1;
    ShowChosen();
}

// What else can be done with a call

void CESAddUserSubScrDlg::Rate(GridCell cell) {
    const Call& call = m_calls.at(static_cast<std::size_t>(cell.row));
    CESStatsResultPopup::AskFor(RatedCall{.userKey = call.userKey,
                                          .callKey = call.key,
                                          .number = ShownNumber(call.number),
                                          .name = ShownName(m_card.GetName()),
                                          .kind = FindCallState(call.state).kind,
                                          .begun = call.begun,
                                          .ended = "",
                                          .result = m_types.Name(call.resultCode),
                                          .type = call.resultCode});
}

void CESAddUserSubScrDlg::OnRated(const RatedCall& rated) {
    const auto call = std::ranges::find_if(m_calls, HasKey(rated.callKey), &Call::key);
    if (call == m_calls.end()) return;
    call->resultCode = rated.type;
    ShowResult(static_cast<int>(call - m_calls.begin()));
    GridworkRedrawItems(List());
}

void CESAddUserSubScrDlg::ReserveCall() {
    ReservedCallRequest request;
    request.customerName = m_card.GetName();
    const CString memo = TypedText(Memo).TrimRight();
    request.memo = memo;
    request.number = Chosen() ? Chosen()->number : m_card.GetPhone().IsEmpty() ? m_card.GetMobile() : m_card.GetPhone();
    AskMainWindow(MainFunction::ReservedCall, &request);
    if (request.memo != memo) Mention("통화 메모가 길어서 앞부분만 예약콜에 옮겼습니다.");
}
