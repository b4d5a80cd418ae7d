#include "outside/operator/answers.h"
#include "tests/support/Caller.h"
#include "transactions/busylamps.h"
#include "transactions/callcounts.h"
#include "transactions/callgroups.h"
#include "transactions/calls.h"
#include "transactions/companies.h"
#include "transactions/counselling.h"
#include "transactions/customers.h"
#include "transactions/events.h"
#include "transactions/industries.h"
#include "transactions/lines.h"
#include "transactions/login.h"
#include "transactions/messages.h"
#include "transactions/notices.h"
#include "transactions/options.h"
#include "transactions/organisation.h"
#include "transactions/recordings.h"
#include "transactions/statistics.h"
#include "transactions/update.h"

#include <gtest/gtest.h>

#include <fstream>

namespace {

constexpr const char* userId = Caller::firstUser;

constexpr const char *staffId = "0215770001", *dentist = "0222221001";  // an administrator, too

struct Operator : testing::Test {
    OperatorServer server;
    Caller caller{server};
};

}  // namespace

TEST_F(Operator, LeadsAStarterFromTheDirectoryToItsLogin) {
    TrRequest lookup{0, tr0000::length, nullptr};
    lookup.Text(tr0000::representative, "0215881000");
    EXPECT_EQ(caller.Ask(lookup).Text(tr0000::reply::address), "127.0.0.1");
    lookup.Text(tr0000::representative, "0");
    EXPECT_EQ(caller.Ask(lookup).ErrorText(), "등록되지 않은 대표번호입니다.");

    EXPECT_TRUE(caller.Ask(LoginRequest(userId, "wrong")).Failed());
    const TrReply login = caller.Ask(LoginRequest(userId, "1234"));
    EXPECT_EQ(login.Text(tr0001::reply::name), "김하늘");
    EXPECT_EQ(login.Number(tr0001::reply::companyId), 100);
    EXPECT_EQ(login.Text(tr0001::reply::phoneType), "1");

    TrRequest lines{9017, tr9017::length, nullptr};
    lines.Text(tr9017::mode, "3").Text(tr9017::userId, userId);
    const std::vector<TrRow> users = caller.Ask(lines).Rows(tr9017::reply::users);
    ASSERT_EQ(users.size(), 1u);
}

TEST_F(Operator, LetsALineLogInThatItsStaffHaveJustAdded) {
    Caller staff(server, "0215770001");
    TrRequest lines{9002, tr9002::length, nullptr};
    lines.Text(tr9002::mode, "1").Text(tr9002::companyId, "00000000101");
    TrWriter line = lines.AddRow(tr9002::lines);
    line.Text(tr9002::line::userId, "0222221003").Text(tr9002::line::password, "new").Text(tr9002::line::name, "서연");
    EXPECT_EQ(caller.Ask(lines).Result(), 403);
    EXPECT_EQ(staff.Ask(lines).Rows(tr9002::reply::lines).size(), 1u);
    EXPECT_EQ(staff.Ask(lines).Result(), 409) << "the id is taken now";

    Caller added(server, "0222221003", Caller::Begins::AsStranger);
    TrRequest login = LoginRequest("0222221003", "new");
    EXPECT_EQ(added.Ask(login).Number(tr0001::reply::companyId), 101);
    login.Text(tr0001::representative, "0215881000");
    EXPECT_TRUE(added.Ask(login).Failed()) << "under another company's number";
}

TEST_F(Operator, SendsNobodyAwayWhomAStrangerNames) {
    Caller stranger(server, userId, Caller::Begins::AsStranger);
    EXPECT_FALSE(stranger.Ask(LoginRequest(dentist)).Failed());
    server.Push({"call", "01012345678"});
    EXPECT_EQ(caller.Next().Code(), trevent::call);
}

TEST_F(Operator, TellsAUserOfALoginElsewhereAndOfCalls) {
    Caller second(server);
    EXPECT_EQ(caller.Next().Code(), trevent::loginElsewhere);

    Caller colleague(server, "0215881002");
    EXPECT_EQ(server.Push({"call", "01012345678", "0215881002"}), 3);
    const TrReply call = colleague.Next();
    EXPECT_EQ(call.Code(), trevent::call);
    EXPECT_EQ(call.Text(tr0901::otherNumber), "01012345678");
    EXPECT_EQ(call.Number(tr0901::customerKey), 1);
    const TrReply seenByOthers = caller.Next();
    EXPECT_EQ(seenByOthers.Code(), trevent::otherCall);
    EXPECT_EQ(seenByOthers.Text(tr0901::userId), "0215881002");
    EXPECT_EQ(seenByOthers.Text(tr0901::state), "11");
    EXPECT_THROW(server.Push({"call"}), std::runtime_error);
}

