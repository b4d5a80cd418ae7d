#pragma once

#include "phonedlg/messaging/OutgoingMessage.h"
#include "uibase/dialog/CGridworkMng.h"

#include <set>

// Who gets a message, each number once, and the list that shows them.
class RecipientList {
public:
    enum Added { IsAdded, HasNoNumber, IsListed };

    static GridForm Form();
    void ShowIn(CGridworkMng& grid) { m_grid = &grid; }

    Added Add(MessageRecipient recipient);
    void Remove(int row);
    void Remove(const std::set<CString>& numbers);  // without dashes
    void Clear();
    void Redraw() const { GridworkRedrawItems(*m_grid); }  // after some were added

    const std::vector<MessageRecipient>& All() const { return m_recipients; }
    int Count() const { return static_cast<int>(m_recipients.size()); }

private:
    CGridworkMng* m_grid = nullptr;
    std::vector<MessageRecipient> m_recipients;  // as the rows of the list
    std::set<CString> m_numbers;
};
