#pragma once

#include "outside/operator/Company.h"
#include "phonedlg/frame/CESWrapperDlg.h"
#include "tests/commondlg/LoggedInUser.h"
#include "tests/support/BoxReader.h"

#include <gtest/gtest.h>

// Phone windows of a user who is logged in at his operator's server.
class PhoneWindows : public testing::Test {
protected:
    ~PhoneWindows() override { CloseOpenDialogs(); }

    static CString Press(CWnd* dialog, int button) {  // and reads what the user is told
        BoxReader boxes;
        dialog->SendMessage(WM_BUTTON_CLICK, static_cast<WPARAM>(button));
        Until([&] { return !boxes.texts.empty(); });
        return boxes.texts.empty() ? CString() : boxes.texts.front();
    }
    CString Kept(const char* table, const char* column, const char* text, const char* wanted) {
        Company company(user.server.CompanyFile());
        const Entry* entry = company[table].Find(column, text);
        return entry ? entry->Text(wanted) : CString("none");
    }
    std::size_t Count(const char* table) {
        Company company(user.server.CompanyFile());
        return company[table].entries.size();
    }

    LoggedInUser user;
};