TEST_F(Operator, ServesAnInstallationInPieces) {
    std::string content;
    for (int i = 0; i < 5000; ++i) content += std::to_string(i);
    std::ofstream(server.InstallationFile("program", "Image/back.bmp")) << content;
    std::ofstream(server.InstallationFile("program", "Frontdesk.zip")) << "zip";
    std::ofstream(server.InstallationFile("system", "empty.txt"));

    const std::vector<TrRow> groups = caller.Ask({120, tr0120::length, nullptr}).Rows(tr0120::groups);
    EXPECT_EQ(groups.size(), 2u);
    TrRequest list{130, tr0130::length, nullptr};
    list.Text(tr0130::group, "program");
    const TrReply listed = caller.Ask(list);
    const std::vector<TrRow> files = listed.Rows(tr0130::files);
    ASSERT_EQ(files.size(), 2u);
    EXPECT_EQ(files[0].Text(updatefile::kind) + files[1].Text(updatefile::kind), "YN");
    EXPECT_EQ(files[1].Text(updatefile::folder), "Image");

    TrRequest piece{131, tr0131::length, nullptr};
    piece.Text(tr0131::fileKey, files[1].Text(updatefile::fileKey)).Text(tr0131::name, "back.bmp");
    std::string received;
    while (true) {
        const TrReply reply = caller.Ask(piece);
        received += reply.Bytes({tr0131::reply::data, reply.Number(tr0131::reply::size)});
        EXPECT_EQ(reply.Number(tr0131::reply::fileSize), static_cast<int>(content.size()));
        if (!reply.HasMore(tr0131::next)) break;
        piece.Continue(tr0131::next, reply);
    }
    EXPECT_EQ(received, content);
}

TEST_F(Operator, OffersAnUploadedBannerInPlaceOfItsOwn) {
    std::ofstream(server.InstallationFile("pictures", "Image/wz_adv.gif")) << "own";
    Caller staff(server, "0215770001");
    for (const char* folder : {"Image", "Image/Img125"}) {
        TrRequest picture{132, tr0132::length, nullptr};
        picture.Text(tr0132::name, "wz_adv.gif").Text(tr0132::folder, folder).Number(tr0132::count, 3).Bytes(tr0132::bytes, "new");
        EXPECT_FALSE(staff.Ask(picture).Failed());
    }
    caller.Ask({120, tr0120::length, nullptr});
    for (const auto& [group, folder] : {std::pair{"pictures", "Image"}, {"program", "Image/Img125"}}) {
        TrRequest list{130, tr0130::length, nullptr};
        list.Text(tr0130::group, group);
        const TrReply listed = caller.Ask(list);
        const std::vector<TrRow> files = listed.Rows(tr0130::files);
        ASSERT_EQ(files.size(), 1u) << group;
        EXPECT_EQ(files[0].Text(updatefile::folder) + "/" + files[0].Text(updatefile::name), CString(folder) + "/wz_adv.gif");
        TrRequest piece{131, tr0131::length, nullptr};
        piece.Text(tr0131::fileKey, files[0].Text(updatefile::fileKey));
        EXPECT_EQ(caller.Ask(piece).Bytes({tr0131::reply::data, 3}), "new");
    }
}

TEST_F(Operator, SendsALongListInBlocks) {
    for (int i = 0; i < 110; ++i) {
        TrRequest add{9102, tr9102::length, nullptr};
        add.Text(tr9102::mode, "1").Number(tr9102::parent, 1).Text(tr9102::name, "부서").Number(tr9102::order, i);
        caller.Ask(add);
    }
    std::vector<int> codes;
    TrRequest request{9100, tr9100::length, nullptr};
    int blocks = 0;
    for (bool more = true; more; ++blocks) {
        const TrReply reply = caller.Ask(request);
        for (const TrRow& row : reply.Rows(tr9100::departments)) codes.push_back(row.Number(tr9100::department::code));
        more = reply.HasMore(tr9100::next);
        request.Continue(tr9100::next, reply);
    }
    EXPECT_EQ(blocks, 2);
    ASSERT_EQ(codes.size(), 114u);
    EXPECT_EQ(codes.back(), 116);  // two are another company's
}

