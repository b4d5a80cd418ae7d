/*
 * Lets LongMemos fetch memos for a small dialog and checks what arrives and in which order. The
 * dialog hands each reply to Take and keeps the memos that this gives back. Replies come one by
 * one, so the tests wait until IsBusy is false before they look.
 */
#include "commondlg/calls/LongMemos.h"

#include "common/days.h"
#include "tests/support/BoxReader.h"
#include "tests/support/LoggedInUser.h"
#include "uibase/dialog/opendialogs.h"

#include <gtest/gtest.h>

namespace {

const CString today = WriteDay(GetLocalTime());

const DialogForm form("", 100, 50, {});

class MemoReader : public CESBaseDlgEx {
public:
    MemoReader() : CESBaseDlgEx(form) {}

    LongMemos memos{*this};
    std::vector<CallMemo> read;

protected:
    const MessageTable& Messages() const override {
        // Built on the table of the base class, so that its messages are still handled.
        static const MessageTable table = MessageTable::After(Table()).On(WM_SERVER_REPLY, 3028, &MemoReader::OnMemo);
        return table;
    }

private:
    void OnMemo(const TrReply& reply) {
        if (const auto memo = memos.Take(reply)) read.push_back(*memo);
    }
};

TEST(LongMemos, ComeOneAfterAnotherAndFirstTheOneThatTheUserWaitsFor) {
    LoggedInUser user;
    auto* reader = OpenDialog<MemoReader>();
    reader->memos.Fetch({"3", "4"}, today);
    // The second list takes the place of the first: neither 3 nor 4 may be read.
    reader->memos.Fetch({"1", "8", "12"}, today);
    reader->memos.FetchNext("12");
    EXPECT_TRUE(Until([&] { return !reader->memos.IsBusy(); }));
    ASSERT_EQ(reader->read.size(), 3u);
    // The keys 1, 12 and 8 in a row. The memo asked for with FetchNext comes before 8, but after
    // 1.
    EXPECT_EQ(reader->read[0].callKey + reader->read[1].callKey + reader->read[2].callKey, "1128");
    EXPECT_GT(reader->read[0].text.GetLength(), 100);
    EXPECT_EQ(reader->read[1].text, "토요일 10시에 검안을 예약했습니다.");
    CloseOpenDialogs();
}

TEST(LongMemos, StopAtARefusal) {
    LoggedInUser user;
    auto* reader = OpenDialog<MemoReader>();
    BoxReader boxes;
    // Call 99 is refused, and the rest of the list is given up with it, so memo 1 is never read. A
    // later FetchNext still works, and the refusal is shown just once.
    reader->memos.Fetch({"99", "1"}, today);
    EXPECT_TRUE(Until([&] { return !reader->memos.IsBusy(); }));
    reader->memos.FetchNext("12");
    EXPECT_TRUE(Until([&] { return !reader->memos.IsBusy(); }));
    EXPECT_EQ(boxes.texts, std::vector<CString>{"통화를 찾을 수 없습니다. 목록을 다시 조회하세요."});
    ASSERT_EQ(reader->read.size(), 1u);
    EXPECT_EQ(reader->read[0].callKey, "12");
    CloseOpenDialogs();
}

}  // namespace
