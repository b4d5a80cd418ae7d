#pragma once

#include "transactions/KeptRow.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/Saving.h"

// What the company calls its own fields of the customer card, and which of them it uses.
class CESUserItem : public CESBaseDlgEx {
public:
    enum Item { SaveButton = 4048, Fields = 4050 };
    CESUserItem();
    bool HasUnsaved() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    TrRequest Request(const char* mode) const;
    void Take(const TrReply& now);
    void Show();
    void OnEditBegin(GridCell cell);
    void OnTyped(GridCell cell);
    std::vector<KeptRow> Typed() const;
    void Save();
    CGridworkMng& List() const { return Control<CGridworkMng>(Fields); }

    std::vector<KeptRow> m_fields, m_saved;  // in their order; the list has the ticks
    Saving m_saving{*this, Saving::Harmless};
};
