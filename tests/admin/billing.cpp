#include "admin/billing/CESAdminService.h"
#include "admin/billing/servicesform.h"
#include "admin/credit/CESAdminDeposit.h"
#include "admin/credit/depositform.h"
#include "admin/registration/CESAdminProvider.h"
#include "admin/registration/registrationform.h"
#include "admin/sendernumbers/CESRegCallerID.h"
#include "admin/sendernumbers/sendernumbersform.h"
#include "tests/admin/AdminWindows.h"
#include "tests/support/ScriptedServer.h"
#include "transactions/services.h"

#include <future>

namespace {

const CustomerCompany shop{.id = "00000000100",
                           .name = "한빛안경원",
                           .branch = "",
                           .lines = {{"0215881001", LineProduct::Centrex}, {"0215881004", LineProduct::Dcs}}};

class Billing : public StaffWindows {
protected:
    Billing() {
        user.ChangeCompany([](Company& company) {
            for (const char* column : {"industry-group", "industry"}) company["business-records"].entries[0].Set(column, "001");
        });
    }
    std::vector<Entry> Kept(const char* table) {
        Company company(user.server.CompanyFile());
        return {company[table].entries.begin(), company[table].entries.end()};
    }
};

TEST_F(Billing, RenewsAServiceAsOneThatIsNeitherPaidNorInvoiced) {
    using namespace boughtservices;
    user.ChangeCompany([](Company& company) {
        company["services"].entries[0].Set("paid", "20240205");
        company["services"].entries[0].Set("invoiced", "20240210");
    });
    CESAdminService& window = *OpenDialog<CESAdminService>(nullptr, shop, [] {});
    ASSERT_TRUE(Until([&] { return RowCount(window, Services) == 2; }));
    ClickCell(window, Services, 0);
    window.SendMessage(WM_EDIT_KILLFOCUS, Length);  // nothing was typed
    user.ChangeCompany([](Company& company) { company["services"].entries[0].Set("price", "12000"); });
    Told(window, RenewButton, "저장 완료");
    const Entry renewed = Kept("services").back();
    EXPECT_EQ(renewed.Text("start") + renewed.Text("end") + renewed.Text("stop"), "202403012024033120240410");
    EXPECT_EQ(renewed.Text("paid") + renewed.Text("invoiced"), "");
    EXPECT_EQ(renewed.Text("price"), "12000") << "neither the table's nor what it was";

    Until([&] { return RowCount(window, Services) == 3; });
    ClickCell(window, Services, 0);
    Told(window, RenewButton, "0215881001 회선의 [vu녹취]");
    EXPECT_EQ(Kept("services").size(), 4u) << "the month is billed already";
}

TEST_F(Billing, BillsAMonthOnceThoughTheAnswerIsLate) {
    using namespace boughtservices;
    std::atomic<HWND> asker = nullptr;
    std::atomic<int> billed = 0;
    std::promise<void> release;
    const ScriptedServer server([&](ScriptedServer::Connection& connection) {
        KeptRow service(tr9204::registrations.rowLength);
        using namespace tr9204::registration;
        for (const auto& [field, text] : {std::pair{key, "1"},
                                          {registered, "20240102"},
                                          {line, "0215881001"},
                                          {tr9204::registration::service, "9"},
                                          {quantity, "1"},
                                          {period, "1"},
                                          {unit, "1"},
                                          {start, "20240201"},
                                          {end, "20240229"},
                                          {stop, "20240310"},
                                          {payment, "2"}})
            service.Set(field, text);
        const std::string listed =
            std::string(11, ' ') + "001" + std::string(service.Row().Bytes({0, tr9204::registrations.rowLength}));
        for (std::string record = connection.Receive(4); record.size() == 4; record = connection.Receive(4)) {
            record += connection.Receive(std::stoul(record) - 4);
            const TrRow request(record);
            const int code = request.Number(trheader::code);
            const auto window = reinterpret_cast<HWND>(request.LongNumber(trheader::replyTo));
            if (code == 9203) {
                const bool isFirst = ++billed == 1;
                asker = window;
                if (isFirst) release.get_future().wait();
            }
            connection.Send(ServerRecord(code, code == 9204 ? listed : "", 287, window));
        }
    });
    ASSERT_TRUE(MTServerConnect("0215770001", nullptr, "127.0.0.1", server.Port()));
    int countRegistered = 0;
    CESAdminService& window = *OpenDialog<CESAdminService>(nullptr, shop, [&] { ++countRegistered; });
    ASSERT_TRUE(Until([&] { return RowCount(window, Services) == 1; }));
    ClickCell(window, Services, 0);
    Click(window, RenewButton);
    ASSERT_TRUE(Until([&] { return asker != nullptr; }));
    PostMessage(asker, WM_TIMER, 1, 0);  // the 30 seconds are over
    const BoxReader boxes;
    ASSERT_TRUE(Until([&] { return boxes.texts.size() == 1; }));
    Click(window, RenewButton);  // which looks first
    release.set_value();
    EXPECT_TRUE(Until([&] { return countRegistered == 1 && !window.IsSaving(); }));
    EXPECT_EQ(billed, 1);
}

TEST_F(Billing, LeavesWhatAColleagueHasChangedMeanwhile) {
    {
        using namespace boughtservices;
        CESAdminService& window = *OpenDialog<CESAdminService>(nullptr, shop, [] {});
        ASSERT_TRUE(Until([&] { return RowCount(window, Services) == 2; }));
        ClickCell(window, Services, 0);
        TypeInto(window, Quantity, "3");
        bool isPaid = false;
        const TimerId colleague = SetTimer(nullptr, 0, 5, [&](HWND, TimerId) {
            if (!dynamic_cast<CESMessageBox*>(CWnd::GetActiveWindow()) || std::exchange(isPaid, true)) return;
            user.ChangeCompany([](Company& company) { company["services"].entries[0].Set("paid", "20240205"); });
        });
        Told(window, SaveButton, "저장 완료");
        KillTimer(nullptr, colleague);
        EXPECT_EQ(user.Kept("services", "1", "quantity"), "3");
        EXPECT_EQ(user.Kept("services", "1", "paid"), "20240205") << "it was paid";
        EXPECT_EQ(user.Kept("services", "1", "stop"), "");
    }
    {
        using namespace registration;
        CESAdminProvider& window = *OpenDialog<CESAdminProvider>(nullptr, shop);
        ASSERT_TRUE(Until([&] { return RowCount(window, History) == 1 && FieldContent(window, IndustryGroup) != ""; }));
        user.ChangeCompany([](Company& company) {
            company["business-records"].entries[0].Set("address", "서울 종로구 종로 7");
            company["business-records"].entries[0].Set("phone", "0215889999");
        });
        TypeInto(window, Representative, "김한결");
        Told(window, SaveButton, "저장 완료");
        EXPECT_EQ(user.Kept("business-records", "1", "representative"), "김한결");
        EXPECT_EQ(user.Kept("business-records", "1", "address"), "서울 종로구 종로 7");
        TypeInto(window, FirstEmail, "bill@hanbit.test");
        Told(window, SaveContactsButton, "저장 완료");
        EXPECT_EQ(user.Kept("business-records", "1", "phone"), "0215889999");
        EXPECT_EQ(user.Kept("business-records", "1", "email"), "bill@hanbit.test");
    }
    {
        using namespace sendernumbers;
        CESRegCallerID& window = *OpenDialog<CESRegCallerID>();
        ComboSetCurSel(window.GetDlgItem(sendernumbers::Kind), 3);
        Click(window, SearchButton);
        ASSERT_TRUE(Until([&] { return RowCount(window, Entries) == 2; }));
        ClickCell(window, Entries, 0);
        const CString number = FieldContent(window, Number);
        user.ChangeCompany(
            [&](Company& company) { company["sender-numbers"].Find("number", number)->Set("refusals", "0809990000"); });
        TypeInto(window, Customer, "새 이름");
        Click(window, SaveButton);
        ASSERT_TRUE(Until([&] { return user.Kept("sender-numbers", "number", number, "customer") == "새 이름"; }));
        EXPECT_EQ(user.Kept("sender-numbers", "number", number, "refusals"), "0809990000");
    }
}

TEST_F(Billing, GivesTickedRegistrationsAllContactsOfTheForm) {
    using namespace registration;
    user.ChangeCompany([](Company& company) {
        auto& records = company["business-records"].entries;
        Entry other = records[0];
        for (const auto& [column, text] : {std::pair{"key", "00000000009"}, {"contact", "옛 담당자"}, {"phone", ""}})
            other.Set(column, text);
        records.push_back(other);
    });
    CESAdminProvider& window = *OpenDialog<CESAdminProvider>(nullptr, shop);
    ASSERT_TRUE(Until([&] { return RowCount(window, History) == 2 && FieldContent(window, IndustryGroup) != ""; }));
    TickRow(window, History, 1);
    TypeInto(window, FirstEmail, "bill@hanbit.test");
    Told(window, SaveContactsButton, "저장 완료");
    for (const char* column : {"contact", "phone"})
        EXPECT_EQ(user.Kept("business-records", "9", column), user.Kept("business-records", "1", column)) << column;
    EXPECT_EQ(user.Kept("business-records", "9", "email"), "bill@hanbit.test");
    EXPECT_NE(user.Kept("business-records", "1", "email"), "bill@hanbit.test");
    EXPECT_TRUE(window.HasUnsaved()) << "the one that is shown wasn't ticked";
}

TEST_F(Billing, KeepsWhatStatisticsNeedForANewRegistration) {
    using namespace registration;
    CESAdminProvider& window = *OpenDialog<CESAdminProvider>(nullptr, shop);
    ASSERT_TRUE(Until([&] { return RowCount(window, History) == 1 && FieldContent(window, IndustryGroup) != ""; }));
    TypeInto(window, Address, "서울");
    Told(window, NewButton, "저장하지 않은 내용이 있습니다", BoxReader::No);
    EXPECT_EQ(FieldContent(window, Address), "서울");
    Told(window, NewButton, "저장하지 않은 내용이 있습니다");
    EXPECT_EQ(FieldContent(window, Address), "");
    EXPECT_EQ(FieldContent(window, StatisticsName), "한빛안경원");
    EXPECT_NE(FieldContent(window, IndustryGroup), "");

    const BoxReader boxes;
    Click(window, SaveStatisticsButton);
    TypeInto(window, StatisticsName, "나중에 쓴 이름");
    ASSERT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_EQ(boxes.texts[0], "저장 완료");
    EXPECT_EQ(FieldContent(window, StatisticsName), "나중에 쓴 이름");
    EXPECT_TRUE(window.HasUnsaved());
}

TEST_F(Billing, LeavesAServiceWithTheLineThatIsGone) {
    using namespace boughtservices;
    CustomerCompany changed = shop;
    changed.lines.erase(changed.lines.begin());
    CESAdminService& window = *OpenDialog<CESAdminService>(nullptr, changed, [] {});
    ASSERT_TRUE(Until([&] { return RowCount(window, Services) == 2; }));
    ClickCell(window, Services, 0);
    Told(window, SaveButton, "서비스 회선을 선택하십시요");
}

TEST_F(Billing, SellsNoCreditWithoutItsPrice) {
    using namespace deposit;
    user.ChangeCompany([](Company& company) {
        company["message-prices"].entries[1].Set("short", "825");
        company["message-prices"].entries[1].Set("picture", "0");
    });
    CWnd owner;
    CESAdminDeposit window(&owner, shop.id, shop.name);
    window.Create();
    ASSERT_TRUE(Until([&] { return RowCount(window, Payments) == 2; }));
    TypeInto(window, Paid, "110000");
    ComboSetCurSel(window.GetDlgItem(Deal), 2);  // has no prices
    window.SendMessage(WM_COMBO_SELECT, Deal);
    Told(window, ChargeButton, "단가를 입력하세요");
    ComboSetCurSel(window.GetDlgItem(Deal), 0);
    window.SendMessage(WM_COMBO_SELECT, Deal);
    Click(window, ChargeButton);
    ASSERT_TRUE(Until([&] { return RowCount(window, Payments) == 3; }));
    EXPECT_EQ(CellText(window, Payments, 0, 1), "100,000.00");
    EXPECT_EQ(Kept("payments").size(), 4u);
    EXPECT_EQ(CellText(window, Payments, 0, 5), "8.25");
}

TEST_F(Billing, KeepsAHeadOfficeThatIsElsewhere) {
    using namespace registration;
    CESAdminProvider& window = *OpenDialog<CESAdminProvider>(nullptr, shop);
    ASSERT_TRUE(Until([&] { return RowCount(window, History) == 1 && FieldContent(window, Address) == "서울 종로구 종로 1"; }));
    const auto leave = [&](const char* address) {
        TypeInto(window, Address, address);
        window.SendMessage(WM_EDIT_KILLFOCUS, Address);
        return FieldContent(window, HeadOffice);
    };
    EXPECT_EQ(leave("서울 종로구 종로 2"), "서울 종로구 종로 2") << "they were the same";
    TypeInto(window, HeadOffice, "부산 중구 광복로 3");
    EXPECT_EQ(leave("서울 종로구 종로 4"), "부산 중구 광복로 3");
}

TEST_F(Billing, RegistersASenderNumber) {
    using namespace sendernumbers;
    CESRegCallerID& window = *OpenDialog<CESRegCallerID>();
    ComboSetCurSel(window.GetDlgItem(sendernumbers::Kind), 3);  // by customer
    Until([&] { return RowCount(window, Entries) == 0; });
    Click(window, SearchButton);
    ASSERT_TRUE(Until([&] { return RowCount(window, Entries) == 2; }));
    TypeInto(window, Number, "0233310000");
    TypeInto(window, Customer, "푸른서점");
    Click(window, SaveButton);
    ASSERT_TRUE(Until([&] { return RowCount(window, Entries) == 3; }));
    EXPECT_EQ(CellText(window, Entries, 0, 0), "02-3331-0000");
    EXPECT_EQ(FieldContent(window, Number), "");

    ClickCell(window, Entries, 0);
    TypeInto(window, Customer, "푸른책방");
    Click(window, SaveButton);
    window.CloseDialog();  // which waits
    EXPECT_TRUE(Until([] { return !FirstOpen<CESRegCallerID>(); }));
    EXPECT_EQ(user.Kept("sender-numbers", "number", "0233310000", "customer"), "푸른책방");
}

}  // namespace
