/*
 * Sends pages of notices to the server and fetches them back, through a bare dialog that has no
 * controls. Mover joins an upload and a fetch and keeps the page once it is whole. One test
 * compares the bytes, one puts a tap in between that answers with pieces without end, and one
 * presses the buttons of the real window while no page is chosen.
 */
#include "notices/pages/advform.h"
#include "notices/pages/CESNoticeAdv.h"
#include "tests/support/BoxReader.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/WireTap.h"
#include "transactions/notices.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/opendialogs.h"

#include <gmock/gmock.h>

using namespace noticepages;
using testing::ElementsAre;

namespace {

// A window that only fetches and uploads.
class Mover : public CESBaseDlgEx {
public:
    Mover() : CESBaseDlgEx(Form()) {}

    PageUpload upload{*this, [](int, int) {}};
    PageFetch fetch{*this, PendingReply::Input::Free};
    std::string fetched;

protected:
    static const DialogForm& Form() {
        static const DialogForm form("", 10, 10, {});
        return form;
    }
    const MessageTable& Messages() const override {
        // Adds the replies with pieces of a page to what the base class handles already.
        static const MessageTable table = MessageTable::After(Table()).On(WM_SERVER_REPLY, 9013, &Mover::OnPage);
        return table;
    }

private:
    void OnPage(const TrReply& reply) {
        // Take gives null while pieces are still to come, so fetched stays empty until the page is
        // whole; the tests wait for that.
        if (const std::string* page = fetch.Take(reply)) fetched = *page;
    }
};

class Pages : public testing::Test {
protected:
    // Closes the windows before the user and his server go, as members are destroyed after this
    // body.
    ~Pages() override { CloseOpenDialogs(); }
    LoggedInUser user{LoggedInUser::OperatorsStaff};
};

TEST_F(Pages, ComeBackByteForByteAsTheyWentOut) {
    auto* mover = OpenDialog<Mover>();
    // Two sizes a single byte apart and a much larger one.
    for (const std::size_t size : {3500U, 3501U, 20'000U}) {
        std::string page(size, '\0');
        // Since 31 is odd, 256 bytes in a row hold all 256 values, zero among them: 0, 31, 62 and
        // so on.
        for (std::size_t i = 0; i < size; ++i) page[i] = static_cast<char>(i * 31 % 256);
        TrRequest notice(9014, tr9014::length, mover->m_hWnd);
        notice.Text(tr9014::operation, "1").Text(tr9014::from, "20240101").Text(tr9014::to, "20240131");
        bool isDone = false;
        // The callback writes to a local variable, which is why the loop must not go on before it
        // was called.
        mover->upload.Begin(notice, {page, "html"}, [&] { isDone = true; });
        ASSERT_TRUE(Until([&] { return isDone; }));
        // Otherwise the wait below would be content with the page of the round before.
        mover->fetched.clear();
        Company company(user.server.CompanyFile());
        const Entry& kept = company["html-notices"].entries.back();
        // Builds the key from the day and a sequence of five digits: registered on 20240105 with
        // sequence 1 gives 2024010500001.
        mover->fetch.Begin(kept.Text("registered").Left(8) + CString::Formatted("%05d", std::atoi(kept.Text("sequence"))));
        ASSERT_TRUE(Until([&] { return !mover->fetched.empty(); }));
        // Compared as a bool, so that a failure prints the size and not thousands of raw bytes.
        EXPECT_EQ(mover->fetched == page, true) << size;
    }
}

TEST_F(Pages, ThatNeverEndAreGivenUp) {
    const WireTap tap(user.server, [](std::string& request) -> std::optional<std::string> {
        // No answer of our own: other requests go on to the server.
        if (TrRow(request).Text(trheader::code) != "9013") return std::nullopt;
        // Ends where the piece would begin, so each record brings no bytes but says that more
        // follow. The place for replies is copied from the request, so that they reach the window
        // that asked.
        TrRecord nothing(9013, tr9013::reply::piece);
        nothing.Bytes(trheader::replyTo, TrRow(request).Bytes(trheader::replyTo)).Text(trheader::more, "1");
        std::string answer;
        // 5001 records, sent as one answer to a single request.
        for (int pieces = 0; pieces <= 5000; ++pieces) answer.append(nothing.Record(), static_cast<std::size_t>(nothing.Length()));
        return answer;
    });
    ASSERT_TRUE(ConnectAndLogIn(GetCurrentID(), tap.Port()));
    BoxReader boxes;
    OpenDialog<Mover>()->fetch.Begin("2024010100001");
    EXPECT_TRUE(Until([&] { return !boxes.texts.empty(); }));
    EXPECT_THAT(boxes.texts, ElementsAre(listIsIncomplete));
}

TEST_F(Pages, NoNoticeGoesOutWithoutAPage) {
    auto* window = OpenDialog<CESNoticeAdv>();
    // With a title filled in, the missing page is what the first box is about.
    EditSetWindowText(window->GetDlgItem(Title), "제목", 1);
    BoxReader boxes;
    for (const int button : {RegisterButton, ChangeButton}) window->SendMessage(WM_BUTTON_CLICK, static_cast<WPARAM>(button));
    // One box for each button, in the order they were pressed.
    EXPECT_THAT(boxes.texts, ElementsAre("공지할 페이지를 [화일 열기]로 선택하세요", "수정할 데이타를 선택하세요"));
}

}  // namespace
