/*
 * Tests the window in which a request to be called back is settled. Open builds the row that a
 * list would hand over, the tests press the window's buttons by their ids, and the outcome is read
 * in three places: the texts of the message boxes, what the list window was told, and the stored
 * tables. Saving may take two steps, first the request and then a new customer, and many tests are
 * about what happens between them.
 */
#include "transactions/callbacks.h"
#include "controls/edit/Typefield.h"
#include "phonedlg/callbacks/CVOVarezCallback.h"
#include "store/Ledgerbase.h"
#include "tests/phonedlg/PhoneWindows.h"
#include "tests/support/LateAnswer.h"
#include "uibase/dialog/mainwindow.h"

namespace {

enum Item { CallButton = 4001, SaveButton = 4029, Name = 4068, Memo = 4070, Done = 4071, Cancelled = 4073 };

// Stands in for the list that opened the window and notes what it is told. It is never shown; only
// its handle is needed.
class List : public CWnd {
public:
    List() { CreateEx(0, "", "", WS_POPUP, CRect(), nullptr); }
    std::vector<std::pair<WPARAM, CString>> told;

protected:
    LRESULT WindowProc(UINT message, WPARAM wParam, LPARAM lParam) override {
        // The text is copied at once, since the pointer belongs to the sender and need not outlive
        // the message.
        if (message == WM_OPEN_FUNCTION) told.emplace_back(wParam, reinterpret_cast<const char*>(lParam));
        return CWnd::WindowProc(message, wParam, lParam);
    }
};

class CallBack : public PhoneWindows {
protected:
    // Takes state and done from the store, so the window starts with what the server holds at that
    // moment. A later change in the store is unknown to it.
    CVOVarezCallback& Open(const char* key, const char* number, const char* company = "") {
        // A row has fixed columns, so it begins as blanks in its full length and the writer fills
        // in the fields. Those not written stay blank.
        std::string request(static_cast<std::size_t>(tr3020::reply::requests.rowLength), ' ');
        TrWriter row(request.data(), static_cast<int>(request.size()));
        row.Text(tr3020::request::key, key).Text(tr3020::request::number, number).Text(tr3020::request::company, company);
        row.Text(tr3020::request::state, Kept("callbacks", "key", key, "state"));
        // The first 8 characters are the date and the rest the time: 20260102030405 becomes
        // 20260102 and 030405. The word "none" leaves both blank.
        const CString done = Kept("callbacks", "key", key, "done");
        if (done != "none") row.Text(tr3020::request::doneDate, done.Left(8)).Text(tr3020::request::doneTime, done.Mid(8));
        return *OpenPhoneWindow<CVOVarezCallback>(request, list.m_hWnd);
    }

