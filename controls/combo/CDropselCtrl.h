#pragma once

#include "controls/combo/CDropselEdit.h"
#include "controls/combo/ComboItem.h"
#include "controls/shared/CESFieldFrame.h"
#include "platform/system/localtime.h"

class CDropPopup;

// A combo, a date field with a calendar, or a date that steps by days.
class CDropselCtrl : public CESFieldFrame {
public:
    CDropselCtrl(CWnd* owner, int kind, const char* mask);
    ~CDropselCtrl() override;

    CDropselEdit* GetEdit() override { return &m_edit; }
    std::vector<ComboItem>& Items() { return m_items; }
    const ComboItem* Item(int index) const;  // none outside of them
    int CurrentIndex() const { return m_current; }
    int PreviousIndex() const { return m_previous; }
    const CString& CurrentData();

    void RememberDateFont(int points, const char* face);
    void SetDateColor(COLORREF colour);
    void SetActiveLook(BOOL active);
    BOOL HasActiveLook() const { return m_activeLook; }
    void SetVisibleRows(int rows) { m_visibleRows = rows; }
    void SetDropWidth(int percent) { m_dropWidth = percent; }

    void EnableEdit(BOOL enable);
    BOOL IsEditEnabled() const { return m_editEnabled; }
    void Reset();
    BOOL Select(int index);
    void SetText(const char* text);
    void SetFormalText(const CString& text);
    void ShowDay(const CString& day);

    // From the inner edit.
    void TextChanged(const CString& text);
    bool TakeKey(UINT key);
    bool TurnWheel(int delta);
    void EditLostFocus(HWND to);

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }
    void BuildParts() override;
    void PlaceEdit() override;
    CFont* GetEditFont() const override;
    void ShowEnabled(BOOL enabled) override { m_edit.SetBackBrush(enabled); }
    COLORREF BackColor() const override;
    COLORREF BorderColor() const override;
    void DrawText(CDC& dc) override;
    int HitButton(CPoint point) const override;
    void OnButton(int id) override;
    bool OnEscape() override;

private:
    void DrawDate(CDC& dc);
    void Open();
    void Close();
    void StepDay(int days);
    void CloseUnlessInside(HWND focused);
    void ShowText(const CString& text);
    void ShowChosen(const CString& text);
    void TakeDay(const CString& day);  // the user's choice
    void OnChosen(WPARAM index, LPARAM);

    void OnFull();
    void OnSetFocus(WPARAM from, LPARAM);
    void OnKillFocus(WPARAM to, LPARAM);
    void OnKeyDown(UINT key);
    LRESULT OnMouseWheel(WPARAM wParam, LPARAM);
    LRESULT OnGetDlgCode() { return DLGC_WANTALLKEYS | DLGC_WANTCHARS | DLGC_HASSETSEL; }

    const int m_kind;
    const CString m_mask;
    CDropselEdit m_edit;
    BOOL m_editEnabled = TRUE;
    BOOL m_activeLook = TRUE;
    int m_visibleRows = 10;
    int m_dropWidth = 100;  // percent of the control's

    int m_datePoints = 9;
    CString m_dateFace;
    SharedFont m_dateFont;
    COLORREF m_dateColor = CLR_NONE;

    std::vector<ComboItem> m_items;
    int m_current = -1;
    int m_previous = -1;
    CString m_data;  // the chosen item's text or yyyymmdd
    std::unique_ptr<CDropPopup> m_popup;
};
