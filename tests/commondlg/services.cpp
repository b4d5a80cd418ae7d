/*
 * Checks how registered services are continued, changed and renewed, first on single registrations
 * built in memory, then through the dialog. The dialog tests tick rows of the list, click a button
 * and read the outcome from the company file, not from the window. Saving and renewing finish some
 * time after the click, so results are awaited with Until before further fields are compared. A
 * BoxReader has to exist before a click that brings up a box.
 */
#include "commondlg/services/CESAddedServiceDlg.h"
#include "commondlg/services/servicesform.h"
#include "outside/operator/Company.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/windows.h"
#include "uibase/dialog/opendialogs.h"

#include <gtest/gtest.h>

using namespace services;
namespace registration = tr9205::registration;

namespace {

// The new period starts on the day after the old end, and its length comes from period and unit:
// 0003 with unit 1 turns 20240101 to 20240331 into 20240401 to 20240630. An end of February stays
// one, 20240229 being followed by 20250228. The stop date is ten days after the new end, but a
// month after it in the case with unit 0. Without an end there are no next dates.
TEST(ServiceRegistration, GoesOnWithItsNextPeriod) {
    const struct {
        const char *period, *unit, *start, *end, *next;
    } cases[] = {
        {"0001", "1", "20240401", "20240430", "202405012024053120240610"},
        {"0003", "1", "20240101", "20240331", "202404012024063020240710"},
        {"0001", "2", "20230301", "20240229", "202403012025022820250310"},
        {"0010", "0", "20231222", "20231231", "202401012024011020240210"},
        {"0001", "1", "20240401", "", ""},
    };
    for (const auto& each : cases) {
        ServiceRegistration service(TrRow(""));
        // The first pair is spelled out so that the list's type can be deduced; the others take it
        // over.
        for (const auto& [field, text] : {std::pair{registration::period, each.period},
                                          {registration::unit, each.unit},
                                          {registration::start, each.start},
                                          {registration::end, each.end},
                                          {registration::paid, "20240105"}})
            service.Set(field, text);
        const ServiceRegistration next = service.Next();
        EXPECT_EQ(next.Text(registration::start) + next.Text(registration::end) + next.Text(registration::stop), each.next);
        // Paid was filled in above, so an empty field here shows that the payment is not carried
        // along.
        EXPECT_EQ(next.Text(registration::paid), "");
    }
}

// A date of eight zeros counts as not invoiced, just like an empty one.
TEST(ServiceRegistration, MayBeChangedUntilItIsInvoiced) {
    constexpr std::pair<const char*, bool> cases[] = {{"", true}, {"00000000", true}, {"20240105", false}};
    for (const auto& [invoiced, mayBeChanged] : cases) {
        ServiceRegistration service(TrRow(""));
        service.Set(registration::service, "1");
        service.Set(registration::invoiced, invoiced);
        EXPECT_EQ(service.MayBeChanged(), mayBeChanged) << invoiced;
    }
}

class Services : public testing::Test {
protected:
    Services() {
        window = OpenDialog<CESAddedServiceDlg>("2");
        list = window->GetDlgItem(Registrations);
        Click(*window, SearchButton);
        // The rows arrive after the click, and the tests address them by number.
        Until([&] { return GridworkGetRowCount(list) == 3; });
    }
    // The body runs before the members are destroyed, so the dialogs close while the user still
    // exists.
    ~Services() override { CloseOpenDialogs(); }

    // Opens the company file anew on each call, so that a repeated call sees what has been saved
    // since. "none" tells a missing entry from an empty field.
    CString Kept(const char* key, const char* column) {
        Company company(user.server.CompanyFile());
        const Entry* entry = company["services"].Find("key", key);
        return entry ? entry->Text(column) : CString("none");
    }

    LoggedInUser user{LoggedInUser::OperatorsStaff};
    CESAddedServiceDlg* window = nullptr;
    CWnd* list = nullptr;
};

TEST_F(Services, SaveWhatWasChangedOfTheChosenOnesWhereverTheyStand) {
    constexpr int customerColumn = 2, descending = 1;
    GridworkSetBodySort(list, customerColumn, 0, descending);
    // Sorting has moved the rows, so the one to edit is found by its stop date.
    const int paid = CellText(list, 0, StopDate) == "2024/03/05" ? 0 : CellText(list, 1, StopDate) == "2024/03/05" ? 1 : 2;
    BoxReader boxes(BoxReader::Yes);
    TypeIntoCell(list, paid, PaidDate, "2024-02-31");
    EXPECT_EQ(CellText(list, paid, PaidDate), "") << "no such day";
    TypeIntoCell(list, paid, PaidDate, "2024-02-01");
    EXPECT_EQ(CellText(list, paid, PaidDate), "2024/02/01");
    GridworkSetBodyCheckBox(list, paid, Chosen, 1, 0);
    Click(*window, EditButton);
    EXPECT_TRUE(Until([&] { return Kept("1", "paid") == "20240201"; }));
    // The stop date 20240305, then 91 for service and unit together: saving the paid date leaves
    // them as they were.
    EXPECT_EQ(Kept("1", "stop") + Kept("1", "service") + Kept("1", "unit"), "2024030591");
}

TEST_F(Services, AreRenewedButForWhatWasBoughtOnce) {
    for (const int row : {0, 1}) GridworkSetBodyCheckBox(list, row, Chosen, 1, 0);
    // Changed in the file after the list was filled, so the renewal must take the price from there
    // and not from the row.
    user.ChangeCompany([](Company& company) { company["services"].Find("key", "1")->Set("price", "12000"); });
    BoxReader boxes(BoxReader::Yes);
    Click(*window, RenewButton);
    EXPECT_TRUE(Until([&] { return GridworkGetRowCount(list) == 4; }));
    EXPECT_EQ(Kept("4", "start") + Kept("4", "end") + Kept("4", "stop"), "202403012024033120240410");
    EXPECT_EQ(Kept("4", "paid"), "");
    EXPECT_EQ(Kept("4", "price"), "12000") << "a colleague has changed it";

    for (int row = 0; row < 4; ++row)
        if (CellText(list, row, StopDate) == "2024/03/05") GridworkSetBodyCheckBox(list, row, Chosen, 1, 0);
    // Leaves only the boxes of the second renewal to be counted.
    boxes.texts.clear();
    Click(*window, RenewButton);
    EXPECT_TRUE(Until([&] { return boxes.texts.size() == 2; }));
    EXPECT_EQ(boxes.texts.back(), "다음 기간이 이미 등록된 서비스는 제외되었습니다.");
    EXPECT_EQ(Kept("5", "start"), "none");
}

}  // namespace
