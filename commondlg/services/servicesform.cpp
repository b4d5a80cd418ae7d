/*
 * Describes the window of the registrations: the choices of its search fields, the columns of its
 * grids and the place of each control. Columns defines the editable list, and SelectedColumns
 * derives from it a plain version for the clicked row. Each detail is made of two grids, one with
 * heads and one with a single row, which line up because both get their columns from the same
 * function. Form puts everything together once and hands out the same description from then on.
 */
#include "commondlg/services/servicesform.h"

#include "transactions/services.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/codes.h"
#include "uibase/lists/searchfields.h"

using namespace tr9205;

namespace services {

namespace {

// The second text of each pair is the code that the search sends as its kind of date; the first is
// what the user reads.
constexpr CodeName dateKinds[] = {{"전체", "0"},   {"등록일", "1"}, {"시작일", "2"},    {"종료일", "3"},
                                  {"정지일", "4"}, {"입금일", "5"}, {"세금계산서", "6"}};
constexpr CodeName invoiceStates[] = {{"전체", "0"}, {"발행", "1"}, {"미발행", "2"}};

// Puts a choice for everything in front of the names. Its code is left to the caller because it
// must not be one of the list's own: the services use "99", since 0 is itself a service, the one
// that ServiceRegistration::IsPrepaid tests for.
std::vector<CodeName> AllOr(const char* codeOfAll, CodeNames names) {
    std::vector<CodeName> all{{"전체", codeOfAll}};
    all.insert(all.end(), names.begin(), names.end());
    return all;
}

// Makes a function that a column calls for each row to show a name in place of the stored code. It
// captures by copy, because it is called long after this function has returned.
auto NameIn(Field field, CodeNames names) {
    return [field, names](const TrRow& row) { return GridValue(NameOf(names, row.Text(field))); };
}

GridValue CustomerName(const TrRow& row) {
    GridValue name(row.Text(registration::customer));
    // The whole name is also the tip, so a name that is too long for its column can still be read.
    name.tip = name.text;
    return name;
}

// The dialog addresses cells by number, through names such as StopDate and PaidDate, so the order
// here must agree with those numbers. Counted from 0, the tick is column 0 and the four that can
// be edited are 13 to 16. A column that is added or moved before them shifts them all.
std::vector<GridColumn> Columns() {
    using enum ColumnAlign;
    constexpr ColumnSort sorted = ColumnSort::Texts;
    // The rates add up to 100, from 2 for the tick to 7 for the invoice date; a column made wider
    // should take its share from another. The date cells accept 10 characters, just enough for
    // 2026-01-31 with its separators.
    return {{.rate = 2, .kind = ColumnKind::Check, .ticksAll = true},
            {.head = "등록일", .rate = 6, .field = registration::registered, .type = FieldDate, .sort = sorted},
            {.head = "고객명", .rate = 7, .align = Left, .value = CustomerName, .sort = sorted},
            {.head = "회선정보", .rate = 8, .field = registration::line, .type = FieldPhoneNumber},
            {.head = "서비스명", .rate = 9, .value = NameIn(registration::service, soldServices), .sort = sorted},
            {.head = "단가", .rate = 6, .align = Right, .field = registration::unitPrice, .type = FieldNumber},
            {.head = "수량", .rate = 4, .field = registration::quantity, .type = FieldNumber},
            {.head = "공급가", .rate = 6, .align = Right, .field = registration::supply, .type = FieldNumber},
            {.head = "합계", .rate = 6, .align = Right, .field = registration::withTax, .type = FieldNumber},
            {.head = "기간", .rate = 4, .field = registration::period, .type = FieldNumber},
            {.head = "구분", .rate = 4, .value = NameIn(registration::unit, periodUnits)},
            {.head = "시작일", .rate = 6, .field = registration::start, .type = FieldDate, .sort = sorted},
            {.head = "종료일", .rate = 6, .field = registration::end, .type = FieldDate, .sort = sorted},
            {.head = "정지일",
             .rate = 7,
             .kind = ColumnKind::Edit,
             .field = registration::stop,
             .type = FieldDate,
             .sort = sorted,
             .longest = 10},
            {.head = "입금", .rate = 5, .kind = ColumnKind::Combo, .value = NameIn(registration::payment, payments)},
            {.head = "입금일",
             .rate = 7,
             .kind = ColumnKind::Edit,
             .field = registration::paid,
             .type = FieldDate,
             .sort = sorted,
             .longest = 10},
            {.head = "세금계산서",
             .rate = 7,
             .kind = ColumnKind::Edit,
             .field = registration::invoiced,
             .type = FieldDate,
             .sort = sorted,
             .longest = 10}};
}

// Has the look of the list alone; Form passes it through SearchedList before it becomes a control.
GridForm RegisterForm() {
    return {.columns = Columns(),
            .rows = 12,
            .headLines = TopLine | BottomLine | BetweenColumns,
            .bodyLines = BottomLine,
            .frame = TopLine | BottomLine,
            .points = 8};
}

// The heads stand together above the rows.
FinishedControl Heads(std::vector<GridColumn> columns) {
    // With no rows the grid is nothing but its head. Three of them stand at 334, 347 and 360, each
    // 13 high, so they touch without a gap.
    return Becomes<CGridworkMng>(GridForm{.columns = std::move(columns), .rows = 0, .frame = NoLines, .points = 8});
}

// The counterpart of Heads: one row and no head of its own. It must get the same columns and the
// same width as its head, 704 here, or the values won't stand under their titles. The three rows
// follow at 376, 389 and 402, in the order of the heads.
FinishedControl OneRow(std::vector<GridColumn> columns) {
    return Becomes<CGridworkMng>(
        GridForm{.columns = std::move(columns), .rows = 1, .headRows = 0, .bodyLines = BottomLine, .frame = NoLines, .points = 8});
}

// The columns of the register, without its ticks, sorting and editing.
std::vector<GridColumn> SelectedColumns() {
    std::vector<GridColumn> columns = Columns();
    // The tick column goes first, so that front() below is the registration date.
    columns.erase(columns.begin());
    for (GridColumn& column : columns) {
        // Edit and combo cells become text too, so a registration can be changed in the register
        // alone and the copy below never holds values of its own.
        column.kind = ColumnKind::Text;
        column.sort = ColumnSort::None;
    }
    // The registration date takes over the 2 of the removed tick column and grows from 6 to 8,
    // which keeps the sum of the rates at 100.
    columns.front().rate += 2;
    return columns;
}

// The rates add up to 100 again: 13, 17, 10, 32, 14 and 14. The address gets the largest share and
// is aligned to the left.
std::vector<GridColumn> BusinessColumns() {
    namespace record = tr9202::record;
    return {{.head = "사업자등록번호", .rate = 13, .field = record::businessNumber, .type = FieldBusinessNumber},
            {.head = "회사명", .rate = 17, .field = record::name},
            {.head = "대표자명", .rate = 10, .field = record::representative},
            {.head = "사업장 주소지", .rate = 32, .align = ColumnAlign::Left, .field = record::address},
            {.head = "업종", .rate = 14, .field = record::type},
            {.head = "종목", .rate = 14, .field = record::item}};
}

// Reads the same record of tr9202 as BusinessColumns. One record is too wide for a single line, so
// the dialog gives it to both grids and each shows its own part; a field that is added to the
// record needs a column in one of the two.
std::vector<GridColumn> ContactColumns() {
    namespace record = tr9202::record;
    return {{.head = "담당자1", .rate = 9, .field = record::firstContact},
            {.head = "연락처1", .rate = 11, .field = record::firstPhone, .type = FieldPhoneNumber},
            {.head = "E-Mail1", .rate = 18, .field = record::firstEmail},
            {.head = "담당자2", .rate = 9, .field = record::secondContact},
            {.head = "연락처2", .rate = 11, .field = record::secondPhone, .type = FieldPhoneNumber},
            {.head = "E-Mail2", .rate = 18, .field = record::secondEmail},
            {.head = "영업점", .rate = 13, .field = record::branch},
            {.head = "영업자", .rate = 11, .field = record::salesPerson}};
}

}  // namespace

// The description is built on the first call and lives until the program ends, so callers may keep
// the reference. It is const and shared, and what differs between two open dialogs has to be kept
// in the dialogs.
const DialogForm& Form() {
    // An entry holds the id, left, top, width, height and what the control becomes. Ids with a
    // name are those the dialog's code works with; plain numbers mark the rest, such as captions,
    // boxes and heads. The right edge is at 731, reached by the search button (688 + 43), the
    // check button (591 + 140) and the group boxes (10 + 721), so a control that grows there has
    // to move left by as much.
    static const DialogForm form(
        "부가서비스 등록 내역", 741, 441,
        {
            {DateKind, 18, 10, 55, 15, ChoiceOf(dateKinds)},
            {period.from, 74, 10, 61, 15, Becomes<CESCalendar>("9999/99/99")},
            {4062, 136, 10, 8, 15, "-"},
            {period.to, 144, 10, 63, 15, Becomes<CESCalendar>("9999/99/99")},
            {period.dayBack, 212, 10, 11, 15, Becomes<CESFlatButton>("<")},
            {period.today, 224, 10, 26, 15, Becomes<CESFlatButton>("금일")},
            {period.dayOn, 251, 10, 11, 15, Becomes<CESFlatButton>(">")},
            {period.monthBack, 264, 10, 11, 15, Becomes<CESFlatButton>("<")},
            {period.thisMonth, 276, 10, 26, 15, Becomes<CESFlatButton>("금월")},
            {period.monthOn, 303, 10, 11, 15, Becomes<CESFlatButton>(">")},
            {4064, 488, 10, 32, 15, RightText("고객명")},
            {Customer, 522, 10, 57, 15, TextField().With(EditSetLimitText, 10).With(EditSetInitailText, "고객명")},
            {4171, 583, 10, 37, 15, RightText("회선정보")},
            {Line, 622, 10, 57, 15, TextField().With(EditSetLimitText, 11).With(EditSetInitailText, "회선번호")},
            {SearchButton, 688, 10, 43, 15, Becomes<CESFlatButton>("검색")},
            {4065, 18, 27, 30, 15, "서비스"},
            {ServiceKind, 50, 27, 70, 15, ChoiceOf(AllOr("99", soldServices))},
            {4068, 126, 27, 22, 15, "입금"},
            {Payment, 150, 27, 44, 15, ChoiceOf(AllOr("0", payments))},
            {4070, 200, 27, 44, 15, "세금계산서"},
            {Invoiced, 246, 27, 50, 15, ChoiceOf(invoiceStates)},
            {RenewButton, 542, 27, 43, 15, Becomes<CESFlatButton>("익월처리")},
            {ForAllButton, 591, 27, 140, 15, Button(CheckButton, "일괄적용(입금일, 세금계산서)")},
            {Totals, 18, 45, 400, 15, TextLabel("총 : 0건   공급가 : 0원   합계(VAT포함) : 0원")},
            {4147, 629, 45, 56, 15, Becomes<CESFlatButton>("엑셀 저장").With(ButtonEnableWindow, 0)},
            {EditButton, 688, 45, 43, 15, Becomes<CESFlatButton>("수정")},
            {4178, 10, 63, 721, 249, GroupBox("부가서비스 등록 내역")},
            {Registrations, 18, 78, 704, 227, Becomes<CGridworkMng>(SearchedList(RegisterForm()))},
            {4090, 10, 316, 721, 115, GroupBox("선택한 정보")},
            {4182, 18, 334, 704, 13, Heads(SelectedColumns())},
            {4188, 18, 347, 704, 13, Heads(BusinessColumns())},
            {4189, 18, 360, 704, 13, Heads(ContactColumns())},
            {SelectedService, 18, 376, 704, 13, OneRow(SelectedColumns())},
            {Business, 18, 389, 704, 13, OneRow(BusinessColumns())},
            {Contacts, 18, 402, 704, 13, OneRow(ContactColumns())},
        });
    return form;
}

}  // namespace services
