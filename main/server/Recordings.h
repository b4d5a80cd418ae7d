#pragma once

#include "platform/window/CWnd.h"

// Brings the recordings that the telecom's site has of the user's lines here, from time to time.
class Recordings {
public:
    void Begin(CWnd& main, const std::vector<CString>& lines);

private:
    void Fetch() const;

    std::vector<CString> m_lines;
};

void ShowRecordings();  // of the kind that the user has
bool HasRecordings();