TEST_F(Operator, KeepsWhatItIsToldInAReadableFile) {
    TrRequest customer{2012, tr2012::length, nullptr};
    customer.Text(tr2012::mode, "2").Text(tr2012::name, "한지우").Text(tr2012::memo, "첫째 줄\n둘째 | \\ 줄");
    EXPECT_EQ(caller.Ask(customer).Number(tr2012::customerKey), 4);

    TrRequest import{2017, tr2017::length, nullptr};
    import.Number(tr2017::count, 1);
    for (int i = 0; i < tr2017::texts; ++i) import.AddText(i == 0 ? "O\\'Neil" : "", tr2017::name.longest);
    EXPECT_FALSE(caller.Ask(import).Failed());

    Company again(server.CompanyFile());
    EXPECT_EQ(again["customers"].Find("key", "4")->Text("memo"), "첫째 줄\n둘째 | \\ 줄");
    EXPECT_EQ(again["customers"].Find("key", "5")->Text("name"), "O'Neil");
    EXPECT_EQ(again["users"].notes.size(), 1u);
}

TEST_F(Operator, SendsMessagesToManyAndFindsThemAgain) {
    TrRequest send{3023, tr3023::length, nullptr};
    send.Text(tr3023::companyId, "00000000100")
        .Text(tr3023::when, "N")
        .Text(tr3023::kind, "2")
        .Text(tr3023::sender, userId)
        .Text(tr3023::text, std::string(150, 'm'));
    for (const char* number : {"01011112222", "01033334444"}) {
        send.AddRow(tr3023::recipients).Text(tr3023::recipient::number, number);
    }
    const TrReply sent = caller.Ask(send);
    EXPECT_EQ(sent.Rows(tr3023::reply::results).size(), 2u);
    EXPECT_EQ(sent.LongNumber(tr3023::reply::lmsPoints), 10000);

    TrRequest list{3024, tr3024::length, nullptr};
    list.Text(tr3024::list, "S").Text(tr3024::from, "20240101").Text(tr3024::to, "99991231").Number(tr3024::pageSize, 20);
    list.Number(tr3024::page, 0).Text(tr3024::recipient, "01033334444");
    const TrReply page = caller.Ask(list);
    const std::vector<TrRow> messages = page.Rows(tr3024::reply::messages);
    ASSERT_EQ(messages.size(), 1u);
    EXPECT_EQ(messages[0].Text(tr3024::message::hasMore), "1");

    TrRequest whole{3019, tr3019::length, nullptr};
    whole.Text(tr3019::asker, "2").Text(tr3019::messageKey, messages[0].Text(tr3024::message::key));
    const TrReply message = caller.Ask(whole);
    EXPECT_EQ(message.Number(tr3019::asker), 2);
    EXPECT_EQ(message.Text(tr3019::reply::text).GetLength(), 150);

    send.Text(tr3023::sender, "0200000000");
    EXPECT_EQ(caller.Ask(send).Result(), 8999);
}

TEST_F(Operator, ChangesTheTextOfAReservedMessageAlone) {
    TrRequest reserve{3023, tr3023::length, nullptr};
    reserve.Text(tr3023::companyId, "00000000100")
        .Text(tr3023::when, "Y")
        .Text(tr3023::reservedTime, "20991231090000")
        .Text(tr3023::kind, "1");
    reserve.Text(tr3023::sender, userId).Text(tr3023::text, "before");
    reserve.AddRow(tr3023::recipients).Text(tr3023::recipient::number, "01011112222");
    caller.Ask(reserve);
    const CString key = Company(server.CompanyFile())["messages"].Find("text", "before")->Text("key");

    TrRequest change{3023, tr3023::length, nullptr};
    change.Text(tr3023::when, "C").Text(tr3023::storedKey, key).Text(tr3023::kind, "1").Text(tr3023::text, "after");
    EXPECT_FALSE(caller.Ask(change).Failed());
    const Entry changed = *Company(server.CompanyFile())["messages"].Find("key", key);
    EXPECT_EQ(changed.Text("text"), "after");
    EXPECT_EQ(changed.Text("sender") + changed.Text("recipient") + changed.Text("reserved"), "02158810010101111222220991231090000");
    change.Text(tr3023::storedKey, "1");  // sent already
    EXPECT_TRUE(caller.Ask(change).Failed());
}

