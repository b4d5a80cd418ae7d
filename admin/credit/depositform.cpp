/*
 * Lays out the window for payments in advance and turns the raw fields of a payment into the texts
 * of its grid. PaymentsForm() names a function for each column that needs more than a plain field,
 * the grid calls it with the payment's row, and Form() sets the finished grid among the other
 * controls. The list of deals serves twice, for the choice above the grid and for the names inside
 * it.
 */
#include "admin/credit/depositform.h"

#include "admin/credit/credit.h"
#include "transactions/credit.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/MaskedField.h"
#include "uibase/lists/codes.h"

using namespace tr9006;

namespace deposit {

namespace {

// The codes "2" and "4" must stay equal to monthlyDeal and branchDeal, which decide whether a
// month is needed and whether tax is taken off.
constexpr CodeName deals[] = {{"정률", "1"}, {"정액", "2"}, {"협의", "3"}, {"영업", "4"}, {"자동", "5"}};

GridValue PaidAt(const TrRow& row) {
    return FormattedField(row.Text(payment::date), FieldDate) + " " + FormattedField(row.Text(payment::time), FieldTime);
}

GridValue DealName(const TrRow& row) {
    const CString code = row.Text(payment::deal), name = NameOf(deals, code);
    // A code that isn't in the list is shown as it is, so the cell doesn't look as if the payment
    // had no deal: "1" becomes 정률, while an unknown "9" stays "9".
    return name.IsEmpty() ? code : name;
}

GridValue UsedIn(const TrRow& row) {
    const CString month = row.Text(payment::month);
    // 201611 becomes 2016.11. An empty month is returned as it is, since it would otherwise appear
    // as a lone dot.
    return month.IsEmpty() ? month : month.Left(4) + "." + month.Mid(4);
}

GridForm PaymentsForm() {
    constexpr ColumnAlign right = ColumnAlign::Right;
    // The rates add up to 100, so a column can only grow at the cost of another. Amounts and
    // prices go through HundredthsIn because the record holds hundredths; a plain number field
    // would show them a hundred times too large.
    return {.columns = {{.head = "충전일자", .rate = 17, .value = PaidAt},
                        {.head = "충전금액", .rate = 11, .align = right, .value = HundredthsIn(payment::amount)},
                        {.head = "사용금액", .rate = 11, .align = right, .value = HundredthsIn(payment::used)},
                        {.head = "잔여금액", .rate = 11, .align = right, .value = HundredthsIn(payment::left)},
                        {.head = "유형", .rate = 6, .value = DealName},
                        {.head = "SMS", .rate = 7, .align = right, .value = HundredthsIn(payment::shortPrice)},
                        {.head = "LMS", .rate = 7, .align = right, .value = HundredthsIn(payment::longPrice)},
                        {.head = "MMS", .rate = 8, .align = right, .value = HundredthsIn(payment::picturePrice)},
                        {.head = "사용년월", .rate = 11, .value = UsedIn},
                        {.head = "등록자", .rate = 11, .field = payment::registeredBy}},
            .rows = 13,
            .bodyLines = BottomLine,
            .headBack = RGB(0xF7, 0xF6, 0xF6),
            .emptyText = "충전 내역이 없습니다."};
}

FinishedControl Price() {
    // Two decimals, as many as the hundredths in which prices are sent can hold, and as many as
    // ShowSplit() writes.
    return TextField().With(EditSetNumberUnit, 4, 2);
}

// A label and not an edit field: credit and tax follow from the amount and the deal, so the user
// can't type them.
FinishedControl Shown() {
    return RightText("").With(LabelSetBorderStyle, LineLabelBorder);
}

}  // namespace

const DialogForm& Form() {
    // Paid takes whole won of at most 8 digits, which keeps the total within an int where it is
    // read. Month takes 6 digits, as in 201611. DeleteButton starts disabled and is enabled only
    // by a click on a payment of which nothing has been used.
    static const DialogForm form("충전등록", 560, 340,
                                 {
                                     {4061, 10, 10, 40, 15, "충전회사"},
                                     {CompanyName, 52, 10, 230, 15, TextLabel().With(LabelSetBorderStyle, LineLabelBorder)},
                                     {4062, 10, 27, 40, 15, "충전총액"},
                                     {Paid, 52, 27, 80, 15, TextField().With(EditSetNumberUnit, 8, 0)},
                                     {Deal, 135, 27, 50, 15, ChoiceOf(deals)},
                                     {4066, 190, 27, 40, 15, RightText("충전금액")},
                                     {Credit, 232, 27, 80, 15, Shown()},
                                     {4068, 317, 27, 30, 15, RightText("부가세")},
                                     {Tax, 349, 27, 70, 15, Shown()},
                                     {4077, 10, 44, 40, 15, RightText("SMS")},
                                     {ShortPrice, 52, 44, 80, 15, Price()},
                                     {4080, 135, 44, 50, 15, RightText("LMS")},
                                     {LongPrice, 187, 44, 80, 15, Price()},
                                     {4082, 270, 44, 42, 15, RightText("MMS")},
                                     {PicturePrice, 314, 44, 80, 15, Price()},
                                     {4085, 399, 44, 34, 15, RightText("사용년월")},
                                     {Month, 435, 44, 50, 15, TextField().With(EditSetLimitText, 6).With(TakeOnlyDigits)},
                                     {ChargeButton, 509, 44, 41, 15, Becomes<CESFlatButton>("충전")},
                                     {Payments, 10, 65, 540, 246, Becomes<CGridworkMng>(PaymentsForm())},
                                     {DeleteButton, 10, 315, 41, 15, Becomes<CESFlatButton>("삭제").With(ButtonEnableWindow, 0)},
                                     {EndButton, 509, 315, 41, 15, Becomes<CESFlatButton>("닫기")},
                                 });
    return form;
}

}  // namespace deposit
