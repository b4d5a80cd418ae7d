#pragma once

#include "settings/lines/LineChoiceDialog.h"
#include "store/users.h"

// The lines to which one line hands its calls back. Users change their own.
class CESRotatePopup : public LineChoiceDialog {
public:
    CESRotatePopup(CWnd* parent, const CString& userKey, const CString& userId)
        : LineChoiceDialog({.list = 2010, .save = 2011, .title = "돌려주기 회선 지정"}, {userKey, userId, userId == GetCurrentID()},
                           parent) {}
};