TEST_F(Operator, SavesLampLinesInTwoSteps) {
    for (const char* mode : {"2", "1"}) {
        TrRequest save{9206, tr9206::length, nullptr};
        save.Text(tr9206::mode, mode).Text(tr9206::userKey, "00000000011");
        if (*mode == '1') save.AddRow(tr9206::lines).Text(tr9206::line::userKey, "00000000012").Text(tr9206::line::order, "3");
        if (*mode == '1') save.AddRow(tr9206::lines).Text(tr9206::line::userKey, "00000000021");  // not shared, or no longer
        EXPECT_EQ(caller.Ask(save).Text(tr9206::mode), mode);
    }
    TrRequest load{9207, tr9207::length, nullptr};
    load.Text(tr9207::userKey, "00000000011");
    const TrReply loaded = caller.Ask(load);
    const std::vector<TrRow> lines = loaded.Rows(tr9207::lines);
    ASSERT_EQ(lines.size(), 1u);
    EXPECT_EQ(lines[0].Text(tr9207::line::name), "이바다");
    EXPECT_EQ(lines[0].Number(tr9207::line::order), 3);
    EXPECT_FALSE(loaded.HasMore(tr9207::next));
}

TEST_F(Operator, HidesTheCallsOfAColleagueFromWhoMayNotSeeThem) {
    Caller colleague(server, "0215881002");
    const auto callsOfFirst = [&] {
        TrRequest request{3005, tr3005::length, nullptr};
        request.Number(tr3005::pageSize, 20).Text(tr3005::from, "20000101").Text(tr3005::to, "99991231");
        request.Text(tr3005::direction, "0").Text(tr3005::searchField, "3").Text(tr3005::searchText, "601");
        request.Text(tr3005::phoneKind, "0").Text(tr3005::olderRecords, "0");
        return colleague.Ask(request).Number(tr3005::reply::total);
    };
    ASSERT_GT(callsOfFirst(), 0);
    TrRequest permit{9206, tr9206::length, nullptr};
    permit.Text(tr9206::mode, "1").Text(tr9206::userKey, "00000000012").Text(tr9206::kind, "0");
    for (const char* line : {"00000000013", "00000000012"}) permit.AddRow(tr9206::lines).Text(tr9206::line::userKey, line);
    EXPECT_EQ(colleague.Ask(permit).Result(), 403) << "he is no administrator";
    EXPECT_FALSE(caller.Ask(permit).Failed());
    EXPECT_EQ(callsOfFirst(), 0);
}

TEST_F(Operator, BeginsLampsWithTheOwnLine) {
    TrRequest load{9207, tr9207::length, nullptr};
    load.Text(tr9207::userKey, "00000000012").Text(tr9207::kind, "1");
    const TrReply loaded = caller.Ask(load);
    const std::vector<TrRow> lines = loaded.Rows(tr9207::lines);
    ASSERT_EQ(lines.size(), 3u);
    const _ESBLFList own = ReadLampLine(lines.front());
    EXPECT_EQ(own.userId.Text() + "-" + own.state.Text() + "-" + own.status.Text(), "0215881002-98-00000");
    EXPECT_EQ(own.sequence, 0);
    load.Text(tr9207::userKey, "00000000099");
    EXPECT_TRUE(caller.Ask(load).Failed());
}

TEST_F(Operator, SavesSpeedDialKeysInTwoSteps) {
    for (const char* mode : {"3", "2"}) {
        TrRequest save{9208, tr9208::length, nullptr};
        save.Text(tr9208::mode, mode).Text(tr9208::userKey, "00000000011");
        if (*mode == '2') save.AddRow(tr9208::keys).Text(tr9208::key::number, "0311234567").Text(tr9208::key::position, "7");
        EXPECT_EQ(caller.Ask(save).Text(tr9208::mode), mode);
    }
    TrRequest load{9208, tr9208::length, nullptr};
    load.Text(tr9208::mode, "1").Text(tr9208::userKey, "00000000011");
    const TrReply loaded = caller.Ask(load);
    const std::vector<TrRow> keys = loaded.Rows(tr9208::keys);
    ASSERT_EQ(keys.size(), 1u);
    const _ESDialList key = ReadSpeedDialKey(keys.front());
    EXPECT_EQ(key.number.Text(), "0311234567");
    EXPECT_EQ(key.position, 7);
}

