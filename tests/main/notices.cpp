/*
 * Checks that PostedNotices shows its page once and complains once when the server refuses one
 * request and keeps promising more pages. OddServer answers by the code of each record and counts
 * what it is asked; the test logs in, shows the notices and compares those counts with the boxes
 * that came up. User and connection belong to the whole process, so the test closes the dialogs
 * and disconnects at its end.
 */
#include "transactions/notices.h"
#include "common/paths.h"
#include "main/server/PostedNotices.h"
#include "serverlink/Wirelink.h"
#include "store/Ledgerbase.h"
#include "tests/support/BoxReader.h"
#include "tests/support/ScriptedServer.h"
#include "transactions/TrWriter.h"
#include "uibase/dialog/opendialogs.h"

#include <gtest/gtest.h>

#include <atomic>

namespace {

// Tells nobody since when a company is registered. Its list of pages has one notice and never ends.
class OddServer {
public:
    // Atomic, as the test polls them while Answer may still be counting.
    std::atomic<int> lists = 0, blocks = 0, pages = 0;

    const char* Port() const { return m_server.Port(); }

private:
    void Answer(ScriptedServer::Connection& client) {
        for (std::string record = client.ReceiveRecord(); !record.empty(); record = client.ReceiveRecord()) {
            const int code = TrRow(record).Number(trheader::code);
            if (code == 9003) client.Send(AnswerTo(record, "000403", "", '0'));
            if (code == 9011) ++lists, client.Send(AnswerTo(record, "000000", "", '0'));
            // The keys run odd, even, odd, so the third block is the first to repeat a key.
            if (code == 9012) client.Send(AnswerTo(record, "000000", ++blocks % 2 ? "odd" : "even", '1'));
            if (code == 9013) ++pages;
        }
    }
    static std::string AnswerTo(const std::string& request, const char* result, const char* key, char more) {
        // The header of the request is kept, so the answer carries back what the asker put there.
        std::string record = request.substr(0, trheader::size);
        record.resize(tr9012::reply::notices.first + tr9012::reply::notices.rowLength, ' ');
        TrWriter reply(record.data(), static_cast<int>(record.size()));
        reply.Number(trheader::length, static_cast<double>(record.size()));
        reply.Number(trheader::bodyLength, static_cast<double>(record.size()) - 50);
        reply.Text(trheader::result, result).Text(tr9012::next.key, key).Text(trheader::more, CString(more, 1));
        if (more == '0') return record;
        TrWriter notice(record.data() + tr9012::reply::notices.first, tr9012::reply::notices.rowLength);
        notice.Text(tr9012::notice::key, "2024010500001").Text(tr9012::notice::from, "20240105");
        notice.Text(tr9012::notice::to, "99991231");
        // The comma writes the count through reply first, then returns record, which reply has
        // been filling in place.
        return reply.Text(tr9012::reply::notices.count, "01"), record;
    }

    // Declared last, so the counters exist before the first request and outlive the server.
    ScriptedServer m_server{[this](auto& client) { Answer(client); }};
};

TEST(PostedNotices, OpenOnceWhateverTheServerLeavesOut) {
    OddServer server;
    _ESUserInfo user;
    user.userId = "0215881001";
    SetUserInfo(user);
    AddSubUserInfo(user);
    SetCurrentID("0215881001", 10);
    ASSERT_TRUE(MTServerConnect(GetMainID(), nullptr, "127.0.0.1", server.Port()));
    const BoxReader boxes;
    PostedNotices notices;
    notices.Show();
    EXPECT_TRUE(Until([&] { return server.pages == 1 && !boxes.texts.empty(); }));
    EXPECT_TRUE(Until([&] { return server.lists == 1; })) << "of the other notices";
    EXPECT_EQ(server.pages, 1);
    // Asking stops at the third block, where the key "odd" comes back.
    EXPECT_EQ(server.blocks, 3);
    EXPECT_EQ(boxes.texts, std::vector<CString>{listIsIncomplete});
    CloseOpenDialogs();
    ServerDisConnectAll();
}

}  // namespace
