#pragma once

#include "uibase/dialog/CGridworkMng.h"
#include "uibase/requests/Saving.h"

// Why the company's users may be away from their desks: what each reason is called, and whether it is offered.
class CESBLFState : public CESBaseDlgEx {
public:
    explicit CESBLFState(CWnd* parent);
    bool HasUnsaved() const override;

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    struct Reason {
        CString key{}, code{}, name{};  // without a key: not saved yet
        int icon = 0;
        bool isUnused = false;
        CString savedName{};
        bool wasUnused = false;
        bool isChosen = false;  // to be saved

        bool IsChanged() const { return name != savedName || isUnused != wasUnused; }
        bool IsSame(const Reason& other) const;
    };

    void Load(HoldReason reason);
    void Take(const std::vector<TrReply>& blocks);
    void Show();
    void OnCell(GridCell cell);
    void OnNameTyped(GridCell cell);
    void Tick(int row);
    void Save();
    void Send();
    TrRequest Request(const char* mode) const;

    CGridworkMng& List() const;
    Reason& At(int row) { return m_reasons[row]; }

    std::vector<Reason> m_reasons;  // as the rows of the list
    bool m_isLoaded = false;
    Saving m_saving{*this, Saving::Doubles};
};