TEST_F(Operator, SharesLinesBetweenCompanies) {
    const CString own = "00000000100", partner = "00000000101";
    const auto ask = [&](const char* mode, int lines) {
        TrRequest request{3041, tr3041::length, nullptr};
        request.Text(tr3041::mode, mode).Text(tr3041::companyId, own).Text(tr3041::partnerId, partner);
        for (int i = 0; i < lines; ++i) request.AddRow(tr3041::lines).Text(tr3041::line::userKey, "00000000011");
        return caller.Ask(request);
    };
    ask("2", 100);
    const TrReply listed = ask("1", 0);
    const std::vector<TrRow> shared = listed.Rows(tr3041::reply::lines);
    EXPECT_EQ(shared.size(), (7168u - 167u) / 103u);  // the rest follows
    EXPECT_EQ(shared.back().Text(tr3041::reply::line::userId), "0215881001");

    TrRequest partners{3043, tr3043::length, nullptr};
    partners.Text(tr3043::companyId, own);
    const TrReply found = caller.Ask(partners);
    const std::vector<TrRow> watched = found.Rows(tr3043::partners);
    ASSERT_EQ(watched.size(), 1u);
    EXPECT_EQ(watched.front().Text(tr3043::partner::name), "바른치과");
}

TEST_F(Operator, SavesOptionsAndCompanies) {
    TrRequest options{2007, tr2007::length, nullptr};
    options.Text(tr2007::userId, userId)
        .Text(tr2007::mode, "2")
        .Text(tr2007::receptionSize, "M")
        .Number(tr2007::receptionDelayTime, 7);
    EXPECT_EQ(caller.Ask(options).Number(tr2007::receptionDelayTime), 7);
    EXPECT_EQ(caller.Ask(LoginRequest(userId, "1234")).Text(tr0001::reply::receptionSize), "M");

    TrRequest company{9001, tr9001::length, nullptr};
    company.Text(tr9001::mode, "1").Text(tr9001::name, "새회사").Text(tr9001::representative, "0215881000");
    Caller staff(server, "0215770001");
    EXPECT_EQ(caller.Ask(company).Result(), 403);
    EXPECT_EQ(staff.Ask(company).Result(), 9998);
    company.Text(tr9001::representative, "0215882000");
    const CString before = Now("%Y%m%d");
    EXPECT_GT(staff.Ask(company).Number(tr9001::reply::companyId), 0) << "a new one";
    TrRequest byDay{9003, tr9003::length, nullptr};
    byDay.Text(tr9003::kind, "2").Text(tr9003::from, before).Text(tr9003::to, Now("%Y%m%d"));
    const TrReply found = staff.Ask(byDay);
    const auto isNew = [](const TrRow& row) { return row.Text(tr9003::company::name) == "새회사"; };
    EXPECT_TRUE(std::ranges::any_of(found.Rows(tr9003::reply::companies), isNew));
}

TEST_F(Operator, TakesAPageInPieces) {
    const std::string page(5000, '\xFF');
    TrRequest first{9014, tr9014::length, nullptr};
    first.Text(tr9014::operation, "1")
        .Text(tr9014::moreFollows, "1")
        .Number(tr9014::pieceLength, 3500)
        .Number(tr9014::sentBytes, 3500);
    first.Bytes(tr9014::piece, page);
    EXPECT_TRUE(caller.Ask(first).Failed()) << "is for the operator's staff";
    Caller staff(server, "0215770001");
    const TrReply reply = staff.Ask(first);
    EXPECT_EQ(reply.Number(tr9014::reply::position), 3500);

    TrRequest last{9014, tr9014::length, nullptr};
    last.Text(tr9014::operation, "1")
        .Text(tr9014::moreFollows, "0")
        .Text(tr9014::isFollowUp, "1")
        .Number(tr9014::pieceLength, 1500);
    last.Text(tr9014::date, reply.Text(tr9014::date)).Text(tr9014::sequence, reply.Text(tr9014::sequence));
    last.Bytes(tr9014::piece, std::string_view(page).substr(3500));
    staff.Ask(last);
    const std::string key = (reply.Text(tr9014::date) + reply.Text(tr9014::sequence)).Text();
    EXPECT_EQ(std::filesystem::file_size(server.CompanyFile().string() + "." + key + ".page"), page.size());
}

