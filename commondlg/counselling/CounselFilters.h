#pragma once

#include "store/records.h"
#include "uibase/requests/PendingReply.h"

// The combos by which talks with customers are sorted out: who talked, and the company's codes, of which those of a lower level
// follow what is chosen above.
class CounselFilters {
public:
    explicit CounselFilters(CESBaseDlgEx& dialog) : m_dialog(dialog) {}

    void Load(const _ESUserInfo& user);    // who talks is the user at first
    bool TakeUsers(const TrReply& reply);  // true: now all are there
    void TakePlainCodes(const TrReply& reply);
    void TakeLevel(const TrReply& reply);
    void Pick(WPARAM combo);  // WM_COMBO_SELECT

    void WriteTo(TrRequest& search) const;
    CString UserName(const CString& key) const;  // the key itself: not one of the company's

private:
    void AskForPlainCodes(int list);
    void AskForLevel(int level, const CString& parent);
    void AddCodes(int combo, const std::vector<TrRow>& codes);
    void KeepFirst(int combo);
    CString CodeOf(int combo) const;

    CESBaseDlgEx& m_dialog;
    _ESUserInfo m_user;
    PendingReply m_users{m_dialog, PendingReply::Input::Free}, m_plainCodes{m_dialog, PendingReply::Input::Free};
    PendingReply m_levelCodes{m_dialog, PendingReply::Input::Free};
    int m_list = 0, m_level = 0;  // being loaded
};
