#include "commondlg/calls/callhistoryform.h"

#include "transactions/calls.h"
#include "transactions/callstates.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/dialog/shown.h"
#include "uibase/lists/searchfields.h"

using namespace tr3005;

namespace callhistory {
namespace {

constexpr int pageSize = 14;
constexpr short recorded = 32, notRecorded = 33;  // of the grid's images

GridValue PhoneKindOf(const TrRow& row) {
    const CString code = row.Text(call::phoneKind);
    GridValue value(code == "0" ? "일반전화" : code == "1" ? "업무휴대폰" : code == "2" ? "대면녹취" : code);
    value.tip = FormattedField(row.Text(call::ownNumber), FieldPhoneNumber);
    return value;
}

// 24.01.05 09:30:00
GridValue BegunAt(const TrRow& row) {
    CString date = FormattedField(row.Text(call::date), FieldDate);
    date.Replace("/", ".");
    return date.Mid(2) + " " + FormattedField(row.Text(call::time), FieldTime);
}

GridValue EndedAt(const TrRow& row) {
    const CString end = row.Moment(call::end);
    return FormattedField(end.IsEmpty() ? row.Text(call::time) : end.Right(6), FieldTime);
}

GridValue DurationOf(const TrRow& row) {
    const CString duration = row.Text(call::duration);
    return FormattedField(duration.IsEmpty() ? CString("000000") : duration, FieldTime);
}

// Who has no name goes by the number.
GridValue NameOf(const TrRow& row) {
    const CString name = row.Text(call::customerName);
    return ShownName(name.IsEmpty() ? FormattedField(row.Text(call::number), FieldPhoneNumber) : name);
}

GridValue UserOf(const TrRow& row) {
    GridValue value(row.Text(call::userName));
    value.tip = row.Text(call::userExtension);
    return value;
}

GridValue RecordingOf(const TrRow& row) {
    return GridValue::Image(row.Text(call::recording).IsEmpty() ? notRecorded : recorded);
}

GridForm ListForm() {
    return {.columns = Columns(),
            .rows = pageSize,
            .headLines = TopLine | BottomLine | BetweenColumns,
            .lastLine = true,
            .trimsTexts = false};
}

FinishedControl Note(const char* text, COLORREF colour = 0) {
    return TextLabel(text).With(LabelSetLabelTextColor, colour, 0);
}

FinishedControl BoldNote(const char* text, COLORREF colour = 0) {
    return Note(text, colour).With(LabelSetFontBold, 1);
}

}  // namespace

const std::vector<GridColumn>& Columns() {
    static const std::vector<GridColumn> columns = {
        {.head = "전화구분", .rate = 7, .value = PhoneKindOf},
        {.head = "통화시작시각", .rate = 11, .value = BegunAt},
        {.head = "종료시각", .rate = 6, .value = EndedAt},
        {.head = "통화시간", .rate = 6, .value = DurationOf},
        {.head = "구분", .rate = 7, .value = StateName},
        {.head = "내선번호", .rate = 6, .field = call::extension},
        {.head = "전화번호", .rate = 9, .value = NumberIn(call::number)},
        {.head = "고객명", .rate = 10, .align = ColumnAlign::Left, .value = NameOf},
        {.head = "담당자명", .rate = 7, .value = UserOf},
        {.head = "상담결과", .rate = 7, .align = ColumnAlign::Left},
        {.head = "통화메모", .rate = 12, .align = ColumnAlign::Left, .field = call::memo, .hasLongText = true},
        {.rate = 3, .kind = ColumnKind::Picture, .picture = "grid_call"},
        {.rate = 3, .kind = ColumnKind::Picture, .picture = "grid_letter"},
        {.head = "녹취듣기", .rate = 6, .value = RecordingOf},
    };
    return columns;
}

const CallListKind& Calls() {
    static const CallListKind kind{.pageSize = pageSize,
                                   .rows = reply::calls,
                                   .key = call::key,
                                   .memo = call::memo,
                                   .hasMore = call::hasMore,
                                   .olderRecords = olderRecords,
                                   .memoColumn = Memo,
                                   .fileName = "통화내역_"};
    return kind;
}

bool HasMobileRecording(const TrRow& row) {
    return row.Number(call::phoneKind) != 0;
}

CString StateName(const TrRow& row) {
    return CallStateName(row.Number(call::state), HasMobileRecording(row));
}

const DialogForm& Form() {
    constexpr COLORREF red = RGB(219, 24, 22);
    using List = CESCallListDlg;
    static const DialogForm form(
        "통화 내역", 840, 464,
        WithPeriod(
            {
                {4165, 354, 7, 36, 15, "전화구분"},
                {PhoneKind, 392, 7, 60, 15, ChoiceOf({{"전체", "0"}, {"일반전화", "1"}, {"업무휴대폰", "2"}, {"대면녹취", "3"}})},
                {4161, 458, 7, 36, 15, "통화구분"},
                {Direction, 495, 7, 60, 15,
                 ChoiceOf({{"전체", "0"}, {"발신", "2"}, {"수신", "1"}, {"수발신", "4"}, {"부재중", "3"}})},
                {SearchField, 557, 7, 60, 15,
                 ChoiceOf({{"전체", "0"}, {"고객명", "1"}, {"전화번호", "2"}, {"내선번호", "3"}, {"담당자명", "4"}})},
                {SearchText, 618, 7, 168, 15, TextField()},
                {List::SearchButton, 790, 7, 40, 15, Becomes<CESFlatButton>("검색")},
                {4167, 557, 23, 229, 12, Note("* 내선번호 선택시 멀티검색 가능합니다.", red)},
                {4168, 557, 35, 229, 12, Note("구분자는 콤마( , )사용 : 100,101,.. 또는 1001,1002,..", red)},
                {List::Count, 10, 33, 200, 15, Note("총 조회 : 0건")},
                {List::ExportButton, 790, 30, 40, 15, Becomes<CESFlatButton>("엑셀")},
                {List::ListGrid, 10, 51, 820, 312, Becomes<CGridworkMng>(SearchedList(ListForm()))},
                {List::Pages, 10, 372, 820, 18, Becomes<CGlidebarMng>().With(SliderSetControlFont, 10, "")},
                {4051, 10, 392, 820, 12, BoldNote("1. 통화시작시각 : 벨울림 시각(수신 호) 또는 전화걸기 시작한 시각(발신 호)")},
                {4052, 10, 406, 820, 12,
                 BoldNote(
                     "2. 종료시각 : 통화종료시각(수신, 발신) 또는 벨울림 종료시각(수신부재), 전화발신 중 종료한 시각(발신부재)")},
                {4053, 10, 420, 820, 12, BoldNote("3. 통화시간 = 통화종료시각 - 통화연결시각 (부재호는 통화시간이 0임)")},
                {4054, 10, 434, 820, 12,
                 BoldNote(
                     "4. 녹취듣기는 기본 웹 브라우저가 크롬브라우저, 엣지브라우저인 경우 사용가능합니다. ( * Tapewise 연동상품)",
                     red)},
            },
            {.top = 7}));
    return form;
}

}  // namespace callhistory