TEST_F(Operator, FindsCallsByEachFilter) {
    // Some calls of the example were longer ago than this month began.
    const auto count = [&](int direction, int searchField, const char* text, int phoneKind = 0) {
        int total = 0;
        for (const char* olderRecords : {"0", "1"}) {
            TrRequest request{3005, tr3005::length, nullptr};
            request.Number(tr3005::pageSize, 3).Number(tr3005::page, 1).Text(tr3005::from, "20000101").Text(tr3005::to, "99991231");
            request.Number(tr3005::direction, direction).Number(tr3005::searchField, searchField).Text(tr3005::searchText, text);
            request.Number(tr3005::phoneKind, phoneKind).Text(tr3005::olderRecords, olderRecords);
            const TrReply reply = caller.Ask(request);
            const int found = reply.Number(tr3005::reply::total);
            EXPECT_EQ(static_cast<int>(reply.Rows(tr3005::reply::calls).size()), std::clamp(found - 3, 0, 3));
            total += found;
        }
        return total;
    };
    EXPECT_EQ(count(0, 0, ""), 30);
    EXPECT_EQ(count(1, 0, "") + count(2, 0, ""), count(4, 0, ""));
    EXPECT_EQ(count(4, 0, "") + count(3, 0, ""), 30);
    EXPECT_EQ(count(0, 1, "최민준"), 12);
    EXPECT_EQ(count(0, 2, "0311234567"), 5);
    EXPECT_EQ(count(0, 3, "602,603"), 16);
    EXPECT_EQ(count(0, 4, "이바다"), 9);
    EXPECT_EQ(count(0, 5, "1"), 12);
    EXPECT_EQ(count(0, 0, "", 2), 1);
}

TEST_F(Operator, NamesTheCustomersOfRecordingsAndKeepsWhereTheseAre) {
    TrRequest names{2021, tr2021::length, nullptr};
    for (const char* number : {"0212340002", "0299999999"}) names.AddRow(tr2021::numbers).Text(tr2021::number::number, number);
    const TrReply reply = caller.Ask(names);
    const std::vector<TrRow> customers = reply.Rows(tr2021::reply::customers);
    ASSERT_EQ(customers.size(), 2u);
    EXPECT_EQ(customers[0].Text(tr2021::customer::name) + customers[1].Text(tr2021::customer::name), "최민준");
    TrRequest uploaded{3037, tr3037::length, nullptr};
    uploaded.Text(tr3037::userId, userId);
    EXPECT_EQ(caller.Ask(uploaded).ErrorText(), "녹취 파일이 없습니다.");
    uploaded.Text(tr3037::path, "/100/2024/202401/20240105/601-0212340002_20240105093000.wav");
    EXPECT_FALSE(caller.Ask(uploaded).Failed());
}

TEST_F(Operator, LeavesACallAtItsTimeOnceItHasAMemo) {
    const auto begun = [&] {
        Company company(server.CompanyFile());
        return company["calls"].Find("key", "16")->Values().at("begun").written;
    };
    EXPECT_EQ(begun().Left(2), "M-");
    TrRequest save{3010, tr3010::length, nullptr};
    save.Text(tr3010::callKey, "16").Text(tr3010::memo, "메모");
    EXPECT_FALSE(caller.Ask(save).Failed());
    EXPECT_EQ(begun().GetLength(), 14) << begun().Text();
}

TEST_F(Operator, KeepsMemoAndResultOfACall) {
    const CString memo = "긴 메모 " + CString('m', 200);
    TrRequest save{3010, tr3010::length, nullptr};
    save.Text(tr3010::callKey, "9").Text(tr3010::memo, memo);
    EXPECT_FALSE(caller.Ask(save).Failed());
    TrRequest result{6920, tr6920::length, nullptr};
    result.Text(tr6920::callKey, "9").Text(tr6920::type, "");
    EXPECT_EQ(caller.Ask(result).ErrorText(), "상담유형을 찾을 수 없습니다. 목록을 다시 조회하세요.");

    TrRequest whole{3028, tr3028::length, nullptr};
    whole.Text(tr3028::callKey, "9");
    EXPECT_EQ(caller.Ask(whole).Text(tr3028::reply::memo), memo);
    whole.Text(tr3028::callKey, "99");
    EXPECT_EQ(caller.Ask(whole).ErrorText(), "통화를 찾을 수 없습니다. 목록을 다시 조회하세요.");
}

TEST_F(Operator, ChangesThePasswordOfWhoeverIsLoggedInAlone) {
    const auto change = [](const char* user) {
        TrRequest request = LoginRequest(user, "new");
        request.Text(tr0001::afterPasswordChange, "I");
        return request;
    };
    Caller stranger(server, userId, Caller::Begins::AsStranger);
    EXPECT_EQ(stranger.Ask(change(userId)).Result(), 401);
    EXPECT_EQ(caller.Ask(change("0215881002")).Result(), 401);
    EXPECT_TRUE(stranger.Ask(LoginRequest(userId, "new")).Failed());
    EXPECT_FALSE(caller.Ask(change(userId)).Failed());
    EXPECT_FALSE(stranger.Ask(LoginRequest(userId, "new")).Failed());

    Caller starter(server, "", Caller::Begins::AsStranger), directory(server, "", Caller::Begins::AsStranger);
    EXPECT_EQ(directory.Ask(change("0215881002")).Result(), 401);
    EXPECT_FALSE(starter.Ask(LoginRequest("0215881002")).Failed());
    EXPECT_FALSE(directory.Ask(change("0215881002")).Failed());
}

