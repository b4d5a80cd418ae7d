/*
 * Shows two message alarms while the user types in another window, and closes one with a real
 * mouse click. The focus must stay in the editor throughout.
 */
#include "phonedlg/messaging/CVOVarezMsgAlarm.h"
#include "tests/support/messages.h"
#include "tests/support/RealInput.h"
#include "transactions/events.h"
#include "transactions/TrRecord.h"

#include <gtest/gtest.h>

TEST(MessageAlarm, IsClosedWhileTheUserTypesElsewhere) {
    RealInput input;
    CWnd editor;
    editor.CreateEx(0, "Edit", "", WS_POPUP | WS_VISIBLE, CRect(50, 50, 350, 90), nullptr);
    editor.SetFocus();
    input.Type("a");
    TrRecord event(trevent::message, tr0903::length);
    event.Text(tr0903::sender, "01012345678").Text(tr0903::text, "네");
    event.Text(tr0903::messageKey, "1");
    // The message key decides: the same key shows no second window, another key does.
    const auto* first = CVOVarezMsgAlarm::Show(TrReply(event.Record()));
    EXPECT_FALSE(CVOVarezMsgAlarm::Show(TrReply(event.Record()))) << "another of the user's lines hears of it, too";
    event.Text(tr0903::messageKey, "2");
    auto* second = CVOVarezMsgAlarm::Show(TrReply(event.Record()));
    const CRect below = first->GetWindowRect(), place = second->GetWindowRect();
    EXPECT_LE(place.bottom, below.top) << "both can be read";
    input.Type("b");
    // The handle is kept because the window object may not outlive the click.
    const HWND window = second->m_hWnd;
    const int corner = alertlook::Scaled(AlertLookFor('M').band / 2);
    input.Click({place.right - corner, place.top + corner});
    EXPECT_TRUE(Until([&] { return !IsWindow(window); }));
    input.Type("c");
    // The editor doesn't get the focus again after the click, so "abc" proves that it was never
    // lost.
    EXPECT_TRUE(Until([&] { return editor.GetWindowText() == "abc"; }));
    CVOVarezMsgAlarm::CloseAll();
}
