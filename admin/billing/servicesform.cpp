/*
 * Lays out the window for add-on services and ties its controls to the records of the server. The
 * field tables say which control shows which part of a record and where its value goes in a
 * request. Form places the same control numbers on the window, so a number has to be changed in
 * both. The tables and the form are built at their first use and then shared, and callers get
 * references to them.
 */
#include "admin/billing/servicesform.h"

#include "transactions/services.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/codes.h"

namespace boughtservices {

namespace sold = tr9204::registration;

// These fields are labels and are only shown, so they name no place in a request. Each number here
// is that of an empty TextLabel in Form, which gets its text when the registration arrives.
const std::vector<RecordField>& BusinessFields() {
    using enum RecordField::Kind;
    using namespace tr9202::record;
    static const std::vector<RecordField> fields{
        {4162, Label, kind},       {4163, BusinessNumberLabel, businessNumber},
        {4164, Label, name},       {4167, Label, representative},
        {4165, DayLabel, opened},  {4168, Label, corporateNumber},
        {4169, Label, address},    {4170, Label, addressRest},
        {4171, Label, headOffice}, {4172, Label, headOfficeRest},
        {4173, Label, type},       {4174, Label, item},
        {4166, DayLabel, issued},
    };
    return fields;
}

// The third value is the field of the record that is read, the fourth the field of the request
// that is written. Supply and Total have no fourth: they are shown and worked out in the window,
// but not sent. A field added here needs a control in Form too.
const std::vector<RecordField>& Fields() {
    using enum RecordField::Kind;
    static const std::vector<RecordField> fields{
        {Registered, Day, sold::registered, tr9203::registered},
        {Line, Code, sold::line, tr9203::line},
        {SoldService, Code, sold::service, tr9203::service},
        {Price, Amount, sold::unitPrice, tr9203::unitPrice},
        {Quantity, Amount, sold::quantity, tr9203::quantity},
        {Supply, Amount, sold::supply},
        {Total, Amount, sold::withTax},
        {Length, Amount, sold::period, tr9203::period},
        {Unit, Code, sold::unit, tr9203::unit},
        {Start, Day, sold::start, tr9203::start},
        {End, Day, sold::end, tr9203::end},
        {Stop, Day, sold::stop, tr9203::stop},
        {Payment, Code, sold::payment, tr9203::payment},
        {Paid, Day, sold::paid, tr9203::paid},
        {Invoiced, Day, sold::invoiced, tr9203::invoiced},
    };
    return fields;
}

namespace {

// The user can choose between these two; the grid takes its names from the longer-lived payments
// table instead. The codes are the ones that the form sets by itself when the unit is chosen, so
// both have to stay in this list.
constexpr CodeName paymentChoices[] = {{"현금", "1"}, {"CMS입금", "2"}};

FinishedControl Number(int digits) {
    return TextField().With(EditSetNumberUnit, digits, 0);
}

GridForm ServicesForm() {
    using enum ColumnAlign;
    // The returned function is kept by the grid and called for its rows later, so it holds copies
    // of the field and of the names, not references to the parameters.
    const auto nameIn = [](Field field, CodeNames names) {
        return [field, names](const TrRow& row) { return GridValue(NameOf(names, row.Text(field))); };
    };
    // The order of the columns counts elsewhere. Column 0 must stay the check box, as
    // CESAdminService disables it for prepaid records and ignores clicks on it. Columns 2, 6 and 7
    // get their upper heads by number, so a column put in before them shifts those heads. The
    // rates add up to 100; a wider column takes its share from the others.
    return {.columns = {{.rate = 2, .kind = ColumnKind::Check},
                        {.head = "등록일", .rate = 8, .field = sold::registered, .type = FieldDate},
                        {.head = "문자충전방식", .rate = 9, .field = sold::line},
                        {.head = "서비스명", .rate = 9, .align = Left, .value = nameIn(sold::service, soldServices)},
                        {.head = "단 가", .rate = 7, .align = Right, .field = sold::unitPrice, .type = FieldNumber},
                        {.head = "수 량", .rate = 4, .align = Right, .field = sold::quantity, .type = FieldNumber},
                        {.head = "충전금액", .rate = 7, .align = Right, .field = sold::supply, .type = FieldNumber},
                        {.head = "충전총액", .rate = 9, .align = Right, .field = sold::withTax, .type = FieldNumber},
                        {.head = "기간", .rate = 3, .field = sold::period, .type = FieldNumber},
                        {.head = "구분", .rate = 3, .value = nameIn(sold::unit, periodUnits)},
                        {.head = "시작일", .rate = 7, .field = sold::start, .type = FieldDate},
                        {.head = "종료일", .rate = 7, .field = sold::end, .type = FieldDate},
                        {.head = "정지일", .rate = 7, .field = sold::stop, .type = FieldDate},
                        {.head = "입금", .rate = 4, .value = nameIn(sold::payment, payments)},
                        {.head = "입금일", .rate = 7, .field = sold::paid, .type = FieldDate},
                        {.head = "세금계산서", .rate = 7, .field = sold::invoiced, .type = FieldDate}},
            .rows = 8,
            .headRows = 2,
            .bodyLines = BottomLine,
            .headBack = RGB(0xF7, 0xF6, 0xF6),
            .emptyText = "등록된 부가서비스가 없습니다."};
}

}  // namespace

const DialogForm& Form() {
    // The lambda runs once. It's needed because the window's height is known only after all the
    // rows have been placed.
    static const DialogForm form = [] {
        // The row moves on while the list below is built. Entries in braces are evaluated from
        // first to last, so each "row +=" also moves everything after it, and the order of the
        // entries can't be changed freely. The first box begins at 10 and its lines at 24, 38, 52,
        // 66 and 80; 23 further, at 103, the second box begins, 4 below the end of the first,
        // which is 89 high.
        FormRow row(10, 17);
        // The choice of services leaves out the first entry of soldServices, but the grid names
        // its rows from the whole table, so a record with that entry still gets its name. Supply
        // and Total are read-only, because ShowAmounts works them out from price and quantity.
        std::vector<FormControl> controls{
            {4158, 10, row, 710, 89, GroupBox("사업자 등록 정보")},
            {4117, 18, row += 14, 62, 13, "사업자 구분 :"},
            {4162, 82, row, 150, 13, TextLabel()},
            {4119, 238, row, 66, 13, "사업자등록번호 :"},
            {4163, 306, row, 170, 13, TextLabel()},
            {4121, 482, row, 60, 13, "회 사 명 :"},
            {4164, 544, row, 168, 13, TextLabel()},
            {4123, 18, row += 14, 62, 13, "대표자명 :"},
            {4167, 82, row, 150, 13, TextLabel()},
            {4125, 238, row, 66, 13, "개업년월일 :"},
            {4165, 306, row, 170, 13, TextLabel()},
            {4127, 482, row, 60, 13, "법인 등록번호 :"},
            {4168, 544, row, 168, 13, TextLabel()},
            {4129, 18, row += 14, 62, 13, "사업장소재지 :"},
            {4169, 82, row, 394, 13, TextLabel()},
            {4170, 482, row, 230, 13, TextLabel()},
            {4132, 18, row += 14, 62, 13, "본점 소재지 :"},
            {4171, 82, row, 394, 13, TextLabel()},
            {4172, 482, row, 230, 13, TextLabel()},
            {4135, 18, row += 14, 62, 13, "사업의 종류 :"},
            {4139, 82, row, 24, 13, "(업태)"},
            {4173, 108, row, 124, 13, TextLabel()},
            {4137, 238, row, 24, 13, "(종목)"},
            {4174, 264, row, 212, 13, TextLabel()},
            {4142, 482, row, 60, 13, "발행일 :"},
            {4166, 544, row, 168, 13, TextLabel()},
            {4061, 10, row += 23, 710, 88, GroupBox("부가서비스 등록 정보")},
            {4176, 18, row += 14, 58, 15, "서비스등록일"},
            {Registered, 78, row, 76, 15, DateField()},
            {4178, 160, row, 66, 15, "서비스 회선 선택"},
            {Line, 228, row, 76, 15, Combo()},
            {4180, 310, row, 50, 15, "서비스상품"},
            {SoldService, 362, row, 76, 15, ChoiceOf(soldServices.subspan(1)).With(ComboSetViewRowCount, 12)},
            {4182, 444, row, 50, 15, "단가"},
            {Price, 496, row, 76, 15, Number(10)},
            {4185, 578, row, 66, 15, "수량"},
            {Quantity, 646, row, 66, 15, Number(10)},
            {4187, 18, ++row, 58, 15, "공급가"},
            {Supply, 78, row, 76, 15, Number(10).With(EditSetReadOnly, 1)},
            {4189, 160, row, 66, 15, "합계(vat포함)"},
            {Total, 228, row, 76, 15, Number(10).With(EditSetReadOnly, 1)},
            {4191, 310, row, 50, 15, "기간"},
            {Length, 362, row, 76, 15, Number(4)},
            {4193, 444, row, 50, 15, "기간구분"},
            {Unit, 496, row, 76, 15, ChoiceOf(periodUnits)},
            {4201, 578, row, 66, 15, "입금구분"},
            {Payment, 646, row, 66, 15, ChoiceOf(paymentChoices)},
            {4198, 18, ++row, 58, 15, "과금시작일"},
            {Start, 78, row, 76, 15, DateField()},
            {4199, 160, row, 66, 15, "과금종료일"},
            {End, 228, row, 76, 15, DateField()},
            {4200, 310, row, 50, 15, "사용정지일"},
            {Stop, 362, row, 76, 15, DateField()},
            {4203, 444, row, 50, 15, "입금일"},
            {Paid, 496, row, 76, 15, DateField()},
            {4205, 578, row, 66, 15, TextLabel("세금계산서발행일").With(LabelSetFontBold, 1)},
            {Invoiced, 646, row, 66, 15, DateField()},
            {NewButton, 583, row += 19, 41, 15, Becomes<CESFlatButton>("신규")},
            {SaveButton, 627, row, 41, 15, Becomes<CESFlatButton>("저장")},
            {RenewButton, 671, row, 41, 15, Becomes<CESFlatButton>("익월처리")},
            {4062, 10, row += 25, 710, 215, GroupBox("부가서비스 등록 내역")},
            {Services, 18, row += 14, 694, 176, Becomes<CGridworkMng>(ServicesForm())},
            {DeleteButton, 18, row += 180, 41, 15, Becomes<CESFlatButton>("삭제")},
        };
        // The delete button is the last row, 14 + 180 = 194 below the top of its box. The box is
        // 215 high and so ends 21 below that row; with 31 there is a margin of 10 under it. A
        // control added further down needs a new sum here.
        return DialogForm("고객별 부가서비스 등록 및 내역", 730, row + 31, std::move(controls));
    }();
    return form;
}

}  // namespace boughtservices
