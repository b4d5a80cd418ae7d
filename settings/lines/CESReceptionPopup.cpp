/*
 * Lets the user choose the lines that pop up, on top of LineChoiceDialog, and supplies what puts
 * the choice into the store.
 */
#include "settings/lines/CESReceptionPopup.h"

#include "store/numbers.h"
#include "store/users.h"
#include "transactions/lines.h"

CESReceptionPopup::CESReceptionPopup()
    : LineChoiceDialog({.list = 2008, .save = 2009, .title = "수신팝업 회선 지정"},
                       {CurrentUser().userKey.Text(), CurrentUser().userId.Text()}, nullptr) {}

std::function<void()> CESReceptionPopup::WhenSaved() const {
    std::vector<_tagESTemplate> kept;
    for (const KeptRow* line : ChosenLines()) kept.push_back(ReadDesignatedLine(line->Row()));
    // Holds copies instead of the dialog, so it can run after the dialog has gone.
    return [kept, userId = m_user.userId.Text()] { SetPopupNumber(userId, 0, kept); };
}
