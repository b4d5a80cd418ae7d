#pragma once

#include "phonedlg/dialling/CDialDlg.h"
#include "phonedlg/frame/CVOVarezBase.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"

// A phone window with a field for a number, a list of numbers to choose from, a dial pad, and its buttons below the pad.
class DialPadDialog : public CVOVarezBase {
public:
    using CVOVarezBase::CVOVarezBase;

    void SetNumber(const CString& number);
    BOOL PreTranslateMessage(MSG* message) override;

    // For the forms of derived windows
    static FormControl NumberField(int top, const char* hint);
    static FormControl FoundList(int top, int height, int rows, GridColumn name, GridColumn number);
    static FormControl PadButton(int id, const char* picture);  // for PlacePad

protected:
    static constexpr int Number = 4008, Found = 4009;

    static const MessageTable& Table();
    const MessageTable& Messages() const override { return Table(); }

    BOOL OnInitDialog() override;
    struct PadPlace {
        int belowMiddle, aboveButtons;  // at 100 percent
    };
    void PlacePad(PadPlace place, const std::vector<int>& buttons);

    CString Typed() const;        // in the field
    CString TypedNumber() const;  // without dashes

    void ClearFound();
    void AddFound(const std::vector<TrRow>& rows, Field number);
    CString FoundNumber(int row) const;  // empty: the list has changed since

private:
    void OnPadKey(WPARAM key, LPARAM);
    void OnFoundClick(GridCell cell) { Choose(cell.row); }
    void Choose(int found);
    void OnClear() { SetNumber(""); }

    CDialDlg m_pad;
    std::vector<CString> m_found;  // the numbers of the list's rows
};
