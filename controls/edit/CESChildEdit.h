/*
 * A mask edit that adds a set of permitted characters and a link to its field. The field owns the
 * edit and passes itself in, so the reference stays good for the edit's life.
 */
#pragma once

#include "controls/shared/CESMaskEdit.h"

#include <set>

class CTypefieldCtrl;

// The single-line edit inside a field.
class CESChildEdit : public CESMaskEdit {
public:
    explicit CESChildEdit(CTypefieldCtrl& control) : m_control(control) {}
    BOOL Create(DWORD style, CWnd* parent, UINT id);

    void AddValidChar(UINT character) { m_validCharacters.insert(character); }
    void RemoveValidChars() { m_validCharacters.clear(); }

    static const MessageTable& Table();

protected:
    const MessageTable& Messages() const override { return Table(); }
    // An empty set lets everything through, so adding the first character is what turns the filter
    // on.
    bool Accepts(UINT character) const override { return m_validCharacters.empty() || m_validCharacters.contains(character); }

private:
    void OnChar(UINT character);
    void OnKeyDown(UINT key);
    void OnPaste();
    void OnChange();
    void OnSetFocus(WPARAM from, LPARAM);
    void OnKillFocus(WPARAM to, LPARAM);
    void OnSize();

    CTypefieldCtrl& m_control;
    std::set<UINT> m_validCharacters;  // none: every character
    // True while OnPaste runs, to hold back EN_CHANGE for text not yet filtered.
    bool m_isPasting = false;
};