    List list;
};

// The request is saved before the customer. When the customer without a name is refused, the list
// has already been told once and the window stays open; the next save completes the customer and
// closes it.
TEST_F(CallBack, IsSavedWhenTheNewCustomerIsSavedToo) {
    CVOVarezCallback& phone = Open("0000000004", "031-333-4444");
    EXPECT_EQ(Press(&phone, SaveButton), "처리여부를 선택하세요");
    phone.SendMessage(WM_BUTTON_CLICK, Done);
    EXPECT_TRUE(list.told.empty()) << "nothing is saved yet";

    phone.SendMessage(WM_FIELD_SETFOCUS, Name);
    EditSetWindowText(phone.GetDlgItem(Name), "", 1);
    EXPECT_EQ(Press(&phone, SaveButton), "이름이 없는 고객은 저장할 수 없습니다.");
    ASSERT_TRUE(FirstOpenPhone<CVOVarezCallback>());
    EXPECT_EQ(list.told.size(), 1u) << "nobody needs to call again";
    EditSetWindowText(phone.GetDlgItem(Name), "한여름", 1);
    EXPECT_EQ(Press(&phone, SaveButton), "저장 완료");
    EXPECT_TRUE(Until([] { return !FirstOpenPhone<CVOVarezCallback>(); }));

    EXPECT_EQ(Kept("callbacks", "key", "0000000004", "state"), "1");
    EXPECT_EQ(Kept("customers", "phone", "0313334444", "name"), "한여름");
    EXPECT_EQ(list.told.back(), std::make_pair(WPARAM{0x00010001}, CString("0000000004")));
}

// Two reasons not to add a customer: the number is already known, or the request is cancelled. The
// count is taken before both and must be the same after them.
TEST_F(CallBack, RegistersNobodyWhoIsKnownOrWhoseRequestIsCancelled) {
    const std::size_t before = Count("customers");
    CVOVarezCallback* phone = &Open("0000000003", "01012345678", "푸른서점");
    phone->SendMessage(WM_BUTTON_CLICK, Done);
    EXPECT_EQ(Press(phone, SaveButton), "저장 완료");
    phone = &Open("0000000004", "0313334444");
    phone->SendMessage(WM_BUTTON_CLICK, Cancelled);
    EXPECT_EQ(Press(phone, SaveButton), "저장 완료");
    EXPECT_EQ(Kept("callbacks", "key", "0000000004", "state"), "3");
    EXPECT_EQ(Count("customers"), before);
}

TEST_F(CallBack, IsSavedThoughItsWindowIsClosedMeanwhile) {
    CVOVarezCallback& phone = Open("0000000004", "0313334444");
    phone.SendMessage(WM_BUTTON_CLICK, Done);
    // Sent directly and not through Press, so that the window can be closed before the answer is
    // there.
    phone.SendMessage(WM_BUTTON_CLICK, SaveButton);
    BoxReader boxes(BoxReader::No);
    phone.CloseDialog();
    EXPECT_TRUE(Until([] { return GetOpenWindows().empty(); }));
    // Exactly one box: closing asks nothing while the save is under way, and its success is still
    // reported.
    EXPECT_EQ(boxes.texts, std::vector<CString>{"저장 완료"});
    EXPECT_EQ(Kept("callbacks", "key", "0000000004", "state"), "1");
}

TEST_F(CallBack, RegistersTheCustomerAlsoAfterALateAnswer) {
    CVOVarezCallback& phone = Open("0000000004", "0313334444");
    // Set up before the save, so that the answer with the code 3015 is held back until Release.
    LateAnswer late(user, [](const TrRow& row) { return row.Text(trheader::code) == "3015"; });
    phone.SendMessage(WM_BUTTON_CLICK, Done);
    const BoxReader boxes(BoxReader::Yes);
    phone.SendMessage(WM_BUTTON_CLICK, SaveButton);
    late.LetTimePass(phone);
    phone.SendMessage(WM_BUTTON_CLICK, SaveButton);  // which looks first
    late.Release();
    EXPECT_TRUE(Until([] { return !FirstOpenPhone<CVOVarezCallback>(); }));
    EXPECT_EQ(Kept("callbacks", "key", "0000000004", "state"), "1");
    // No name was typed, so the customer gets one made of the number and "-고객".
    EXPECT_EQ(Kept("customers", "phone", "0313334444", "name"), "0313334444-고객");
}

TEST_F(CallBack, MayEndWithTheProgramWhileItSaysThatItIsSaved) {
    CVOVarezCallback& phone = Open("0000000004", "0313334444", "한빛");
    phone.SendMessage(WM_BUTTON_CLICK, Done);
    phone.SendMessage(WM_BUTTON_CLICK, SaveButton);
    // The box that reports the save disables the parent and runs its own message loop, in which
    // this timer goes on firing. Destroying the parent there is like ending the program with the
    // box open. The window is looked up first, so phone is not touched once it has gone.
    const TimerId end = SetTimer(nullptr, 0, 20, [&](HWND, TimerId) {
        if (FirstOpenPhone<CVOVarezCallback>() && !phone.GetParent()->IsWindowEnabled()) phone.GetParent()->DestroyWindow();
    });
    EXPECT_TRUE(Until([] { return !FirstOpenPhone<CVOVarezCallback>(); }));
    // The timer's function refers to phone, a local of this test, and must not fire after it.
    KillTimer(nullptr, end);
    EXPECT_EQ(Kept("callbacks", "key", "0000000004", "state"), "1");
}

// A blank typed while a button has the focus presses that button. The focus therefore has to
// return to the memo after a click on the call button, or the next blank would dial again.
TEST_F(CallBack, HasTheKeyboardWhereATypedBlankDialsNobody) {
    CVOVarezCallback& phone = Open("0000000004", "0313334444");
    // The focus lies in a child of the memo field, not in the field itself.
    const auto isInMemo = [&] { return phone.GetDlgItem(Memo)->IsChild(CWnd::GetFocus()); };
    EXPECT_TRUE(Until(isInMemo));
    phone.GetDlgItem(CallButton)->SetFocus();  // as a click does
    Press(&phone, CallButton);
    EXPECT_TRUE(Until(isInMemo));
}

// The store changes after the window was opened, so the window's own row is out of date. Saving
// must then ask first, and a result of 0 from Find means that the box begins with the question.
TEST_F(CallBack, AsksBeforeAColleaguesSecondTryIsWrittenOver) {
    CVOVarezCallback& phone = Open("0000000004", "0313334444");
    user.ChangeCompany([](Company& company) { company["callbacks"].Find("key", "0000000004")->Set("done", "20260102030405"); });
    phone.SendMessage(WM_BUTTON_CLICK, Done);
    EXPECT_EQ(Press(&phone, SaveButton, BoxReader::No).Find("다른 사용자가 이미 처리했습니다"), 0);
}

// The server knows no request with this key. The window stays open with what was entered, and the
// list hears nothing, as nothing was saved.
TEST_F(CallBack, SaysWhyItIsRefused) {
    CVOVarezCallback& phone = Open("0000000099", "0313334444");
    phone.SendMessage(WM_BUTTON_CLICK, Done);
    EXPECT_EQ(Press(&phone, SaveButton), "콜백 요청을 찾을 수 없습니다. 목록을 다시 조회하세요.");
    EXPECT_TRUE(FirstOpenPhone<CVOVarezCallback>());
    EXPECT_TRUE(list.told.empty());
}

}  // namespace
