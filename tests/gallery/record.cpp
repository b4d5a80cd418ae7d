/*
 * Checks that a saved name comes back when the window is opened anew. The first round finds the
 * field empty and saves one name; the second has to find that name before it saves another.
 */
#include "tests/gallery/SampleRecordDialog.h"
#include "tests/support/BoxReader.h"
#include "tests/support/LoggedInUser.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CTypefieldMng.h"
#include "uibase/dialog/opendialogs.h"

#include <gtest/gtest.h>

TEST(SampleRecord, IsLoadedSavedAndLoadedAgain) {
    LoggedInUser user;
    CString text;
    for (const char* name : {"문의", "접수"}) {
        CWnd* sample = OpenDialog<SampleRecordDialog>();
        // Only the reply enables this button, so from then on the field holds what was loaded.
        ASSERT_TRUE(Until([=] { return IsButtonEnabled(sample->GetDlgItem(SampleRecordDialog::SaveButton)) != 0; }));
        EditGetEditText(sample->GetDlgItem(SampleRecordDialog::Name), &text);
        EXPECT_EQ(text, CString(name) == "접수" ? "문의" : "");
        EditSetWindowText(sample->GetDlgItem(SampleRecordDialog::Name), name, 1);
        EXPECT_EQ(Press(sample, SampleRecordDialog::SaveButton), "저장되었습니다.");
        CloseOpenDialogs();
    }
}
