#include "commondlg/calls/CESCallMemoDlg.h"

#include "common/days.h"
#include "common/formatting.h"
#include "transactions/calls.h"
#include "transactions/callstates.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/dialog/shown.h"
#include "uibase/lists/searchfields.h"
#include "uibase/messagebox/unsaved.h"

using namespace tr3027;

namespace {

enum Column { MemoColumn = 4 };
constexpr int longestMemo = 600;

GridValue KindOf(const TrRow& row) {
    return FindCallState(row.Number(call::state)).kind;
}

const std::vector<GridColumn>& Columns() {
    static const std::vector<GridColumn> columns = {
        {.head = "통화일시", .rate = 14, .value = MomentIn({call::date.offset, 14})},
        {.head = "구분", .rate = 6, .value = KindOf},
        {.head = "전화번호", .rate = 13, .value = NumberIn(call::number)},
        {.head = "고객명", .rate = 14, .align = ColumnAlign::Left, .value = NameIn(call::customerName)},
        {.head = "통화메모내용", .rate = 36, .align = ColumnAlign::Left, .field = call::memo, .hasLongText = true},
        {.head = "내선번호", .rate = 8, .field = call::extension, .type = FieldPhoneNumber},
        {.head = "담당자명", .rate = 9, .field = call::userName}};
    return columns;
}

const CallListKind& Memos() {
    static const CallListKind kind{.pageSize = 15,
                                   .rows = reply::calls,
                                   .key = call::key,
                                   .memo = call::memo,
                                   .hasMore = call::hasMore,
                                   .olderRecords = olderRecords,
                                   .memoColumn = MemoColumn,
                                   .fileName = "통화메모"};
    return kind;
}

const DialogForm& Form() {
    using C = CESCallMemoDlg;
    static const DialogForm form(
        "통화 메모 내역", 582, 366,
        WithPeriod({
            {C::SearchField, 290, 10, 50, 15, ChoiceOf({{"전체", "0"}, {"이름", "1"}, {"전화번호", "2"}})},
            {C::SearchText, 343, 10, 88, 15,
             TextField().With(EditSetLimitText, 20).With(EditSetInitailText, "이름, 전화번호 search")},
            {4155, 435, 10, 36, 15, "내선번호"},
            {C::Extension, 473, 10, 54, 15, NumberField().With(EditSetLimitText, 11)},
            {C::SearchButton, 532, 10, 40, 15, Becomes<CESFlatButton>("검색")},
            {C::Count, 10, 27, 180, 15, TextLabel("0 건")},
            {C::ExportButton, 532, 27, 40, 15, Becomes<CESFlatButton>("엑셀")},
            {C::ListGrid, 10, 46, 562, 236,
             Becomes<CGridworkMng>(SearchedList({.columns = Columns(), .rows = 15, .bodyLines = BottomLine, .frame = BottomLine}))},
            {C::Pages, 10, 285, 562, 15, Becomes<CGlidebarMng>().With(SliderSetControlFont, 9, "")},
            {4157, 10, 303, 118, 53, GroupBox("통화일시")},
            {C::When, 17, 317, 106, 13, TextLabel("일시 : ")},
            {C::Number, 17, 333, 106, 13, TextLabel("전화 : ")},
            {4158, 133, 303, 260, 53, GroupBox("메모내용")},
            {C::Memo, 139, 315, 248, 36, LinesField(longestMemo)},
            {4159, 398, 303, 126, 53, GroupBox("담당자")},
            {C::UserName, 405, 317, 113, 13, TextLabel("담당자명 : ")},
            {C::UserExtension, 405, 333, 113, 13, TextLabel("내선번호 : ")},
            {C::SaveButton, 530, 312, 42, 15, Becomes<CESFlatButton>("저장")},
            {C::DeleteButton, 530, 333, 42, 15, Becomes<CESFlatButton>("삭제")},
        }));
    return form;
}

}  // namespace

const MessageTable& CESCallMemoDlg::Messages() const {
    using C = CESCallMemoDlg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_EDIT_ENTER, SearchText, &C::Search)
                                          .On(WM_EDIT_ENTER, Extension, &C::Search)
                                          .On(WM_GRID_CELLCLICK, ListGrid, &C::OnRowClicked)
                                          .On(WM_GRID_FOCUSROW, ListGrid, &C::OnRowClicked)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &C::Delete);
    return table;
}

CESCallMemoDlg::CESCallMemoDlg() : CESCallListDlg(Form(), Memos()) {}

BOOL CESCallMemoDlg::OnInitDialog() {
    CESCallListDlg::OnInitDialog();
    GridworkSetSelChangeEvent(List(), 1);
    Choose(-1);
    return TRUE;
}

std::optional<TrRequest> CESCallMemoDlg::SearchRequest() {
    const Period period = m_period.Read();
    const CString searchBy = Control<CDropselMng>(SearchField).GetCurHideData();
    const bool isName = searchBy == "1";
    const CString text = isName ? TypedText(SearchText).Trim() : SearchedText(TypedText(SearchText));
    TrRequest request(3027, length, m_hWnd);
    request.From(m_user).Text(from, period.from).Text(to, period.to);
    request.Text(searchField, searchBy).Text(searchText, text);
    request.Text(tr3027::extension, PlainNumber(TypedText(Extension)));
    return request;
}

