#pragma once

#include "uibase/requests/Saving.h"

// Asks for a new name of the counselling types and saves it. IDOK: the server has it.
class CESStatsResultName : public CESBaseDlgEx {
public:
    enum Item { Name = 4106, SaveButton = 4048, CloseButton = 4073 };
    CESStatsResultName(CWnd* parent, const CString& savedId);
    bool HasUnsaved() const override { return TypedText(Name) != m_known; }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void Save();

    CString m_savedId;
    CString m_known;  // what was typed when it was saved
    Saving m_saving{*this, Saving::Doubles};
};
