/*
 * Runs the dialogs that find companies and users, with a logged-in member of staff, as a user
 * would. A dialog blocks the test until it closes, so a Visitor is set up before and works through
 * its steps by timer: wait for a number of rows, click, close. What the dialog returns is checked
 * after that.
 */
#include "finddlg/CFindCompanyDlg.h"
#include "finddlg/Sidebox.h"
#include "tests/support/LoggedInUser.h"
#include "tests/support/windows.h"
#include "uibase/dialog/finished.h"

#include <gtest/gtest.h>

#include <deque>

namespace {

enum Item { Choose = 4000, Close = 4001, Search = 4057, Users = 4087 };

// Uses the dialog that is open meanwhile, one step after the other; a step that returns false is tried again.
class Visitor {
public:
    using Step = std::function<bool(CWnd& window)>;

    explicit Visitor(std::deque<Step> steps)
        : m_steps(std::move(steps)), m_timer(SetTimer(nullptr, 0, 20, [this](HWND, TimerId) { GoOn(); })) {}
    // The timer's callback holds this object, so the timer goes first. Steps left over mean that
    // the dialog closed too early.
    ~Visitor() {
        KillTimer(nullptr, m_timer);
        EXPECT_TRUE(m_steps.empty());
    }

private:
    void GoOn() {
        auto* window = dynamic_cast<CESBaseDlgEx*>(CWnd::GetActiveWindow());
        // A message box isn't the dialog that the steps are for, so they wait until it is gone.
        if (!window || dynamic_cast<CESMessageBox*>(window) || m_steps.empty()) return;
        const Step step = m_steps.front();
        // Taken out before it runs, since a step may open a message box whose loop lets the timer
        // call GoOn again.
        m_steps.pop_front();
        if (!step(*window)) m_steps.push_front(step);
    }

    std::deque<Step> m_steps;
    TimerId m_timer;
};

class Staff : public testing::Test {
protected:
    LoggedInUser user{LoggedInUser::OperatorsStaff};
    CWnd owner;
};

TEST_F(Staff, FindACompanyBeyondTheFirstBlock) {
    // The choice is appended, so this entry has to survive.
    std::vector<CString> chosen = {"before"};
    const Visitor visitor({
        [](CWnd& window) { return RowCount(window, CompanySearch::Companies) == 20; },
        [](CWnd& window) {
            // What the user types for the next search is no part of this one.
            EditSetWindowText(window.GetDlgItem(CompanySearch::Searched), "약국", 0);
            // Reaching the end twice at once must add the next block once: 20 rows become 30.
            window.SendMessage(WM_GRID_SCROLLEND, CompanySearch::Companies);
            window.SendMessage(WM_GRID_SCROLLEND, CompanySearch::Companies);
            return true;
        },
        [](CWnd& window) { return RowCount(window, CompanySearch::Companies) == 30; },
        [](CWnd& window) { return Click(window, Search), true; },
        [](CWnd& window) { return RowCount(window, CompanySearch::Companies) == 1; },
        [](CWnd& window) { return window.PostMessage(WM_GRID_DBLCLK, CompanySearch::Companies, PackCell(0, 1)), true; },
    });
    EXPECT_EQ(ShowFindCompanyDlg(nullptr, &chosen), 1);
    ASSERT_EQ(chosen.size(), 2u);
    EXPECT_EQ(chosen.front(), "before");
    EXPECT_EQ(BareKey(chosen.back()), "214;하나약국");
}

TEST_F(Staff, FindCompaniesByTheDayOfTheirRegistration) {
    const Visitor visitor({
        [](CWnd& window) {
            ComboSetCurSel(window.GetDlgItem(CompanySearch::Kind), 1);
            // Sent by hand, as the dialog has to learn of a choice made from code.
            window.SendMessage(WM_COMBO_SELECT, CompanySearch::Kind);
            ComboSetWindowTextFormal(window.GetDlgItem(CompanySearch::From), "20240109");
            ComboSetWindowTextFormal(window.GetDlgItem(CompanySearch::To), "20240110");
            return Click(window, Search), true;
        },
        [](CWnd& window) { return RowCount(window, CompanySearch::Companies) == 3; },
        [](CWnd& window) { return window.PostMessage(WM_BUTTON_CLICK, Close), true; },
    });
    EXPECT_FALSE(ChooseCompany(owner));
}

TEST_F(Staff, ChooseAUserOfOneCompanyOnly) {
    const Visitor visitor({
        [](CWnd& window) { return RowCount(window, Users) == 2; },
        [](CWnd& window) {
            GridworkSetBodyFocusRow(window.GetDlgItem(Users), 1);
            // Posted, not sent, so that this step returns before the dialog closes.
            return window.PostMessage(WM_BUTTON_CLICK, Choose), true;
        },
    });
    const std::optional<FoundUser> found = ChooseUser(owner, "00000000101");
    ASSERT_TRUE(found);
    EXPECT_EQ(BareKey(found->key + " " + found->id + " " + found->name + " " + found->extension), "112 0222221002 오가람 702");
}

TEST_F(Staff, ARefusalIsToldAndNothingIsChosenFromAnEmptyList) {
    // With the user gone from the company's data, the search is refused and the list stays empty.
    user.ChangeCompany([](Company& company) { company["users"].Remove("id", "0215770001"); });
    // Declared before the visitor, whose first step refers to it.
    BoxReader boxes;
    const Visitor visitor({
        [&](CWnd&) { return boxes.texts.size() == 1; },
        [](CWnd& window) { return Click(window, Choose), true; },
        [](CWnd& window) { return window.PostMessage(WM_BUTTON_CLICK, Close), true; },
    });
    EXPECT_FALSE(ChooseCompany(owner));
    EXPECT_EQ(boxes.texts, (std::vector<CString>{"로그인하지 않은 사용자의 요청입니다.", "선택된 회사가 없습니다"}));
}

}  // namespace
