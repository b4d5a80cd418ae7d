/*
 * Checks the two steps that turn a sheet into customers, without opening a dialog or asking a
 * server. CustomerSheet::Read finds the sheet and its columns and tidies the texts, and
 * AddCustomers then writes as many customers into a request as it has room for. The expected
 * values show where texts are trimmed, completed, escaped or cut.
 */
#include "commondlg/import/CESLoadExcelDlg.h"
#include "commondlg/import/customerrecords.h"
#include "documents/sheetfile.h"
#include "transactions/customers.h"

#include <gmock/gmock.h>

using testing::ElementsAre;

namespace {

using C = ImportedCustomer;

// Empty texts make no cell, and a row of empty texts makes no row, so the reader meets gaps and
// not blank strings.
Sheet SheetOf(const char* name, const std::vector<std::vector<CString>>& rows) {
    Sheet sheet{name, {}};
    for (std::size_t row = 0; row < rows.size(); ++row)
        for (std::size_t column = 0; column < rows[row].size(); ++column)
            if (!rows[row][column].IsEmpty()) sheet.rows[row][column] = rows[row][column];
    return sheet;
}

// Gives the fields as they stand in the request, after escaping and cutting. The count is checked
// with EXPECT because ASSERT can't be used in a function that returns a value.
std::vector<CString> TextsOf(const C& customer) {
    TrRequest request(2017, tr2017::length, nullptr);
    EXPECT_EQ(AddCustomers(request, std::span(&customer, 1)), 1u);
    return request.Row().Texts(tr2017::length);
}

TEST(CustomerSheet, ReadsNamedColumnsOrTheirUsualPlaces) {
    const std::vector<CString> named{"인물메모", "이름",   "그룹명", "이동전화", "회사전화", "팩스",
                                     "회사명",   "부서명", "직책",   "우편번호", "주소",     "이메일"};
    const Sheet other = SheetOf("표지", {{"무엇"}, {"김"}});
    const Sheet byName =
        SheetOf("Sheet1", {named,
                           {"메모, 둘", " 김'하늘 ", "단골", "(010) 1234-5678", "", "", "", "", "", "110-121", "종로, 1", ""},
                           {"", "", "", "", "", "", "", "", "", "", "", ""},
                           {"메모만", "", "", "", "", "", "", "", "", "", "", ""},
                           {"", "", "", "", "0212345678", "", "", "", "", "", "", ""}});
    // The cover sheet has no known heads and is passed over. Of the rows below the heads, the
    // empty one is ignored, the one with only a memo is counted in left, and the one with only a
    // phone number is kept. That gives two customers and one left out.
    const CustomerSheet read = CustomerSheet::Read({other, byName});
    ASSERT_EQ(read.customers.size(), 2u);
    EXPECT_EQ(read.left, 1);
    EXPECT_THAT(read.customers[0].texts,
                ElementsAre("김'하늘", "단골", "010-1234-5678", "", "", "", "110121", "종로, 1", "", "", "", "메모, 둘"));
    EXPECT_EQ(read.customers[1].texts[C::Phone], "02-1234-5678");

    // Other heads are known too, such as FAX, in any order and number. The column 비고 matches no
    // field, so its "?" must turn up nowhere.
    const Sheet asShown = SheetOf(
        "고객", {{"이름", "회사전화", "FAX", "주소", "비고", "메모"}, {"김하늘", "02-123-4567", "023334444", "종로", "?", "단골"}});
    const CustomerSheet byShownHeads = CustomerSheet::Read({asShown, {"Sheet1", {}}});
    ASSERT_EQ(byShownHeads.customers.size(), 1u);
    EXPECT_THAT(byShownHeads.customers[0].texts,
                ElementsAre("김하늘", "", "", "02-123-4567", "02-333-4444", "", "", "종로", "", "", "", "단골"));

    // No head is known here, so the columns are taken by their place and the first row is still
    // not read as a customer. Cells kept as numbers have lost their leading zero: 1099998888
    // becomes 010-9999-8888 and 4524 becomes 04524.
    const CustomerSheet byPlace = CustomerSheet::Read(
        {SheetOf("고객", {{"Name"}, {"Lee", "VIP", "1099998888", "25551236", "?", "023334444", "Co", "", "", "", "4524"}})});
    ASSERT_EQ(byPlace.customers.size(), 1u);
    EXPECT_EQ(byPlace.customers[0].texts[C::Company], "Co");
    EXPECT_EQ(byPlace.customers[0].texts[C::Mobile], "010-9999-8888") << "kept as a number";
    EXPECT_EQ(byPlace.customers[0].texts[C::Phone], "02-555-1236");
    EXPECT_EQ(byPlace.customers[0].texts[C::Postcode], "04524");
    EXPECT_EQ(byPlace.customers[0].texts[C::Fax], "02-333-4444");
    EXPECT_TRUE(CustomerSheet::Read({}).customers.empty());
}

TEST(CustomerRecords, EndAfterWholeCharactersWithTheirBackslash) {
    C customer;
    customer.texts[C::Name] = CString('a', 79) + "'b";      // 80 bytes: no room for both bytes of the quote
    customer.texts[C::Address] = CString('a', 199) + "가";  // 200
    // 37 letters and 똠 make 39 bytes, and 방 would make 41. It is dropped whole, since half a
    // character must not be sent. Characters have to be stepped over as a whole, or the second
    // byte of 똠 would be read as a letter.
    customer.texts[C::Group] = CString('a', 37) + "똠방";   // its second byte is a plain letter
    customer.texts[C::Company] = "A, \\ 'B'";
    customer.texts[C::Mobile] = "010-1234-5678";
    const std::vector<CString> texts = TextsOf(customer);
    ASSERT_EQ(texts.size(), static_cast<std::size_t>(tr2017::texts));
    // The request has its own order of fields: the group, second in ImportedCustomer, is at 7
    // here.
    EXPECT_EQ(texts[0], CString('a', 79));
    EXPECT_EQ(texts[1], "01012345678");
    EXPECT_EQ(texts[7], CString('a', 37) + "똠");
    EXPECT_EQ(texts[9], CString('a', 199));
    EXPECT_EQ(texts[10], "A, \\\\ \\'B\\'");
}

TEST(CustomerRecords, FillRequestsWithWholeCustomers) {
    std::vector<C> customers(7);
    for (C& customer : customers) customer.texts[C::Memo] = CString('m', 1200);
    std::size_t sent = 0;
    for (int requests = 0; sent < customers.size(); ++requests) {
        // Seven customers must fit into four requests. The limit also ends the loop if
        // AddCustomers should take none, when sent would never grow.
        ASSERT_LT(requests, 4);
        TrRequest request(2017, tr2017::length, nullptr);
        // Takes customers from the front of the span, and the next request starts where this one
        // ended.
        const std::size_t added = AddCustomers(request, std::span(customers).subspan(sent));
        EXPECT_EQ(request.Row().Number(tr2017::count), static_cast<int>(added));
        EXPECT_LE(request.Length(), tr2017::longest);
        sent += added;
    }
}

}  // namespace