TEST_F(Operator, LetsNobodyGiveAColleagueAPassword) {
    const auto save = [](const char* password) {
        TrRequest request(2005, tr2005::length, nullptr);
        for (const char* key : {"00000000011", "00000000012"}) {
            TrWriter line = request.AddRow(tr2005::lines);
            line.Text(tr2004::user::userKey, key).Text(tr2004::user::name, "새 이름").Text(tr2004::user::password, password);
        }
        return request;
    };
    const auto names = [&] {
        Company company(server.CompanyFile());
        return company["users"].Find("id", userId)->Text("name") + company["users"].Find("id", "0215881002")->Text("name");
    };
    EXPECT_EQ(caller.Ask(save("mine")).Result(), 403);
    EXPECT_EQ(names(), "김하늘이바다") << "nothing of it is saved";
    EXPECT_FALSE(caller.Ask(save("")).Failed());
    EXPECT_EQ(names(), "새 이름새 이름");
    EXPECT_FALSE(Caller(server, staffId).Ask(save("theirs")).Failed());
    EXPECT_FALSE(Caller(server, "0215881002", Caller::Begins::AsStranger).Ask(LoginRequest("0215881002", "theirs")).Failed());
}

TEST_F(Operator, AnswersOnlyWhoeverIsLoggedInOnTheConnection) {
    const TrRequest departments{9100, tr9100::length, nullptr};
    Caller stranger(server, staffId, Caller::Begins::AsStranger);
    EXPECT_EQ(stranger.Ask(departments).Result(), 401);
    stranger.Ask(LoginRequest(userId));
    EXPECT_EQ(stranger.Ask(departments).Result(), 401) << "it speaks for somebody else";

    Caller furtherLine(server, "0215881002", Caller::Begins::AsStranger),
        otherLine(server, "0215881003", Caller::Begins::AsStranger);
    EXPECT_FALSE(furtherLine.Ask(departments).Failed()) << "it is logged in with the first one";
    EXPECT_EQ(otherLine.Ask(departments).Result(), 401);
}

