/*
 * Tests the dialogs that order the permitted lines and the speed dial keys of a lamp panel, and
 * the panel's own view of those keys. A list comes from the server, is changed on screen and is
 * written back by Save; Rows shows it as the user sees it, Saved as the company file holds it. A
 * place may be empty, and such gaps must survive both ways. Tests wait for the rows before
 * changing them, and AnswerBy lets them see what a refused request does.
 */
#include "phonedlg/blf/CESDialSubScrMain.h"
#include "phonedlg/blf/lists/CESBLFPermit.h"
#include "phonedlg/blf/lists/CESDialPermit.h"
#include "store/Ledgerbase.h"
#include "tests/phonedlg/PhoneWindows.h"
#include "tests/support/windows.h"
#include "transactions/busylamps.h"
#include "transactions/lines.h"
#include "uibase/lists/listeditems.h"

namespace {

enum Item { Ordered = 4089, Blocked = 4088, SaveButton = 4192 };

class LampLists : public PhoneWindows {
protected:
    LampLists() { SetBLFUseFlag(user.id, 1); }

    // Puts a blank after each cell and "| " after each row, so an empty third place reads "3  | "
    // with two columns and "3   | " with three.
    static CString Rows(CWnd& window, int grid, std::initializer_list<int> columns) {
        CString all;
        CWnd* list = window.GetDlgItem(grid);
        for (int row = 0; row < GridworkGetRowCount(list); ++row) {
            for (const int column : columns) all += CellText(list, row, column) + " ";
            all += "| ";
        }
        return all;
    }
    // Gives the user's entries in file order, with keys cut to their bare form: 00000000011
    // becomes 11.
    CString Saved(const char* table, const char* place, const char* text) {
        ::Company company(user.server.CompanyFile());
        CString all;
        for (const Entry& entry : company[table].entries)
            if (SameText(entry.Text("user"), "00000000011"))
                all += entry.Text(place) + " " + CString(BareKey(entry.Text(text))) + "| ";
        return all;
    }
};

TEST_F(LampLists, PermittedLinesKeepTheirPlacesAndTheLinesOfOtherCompanies) {
    auto* lines = OpenDialog<CESBLFPermit>(nullptr, CString(user.id));
    EXPECT_TRUE(Until([&] { return GridworkGetRowCount(lines->GetDlgItem(Ordered)) == 4; }));
    EXPECT_EQ(Rows(*lines, Ordered, {1, 2, 4}), "1 이바다 602 | 2 박소리 603 | 3   | 4 윤바른 타회사 | ");
    // Moves the last line up from place 4 to 3, past the gap. The next click takes out the first
    // row, and the rest move up to 1, 2 and an empty 3.
    ClickCell(*lines, Ordered, 3, 5);
    ClickCell(*lines, Ordered, 0, 7);
    EXPECT_EQ(Rows(*lines, Ordered, {1, 2}), "1 박소리 | 2 윤바른 | 3  | ");
    EXPECT_EQ(Rows(*lines, Blocked, {1}).Left(9), "이바다 | ") << "what is taken out stands first";
    EXPECT_EQ(Press(lines, SaveButton), "저장이 완료되었습니다.\r\n회선을 추가/삭제한 경우 Pelta 재실행 바랍니다.");
    EXPECT_TRUE(Until([] { return !FirstOpen<CESBLFPermit>(); }));
    // Place 0 holds 11, the same key as the user's, which the list does not show. The empty place
    // 3 is not written.
    EXPECT_EQ(Saved("lamps", "order", "line"), "0 11| 1 13| 2 111| ");
    EXPECT_EQ(GetBLFUseCnt(user.id), 4);
    EXPECT_TRUE(IsBLFAllowNumber(user.id, "0222221001"));
}

TEST_F(LampLists, SpeedDialKeysAreFoundTypedAndSaved) {
    enum { Customers = 4090, Search = 4053, Typed = 4091, AddRows = 4075, Take = 4064 };
    SetDialUseFlag(user.id, 1);
    auto* keys = OpenDialog<CESDialPermit>(nullptr, CString(user.id));
    EXPECT_TRUE(Until([&] { return GridworkGetRowCount(keys->GetDlgItem(Ordered)) == 3; }));
    EXPECT_EQ(Rows(*keys, Ordered, {1, 2, 3}), "1 최민준 010-1234-5678 | 2   | 3 정서연 010-2345-6789 | ");

    keys->SendMessage(WM_BUTTON_CLICK, Search);
    CWnd *customers = keys->GetDlgItem(Customers), *typed = keys->GetDlgItem(Typed);
    EXPECT_TRUE(Until([&] { return GridworkGetRowCount(customers) > 2; }));
    GridworkSetBodyCheckBox(customers, 1, 0, 1, 0);
    CString found;
    // Reads the name of the ticked customer, so the checks below do not depend on who stands in
    // that row.
    GridworkGetItemData(customers, 1, 2, &found);
    // Pressed twice for two rows, of which only the first is filled in.
    keys->SendMessage(WM_BUTTON_CLICK, AddRows);
    keys->SendMessage(WM_BUTTON_CLICK, AddRows);
    GridworkSetBodyText(typed, 0, 1, "꽃집", -1, 0);
    GridworkSetBodyText(typed, 0, 2, "02-333-4444", -1, 0);
    keys->SendMessage(WM_BUTTON_CLICK, Take);
    EXPECT_EQ(GridworkGetRowCount(typed), 1) << "the one without a number stays";
    EXPECT_EQ(Rows(*keys, Ordered, {2}), "최민준 |  | 정서연 | " + found + " | 꽃집 | ");

    // Setting the text does not count as typing, so the end of the edit is sent by hand. The fifth
    // key goes to place 2, and the gap and the keys behind it move down by one.
    GridworkSetBodyText(keys->GetDlgItem(Ordered), 4, 1, "2", -1, 0);
    keys->SendMessage(WM_GRID_EDITEND, Ordered, PackCell(4, 1));
    EXPECT_EQ(Rows(*keys, Ordered, {1, 2}), "1 최민준 | 2 꽃집 | 3  | 4 정서연 | 5 " + found + " | ");
    Press(keys, SaveButton);
    EXPECT_TRUE(Until([] { return !FirstOpen<CESDialPermit>(); }));
    // Place 3 is empty and therefore missing here, while 4 and 5 keep their numbers.
    EXPECT_EQ(Saved("speed-dial", "position", "name"), "1 최민준| 2 꽃집| 4 정서연| 5 " + found + "| ");
    // The number typed as 02-333-4444 is stored as bare digits.
    EXPECT_EQ(Kept("speed-dial", "name", "꽃집", "number"), "023334444");
}

TEST_F(LampLists, SpeedDialKeysAreSetByWhoHasNoneYet) {
    SetDialUseFlag(user.id, 1);
    // Refuses just the reading of the keys; other requests get no made-up answer.
    AnswerBy([](const std::string& request) {
        const TrRow row(request);
        const bool isRead = row.Text(trheader::code) == "9208" && row.Text(tr9208::mode) == "1";
        return isRead ? std::optional(WireTap::Refused(request)) : std::nullopt;
    });
    // If the user is known to have no keys, a refused read means an empty list that may be saved.
    // If he has 3, it is an error: a box appears and Save stays off, so the unseen keys cannot be
    // overwritten.
    for (const int known : {0, 3}) {
        SetDialUseCnt(user.id, known);
        const BoxReader boxes;
        auto* keys = OpenDialog<CESDialPermit>(nullptr, CString(user.id));
        ASSERT_TRUE(Until([&] { return !keys->HoldsInput(); }));
        EXPECT_EQ(keys->GetDlgItem(SaveButton)->IsWindowEnabled(), known == 0);
        EXPECT_EQ(boxes.texts.empty(), known == 0);
        keys->DestroyWindow();
    }
}

TEST_F(LampLists, SpeedDialKeysLeaveThePanelWithTheLastOfThem) {
    SetDialUseCnt(user.id, 2);
    CWnd panel;
    panel.Create("", "", WS_POPUP | WS_VISIBLE, CRect(0, 0, 160, 545), nullptr, 0);
    CESDialSubScrMain keys(PanelShape::Window, 10);
    keys.Open(panel, {{}, {}, panel.GetClientRect(), 5});
    // Two keys take three places, as the gap between them counts.
    ASSERT_TRUE(Until([&] { return keys.UsedPlaces() == 3; }));
    AnswerBy([](const std::string& request) {
        return TrRow(request).Text(trheader::code) == "9208" ? std::optional(WireTap::Refused(request)) : std::nullopt;
    });
    const BoxReader boxes;
    // The read is refused while 2 keys are known, so the keys shown stay and the user is told.
    // With 0 known, the same refusal empties the panel without another box.
    keys.Refresh();
    ASSERT_TRUE(Until([&] { return boxes.texts.size() == 1; })) << "he has some";
    EXPECT_EQ(keys.UsedPlaces(), 3);
    SetDialUseCnt(user.id, 0);
    keys.Refresh();
    EXPECT_TRUE(Until([&] { return keys.UsedPlaces() == 0; }));
    EXPECT_EQ(boxes.texts.size(), 1u);
}

TEST_F(LampLists, NothingIsSavedBeforeTheSavedListHasCome) {
    const CString before = Saved("lamps", "order", "line");
    auto* lines = OpenDialog<CESBLFPermit>(nullptr, CString(user.id));
    // Sent before the rows have come; saving the still empty list would wipe out what the server
    // has.
    lines->SendMessage(WM_BUTTON_CLICK, SaveButton);
    EXPECT_TRUE(Until([&] { return GridworkGetRowCount(lines->GetDlgItem(Ordered)) == 4; }));
    EXPECT_EQ(Saved("lamps", "order", "line"), before);
}

// Spoils the first request that carries the list by naming another user, so the server refuses it
// once. The save before it and all later ones go out as the base class builds them.
class RefusedOnce : public CESBLFPermit {
public:
    using CESBLFPermit::CESBLFPermit;

protected:
    TrRequest SaveRequest(bool withList) const override {
        TrRequest request = CESBLFPermit::SaveRequest(withList);
        // withList is asked first, so the step without a list does not use up the flag.
        if (withList && std::exchange(m_isNext, false)) request.Text(tr9206::userKey, "00000000099");
        return request;
    }

private:
    mutable bool m_isNext = true;
};

TEST_F(LampLists, StayOpenWhenTheSecondStepOfTheirSaveIsRefused) {
    auto* lines = OpenDialog<RefusedOnce>(nullptr, CString(user.id));
    EXPECT_TRUE(Until([&] { return GridworkGetRowCount(lines->GetDlgItem(Ordered)) == 4; }));
    EXPECT_EQ(Press(lines, SaveButton), "권한이 없습니다.");
    ASSERT_TRUE(FirstOpen<CESBLFPermit>());
    // The first step has already cleared the old list, so the open dialog is now the one place
    // that still has it.
    EXPECT_EQ(Saved("lamps", "order", "line"), "");
    Press(lines, SaveButton);
    EXPECT_TRUE(Until([] { return !FirstOpen<CESBLFPermit>(); }));
    EXPECT_EQ(Saved("lamps", "order", "line"), "0 11| 1 12| 2 13| 4 111| ");
}

}  // namespace
