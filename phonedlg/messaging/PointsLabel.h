#pragma once

#include "store/records.h"
#include "uibase/requests/QuietQuestion.h"

class CESBaseDlgEx;

// The label that shows how many points the company has left for messages.
class PointsLabel {
public:
    PointsLabel(CESBaseDlgEx& window, int item, const _ESUserInfo& user) : m_window(window), m_item(item), m_user(user) {}
    void Refresh();

private:
    CESBaseDlgEx& m_window;
    const int m_item;
    const _ESUserInfo& m_user;
    QuietQuestion m_question;
};
