#pragma once

#include "main/functions/Function.h"

#include <vector>

class CWnd;

// The main window's buttons: places of its form that show the functions for them, as many as there are, from the right.
class FunctionBar {
public:
    FunctionBar(CWnd& dialog, int firstId, int places) : m_dialog(dialog), m_firstId(firstId), m_places(places) {}

    void Offer();
    const Function* Pressed(WPARAM button) const;  // none: it isn't one of ours

private:
    CWnd& m_dialog;
    int m_firstId, m_places;
    std::vector<Function> m_functions;
};
