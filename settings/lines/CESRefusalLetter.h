#pragma once

#include "transactions/KeptRow.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/Saving.h"

// The company's line for those who want no more advertisements: what messages name at their end.
class CESRefusalLetter : public CESBaseDlgEx {
public:
    enum Item { SaveButton = 4048, Line = 4050 };
    CESRefusalLetter();
    bool HasUnsaved() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    TrRequest Request(const char* mode) const;
    void Show(const KeptRow& line);
    void OnTyped(GridCell cell);
    void Save();
    CGridworkMng& List() const { return Control<CGridworkMng>(Line); }

    KeptRow m_line, m_saved;  // as the server sends it
    bool m_isLoaded = false;
    Saving m_saving{*this, Saving::Harmless};
};