std::vector<GridColumn> CESCallMemoDlg::SheetColumns() const {
    return Columns();
}

void CESCallMemoDlg::OnRowClicked(GridCell cell) {
    const Call* clicked = CallAt(cell.row);
    if (!clicked || SameKey(clicked->Row().Text(call::key), m_chosen)) return;
    KeepDraft();
    Choose(cell.row);
}

CESCallMemoDlg::Texts CESCallMemoDlg::Drafts() const {
    Texts drafts = m_drafts;
    const Call* chosen = CallAt(RowOf(m_chosen));
    if (!chosen || !chosen->isWhole) return drafts;
    const CString text = TypedText(Memo);
    drafts.erase(m_chosen);
    if (text != chosen->memo) drafts[m_chosen] = text;
    return drafts;
}

// Half a memo must not be saved over the whole one.
void CESCallMemoDlg::Choose(int row) {
    const Call* chosen = CallAt(row);
    m_chosen = chosen ? chosen->Row().Text(call::key) : CString();
    const auto show = [&](Item label, const char* name, int column) {
        PutText(label, CString(name) + (chosen ? List().GetItemData(row, column, true) : CString()));
    };
    show(When, "일시 : ", 0);
    show(Number, "전화 : ", 2);
    show(UserName, "담당자명 : ", 6);
    show(UserExtension, "내선번호 : ", 5);
    const bool isWhole = chosen && chosen->isWhole;
    const auto draft = m_drafts.find(m_chosen);
    const CString text = draft != m_drafts.end() ? draft->second : isWhole ? chosen->memo : CString();
    PutText(Memo, text);
    EditSetEnableEdit(Control<CTypefieldMng>(Memo), isWhole);
    if (chosen && !isWhole) FetchMemo(row);
}

void CESCallMemoDlg::OnMemoShown(int row) {
    if (SameKey(CallAt(row)->Row().Text(call::key), m_chosen)) Choose(row);
}

void CESCallMemoDlg::Save() {
    const Call* chosen = CallAt(RowOf(m_chosen));
    const CString memo = TypedText(Memo).TrimRight();
    if (!chosen)
        Mention("수정할 메모를 선택해 주세요!");
    else if (chosen->isWhole && memo.IsEmpty())
        Mention("수정할 내용을 입력해 주세요!");
    else if (chosen->isWhole && memo == CString(chosen->memo).TrimRight())
        Mention("변경된 내용이 없습니다.");
    else if (chosen->isWhole)
        Change(false, memo, "현재 메모를 수정하시겠습니까?");
}

void CESCallMemoDlg::Delete() {
    if (m_chosen.IsEmpty())
        Mention("삭제할 메모를 선택해 주세요!");
    else
        Change(true, "", "현재 메모를 삭제하시겠습니까?");
}

void CESCallMemoDlg::Change(bool deletes, const CString& memo, const char* question) {
    TrRequest request(3010, tr3010::length, m_hWnd);
    request.Text(tr3010::deletes, deletes ? "0" : "1").Text(tr3010::companyId, m_user.companyId.Text());
    request.Text(tr3010::userId, m_user.userId.Text()).Text(tr3010::callKey, m_chosen).Text(tr3010::memo, memo);
    const Call* chosen = CallAt(RowOf(m_chosen));
    if (!chosen) return;
    const ChangedMemos::Memo shown{
        .callKey = m_chosen, .day = chosen->Row().Text(call::date), .shown = chosen->memo, .typed = memo};
    const bool isWhole = chosen->isWhole;
    if (!Confirms(*this, question)) return;
    if (isWhole)
        m_changed.Check({shown}, [this, request](const auto&) { Send(request); });
    else
        Send(request);
}

void CESCallMemoDlg::Send(const TrRequest& change) {
    const CString typed = TypedText(Memo);
    m_saving.Send({change}, [this, typed](SaveEnd end, const SavedRequests& saved) {
        if (end == SaveEnd::Done) OnChanged(saved.front().request.Row(), typed);
    });
}

void CESCallMemoDlg::OnChanged(const TrRow& change, const CString& typed) {
    const bool isDeleted = change.Text(tr3010::deletes) == "0";
    const CString changed = change.Text(tr3010::callKey);
    KeepDraft();
    const auto draft = m_drafts.find(changed);
    const bool isTypedOn = !isDeleted && draft != m_drafts.end() && draft->second != typed;
    if (!isTypedOn) m_drafts.erase(changed);
    if (const int row = RowOf(changed); row >= 0) {
        if (isDeleted) {
            RemoveCall(row);
            if (SameKey(changed, m_chosen)) Choose(-1);
        } else {
            CallAt(row)->memo = isTypedOn ? change.Text(tr3010::memo) : typed;
            ShowMemo(row);
        }
    }
    Mention(isDeleted ? "삭제 완료 하였습니다." : "저장 완료 하였습니다.");
}
