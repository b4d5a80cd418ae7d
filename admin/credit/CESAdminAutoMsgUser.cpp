/*
 * Searches for companies by name, id and least rate of use, and lists what the server finds.
 * Search() empties the grid and sends request 9019; the message table brings the reply to
 * OnCompanies(), which appends its rows and asks for the next block until there is none. Both go
 * through m_question, which decides whether a reply belongs to the search, so a reply it turns
 * down never reaches the grid.
 */
#include "admin/credit/CESAdminAutoMsgUser.h"

#include "admin/credit/credit.h"
#include "transactions/credit.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"

using namespace tr9019;

namespace {

enum Item { Name = 4076, CompanyId = 4077, LeastRate = 4078, WithoutUsedUp = 4065, SearchButton = 4066, Companies = 4074 };

// The name column is written company::name because the search field tr9019::name is visible here
// as well, and the plain name would be ambiguous.
GridForm CompaniesForm() {
    using enum ColumnAlign;
    using namespace tr9019::company;
    // The rates add up to 100, so a wider column has to take its share from another. The first
    // column has neither field nor value, since OnCompanies() writes the running number into it.
    return {.columns = {{.head = "No.", .rate = 3},
                        {.head = "회사ID", .rate = 8, .field = id},
                        {.head = "회사명", .rate = 18, .align = Left, .field = company::name},
                        {.head = "사용률", .rate = 5, .align = Right, .field = rate},
                        {.head = "충전금액", .rate = 8, .align = Right, .field = paid, .type = FieldNumber},
                        {.head = "사용금액", .rate = 8, .align = Right, .field = used, .type = FieldNumber},
                        {.head = "취소금액", .rate = 8, .align = Right, .field = cancelled, .type = FieldNumber},
                        {.head = "잔여금액", .rate = 8, .align = Right, .field = company::left, .type = FieldNumber},
                        {.head = "SMS", .rate = 5, .value = HundredthsIn(shortPrice)},
                        {.head = "LMS", .rate = 5, .value = HundredthsIn(longPrice)},
                        {.head = "MMS", .rate = 5, .value = HundredthsIn(picturePrice)},
                        {.head = "등록일", .rate = 10, .field = registered, .type = FieldDate},
                        {.head = "등록자", .rate = 9, .field = registeredBy}},
            .rows = 15,
            .bodyLines = BottomLine,
            .headBack = RGB(0xE5, 0xF3, 0xF7),
            .firstText = "검색을 누르면 회사가 나타납니다.",
            .emptyText = "찾는 회사가 없습니다."};
}

const DialogForm& Form() {
    // The window opens with a rate of 70 and the tick set, so a search without further input
    // already leaves out companies below that rate and those that have used up everything.
    static const DialogForm form(
        "자동문자 사용 고객 리스트", 720, 340,
        {
            {4061, 10, 10, 34, 15, "회사명 :"},
            {Name, 46, 10, 120, 15, TextField().With(EditSetLimitText, 15)},
            {4062, 176, 10, 34, 15, "회사ID :"},
            {CompanyId, 212, 10, 70, 15, TextField().With(EditSetNumberUnit, 10, 0)},
            {4063, 292, 10, 34, 15, "사용률 :"},
            {LeastRate, 328, 10, 30, 15, TextField().With(EditSetNumberUnit, 3, 0).With(EditSetNumber, "70")},
            {4064, 361, 10, 60, 15, "% 이상만 조회"},
            {WithoutUsedUp, 431, 10, 110, 15, Button(CheckButton, "100% 사용률 고객 제외").With(ButtonSetCurrentState, 1)},
            {SearchButton, 669, 10, 41, 15, Becomes<CESFlatButton>("검  색")},
            {Companies, 10, 30, 700, 300, Becomes<CGridworkMng>(CompaniesForm())},
        });
    return form;
}

}  // namespace

const MessageTable& CESAdminAutoMsgUser::Messages() const {
    using C = CESAdminAutoMsgUser;
    // Enter is bound without an item number, so it isn't tied to one edit field, while the click
    // counts only for SearchButton.
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9019, &C::OnCompanies)
                                          .On(WM_EDIT_ENTER, &C::Search)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search);
    return table;
}

CESAdminAutoMsgUser::CESAdminAutoMsgUser() : AdminDialog(Form()) {}

void CESAdminAutoMsgUser::Search() {
    const auto number = [this](int item) {
        // A number that isn't above zero is sent as an empty text and not as "0"; a typed 70 is
        // sent as "70".
        const double typed = EditGetNumber(GetDlgItem(item));
        return typed > 0 ? CString::Formatted("%.0f", typed) : CString();
    };
    // OnCompanies() only appends, so the rows of the former search must go before the new request
    // is sent.
    GridworkDeleteAllItem(GetDlgItem(Companies));
    TrRequest request(9019, length, m_hWnd);
    request.Text(name, TypedText(Name)).Text(companyId, number(CompanyId));
    request.Text(leastRate, number(LeastRate));
    request.Text(withoutUsedUp, ButtonGetCurrentState(GetDlgItem(WithoutUsedUp)) ? "1" : "0");
    m_question.Ask(request);
}

void CESAdminAutoMsgUser::OnCompanies(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    CGridworkMng& list = Control<CGridworkMng>(Companies);
    for (const TrRow& company : reply.Rows(companies)) {
        const int row = list.AddRow(company);
        // Rows count from 0 and the shown numbers from 1. The grid isn't emptied between blocks,
        // so the numbers run on: if the first block fills rows 0 to 19, the next one begins with
        // 21.
        GridworkSetBodyText(list, row, 0, CString::Formatted("%d", row + 1), -1, 0);
    }
    // The redraw waits for the last block, so a long result is gathered first.
    if (reply.HasMore(next))
        m_question.AskForMore(next, reply);
    else
        list.Redraw();
}