// Who has no right to something, and the administrator of another company, are refused alike.
TEST_F(Operator, AsksForTheRightToEachRequest) {
    const CString own = "00000000100", key = "00000000011";
    const auto request = [](int code, int length, std::initializer_list<std::pair<Field, CString>> fields) {
        TrRequest made(code, length, nullptr);
        for (const auto& [field, text] : fields) made.Text(field, text);
        return made;
    };
    const TrRequest forStaff[] = {
        request(9001, tr9001::length, {{tr9001::mode, "0"}, {tr9001::companyId, own}}),
        request(9017, tr9017::length, {{tr9017::mode, "1"}, {tr9017::companyId, own}}),
        request(9012, tr9012::length, {{tr9012::date, "20240105"}}),
        request(3042, tr3042::length, {{tr3042::searchedField, "1"}}),
        request(3040, tr3040::length, {{tr3040::mode, "2"}, {tr3040::subject, "1"}, {tr3040::companyId, own}}),
        request(6916, tr6916::length, {{tr6916::mode, "2"}}),
    };
    const TrRequest forFew[] = {
        request(3040, tr3040::length, {{tr3040::mode, "2"}, {tr3040::subject, "2"}, {tr3040::companyId, own}}),
        request(3041, tr3041::length, {{tr3041::mode, "2"}, {tr3041::companyId, own}, {tr3041::partnerId, "00000000101"}}),
        request(6401, tr6401::length, {{tr6401::companyId, own}, {tr6401::pageSize, "010"}}),
        request(6301, 200, {{callcounts::companyId, own}, {callcounts::unit, "1"}}),
        request(6911, tr6911::length, {{tr6911::mode, "2"}, {tr6911::companyId, own}, {tr6911::name, "new"}}),
        request(6913, tr6913::length, {{tr6913::mode, "2"}, {tr6913::companyId, own}}),
        request(9102, tr9102::length, {{tr9102::mode, "3"}, {tr9102::code, "00001"}, {tr9102::name, "taken"}}),
        request(9107, tr9107::length, {{tr9107::mode, "1"}, {tr9107::list, "1"}, {tr9107::companyId, own}}),
        request(9206, tr9206::length, {{tr9206::mode, "2"}, {tr9206::kind, "0"}, {tr9206::userKey, key}}),
        request(9206, tr9206::length, {{tr9206::mode, "2"}, {tr9206::kind, "1"}, {tr9206::userKey, key}}),
        request(9208, tr9208::length, {{tr9208::mode, "3"}, {tr9208::userKey, key}}),
        request(3003, tr3003::length, {{tr3003::userId, userId}}),
        request(3004, tr3004::length, {{tr3004::userId, userId}, {tr3004::action, "2"}, {tr3004::key, "00000000001"}}),
    };
    const TrRequest forColleagues[] = {
        request(9004, tr9004::length, {{tr9004::companyId, own}}),
        request(9100, tr9100::length, {{tr9100::companyId, own}}),
        request(9104, tr9104::length, {{tr9104::companyId, own}, {tr9104::department, "00001"}}),
        request(9106, tr9106::length, {{tr9106::companyId, own}, {tr9106::list, "1"}}),
        request(3043, tr3043::length, {{tr3043::companyId, own}}),
        request(3044, tr3044::length, {{tr3044::companyId, own}}),
        request(3010, tr3010::length, {{tr3010::callKey, "1"}, {tr3010::memo, "taken"}}),
    };
    server.Change([](Company& company) { company["users"].Find("id", "0215881003")->Set("statistics", "0"); });
    Caller first(server), colleague(server, "0215881003"), stranger(server, dentist), staff(server, staffId);
    for (const TrRequest& each : forStaff) {
        EXPECT_EQ(first.Ask(each).Result(), 403) << each.Row().Number(trheader::code);
        EXPECT_NE(staff.Ask(each).Result(), 403) << each.Row().Number(trheader::code);
    }
    for (const TrRequest& each : forFew) {
        EXPECT_EQ(colleague.Ask(each).Result(), 403) << each.Row().Number(trheader::code);
        EXPECT_EQ(stranger.Ask(each).Result(), 403) << each.Row().Number(trheader::code);
        EXPECT_NE(first.Ask(each).Result(), 403) << each.Row().Number(trheader::code);
    }
    for (const TrRequest& each : forColleagues) {
        EXPECT_EQ(stranger.Ask(each).Result(), 403) << each.Row().Number(trheader::code);
        EXPECT_FALSE(colleague.Ask(each).Failed()) << each.Row().Number(trheader::code);
    }
}

TEST_F(Operator, TellsEachCompanyHowItHidesItsCustomers) {
    server.Change([](Company& company) { company["company"].Find("id", "101")->Set("privacy", "3"); });
    Caller user(server, userId, Caller::Begins::AsStranger), other(server, dentist, Caller::Begins::AsStranger);
    EXPECT_EQ(user.Ask(LoginRequest(userId)).Text(tr0001::reply::masking), "0");
    EXPECT_EQ(other.Ask(LoginRequest(dentist)).Text(tr0001::reply::masking), "3");
}

TEST_F(Operator, TellsCallsThatWereMissedDuringAnother) {
    server.Change([](Company& company) {
        std::deque<Entry>& calls = company["calls"].entries;
        calls.clear();
        const auto add = [&](const char* begun, const char* answered, const char* ended) {
            Entry& call = calls.emplace_back();
            for (const auto& [column, text] : {std::pair{"begun", begun}, {"answered", answered}, {"ended", ended}})
                call.Set(column, *text ? CString("20240105") + text : CString());
            call.Set("user", userId);
            call.Set("direction", "in");
        };
        add("100000", "100000", "101000");
        add("100200", "100200", "100300");
        for (const char* moment : {"095900", "100500", "101000"}) add(moment, "", moment);
    });
    TrRequest request{6401, tr6401::length, nullptr};
    request.Text(tr6401::companyId, "100")
        .Number(tr6401::pageSize, 9)
        .Text(tr6401::from, "2024010509")
        .Text(tr6401::to, "2024010510");
    request.Text(tr6401::direction, "0").Text(tr6401::state, "0");
    const TrReply reply = Caller(server).Ask(request);
    CString states;
    for (const TrRow& call : reply.Rows(tr6401::reply::calls)) states += call.Text(tr6401::call::state) + " ";
    EXPECT_EQ(states, "21 22 11 11 21 ");
}
