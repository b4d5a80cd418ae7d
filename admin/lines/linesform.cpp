#include "admin/lines/linesform.h"

#include "transactions/lines.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"

using namespace tr9004::line;

namespace companylines {

const std::vector<Column>& Columns() {
    using enum ColumnKind;
    static const std::vector<Column> columns{
        {"", 3, Check, {}},
        {"No", 3, Text, {}},
        {"M", 3, Check, isMain},
        {"사용자명", 10, Edit, name, 20},
        {"아이디", 10, Edit, userId, 40},
        {"사용여부", 7, Combo, use, 0, lineUses},
        {"비밀번호\n(일괄적용)", 10, Password, password, 20, {}, true},
        {"내선번호", 6, Edit, extension, 20},
        {"회선번호", 11, Edit, number, 20},
        {"S", 3, Check, isSales},
        {"통계조회", 7, Check, seesStatistics},
        {"상품구분\n(일괄적용)", 9, Combo, product, 0, lineProducts, true},
        {"녹취설정\n(일괄적용)", 8, Combo, recordType, 0, recordKinds, true},
        {"Tapewise연동\n(일괄적용)", 10, Combo, recordLink, 0, recordLinks, true},
        {"On", 3, Text, isOnline},
        {"최종접속일", 13, Text, lastDate},
        {"미르담\n(일괄적용)", 10, Combo, lamps, 0, lineQuotas, true},
        {"미르담 지정수", 10, Text, lampCount},
        {"미르담 관리자", 10, Check, managesLamps},
        {"단축다이얼", 10, Combo, dialKeys, 0, lineQuotas},
        {"단축다이얼 지정수", 15, Text, dialKeyCount},
        {"DCS IP\n(일괄적용)", 13, Edit, exchangeAddress, 20, {}, true},
        {"Tapewise\n녹취내선번호", 10, Edit, recordExtension, 20},
        {"녹취서버IP\n(일괄적용)", 13, Edit, recordServer, 15, {}, true},
        {"녹취Disp명", 10, Edit, recordName, 20},
        {"통계수집안함", 10, Check, noStatistics},
        {"통계용숨김", 10, Check, isHiddenInStatistics},
        {"비밀번호변경일", 15, Text, passwordDate},
    };
    return columns;
}

namespace {

GridValue LastSeen(const TrRow& line) {
    const CString date = line.Text(lastDate), time = line.Text(lastTime);
    if (date.IsEmpty() || time.IsEmpty()) return "";
    return FormattedField(date, FieldDate).Mid(2) + " " + FormattedField(time, FieldTime);
}

GridColumn Shown(const Column& column) {
    GridColumn shown{.head = column.head, .rate = column.rate, .kind = column.kind, .longest = column.longest};
    const Field field = column.field;
    if (column.kind == ColumnKind::Check && field.width > 0)
        shown.value = [field](const TrRow& line) { return GridValue::Check(line.Text(field) == "1"); };
    else if (column.kind == ColumnKind::Combo)
        shown.value = [field, codes = column.codes](const TrRow& line) { return GridValue(NameOf(codes, line.Text(field))); };
    else if (field.offset == isOnline.offset)
        shown.value = [](const TrRow& line) { return GridValue(line.Text(isOnline) == "1" ? "O" : ""); };
    else if (field.offset == lastDate.offset)
        shown.value = LastSeen;
    else
        shown.field = field;
    if (field.offset == number.offset) shown.type = FieldPhoneNumber;
    if (field.width > 0 && (field.offset == name.offset || field.offset == userId.offset)) shown.sort = ColumnSort::Texts;
    return shown;
}

GridForm LinesForm() {
    GridForm form{.columns = {}, .rows = 7, .bodyLines = BottomLine, .headBack = RGB(0xE5, 0xF3, 0xF7)};
    for (const Column& column : Columns()) form.columns.push_back(Shown(column));
    form.columns.front().ticksAll = true;
    return form;
}

FinishedControl CountField() {
    return TextField().With(EditSetNumberUnit, 3, 0).With(EditSetNumber, "1");
}

}  // namespace

const DialogForm& Form() {
    static const DialogForm form(
        "", 633, 286,
        {
            {StatisticsTitle, 7, 20, 130, 17, TextLabel("통계회선 추가 (사용자명, LINE)")},
            {StatisticsCount, 139, 20, 30, 17, CountField()},
            {StatisticsUnit, 171, 20, 13, 17, TextLabel("개")},
            {AddStatisticsButton, 186, 20, 41, 17, Becomes<CESFlatButton>("추가")},
            {ForAllTicked, 437, 3, 185, 15, Button(CheckButton, "일괄적용 (*회선정보의 일괄적용 표시 항목만 적용)")},
            {Count, 438, 20, 30, 17, CountField()},
            {4090, 470, 20, 13, 17, TextLabel("개")},
            {AddButton, 485, 20, 41, 17, Becomes<CESFlatButton>("추가")},
            {SaveButton, 529, 20, 41, 17, Becomes<CESFlatButton>("저장")},
            {DeleteButton, 573, 20, 41, 17, Becomes<CESFlatButton>("삭제")},
            {Lines, 7, 91, 610, 183, Becomes<CGridworkMng>(LinesForm())},
            {4070, 1, 79, 621, 197, GroupBox("회선정보")},
        },
        PageStyle);
    return form;
}

}  // namespace companylines
