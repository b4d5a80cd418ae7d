#pragma once

#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/DialogForm.h"
#include "uibase/requests/PendingReply.h"

// The operator looks for a company. A window has the search's controls in its form and hands on what they tell.
struct FoundCompany {
    CString id{}, name{}, number{}, address{};  // the address it is served from
};

class CompanySearch {
public:
    enum Item { Field = 4051, Searched = 4052, SearchButton = 4099, Companies = 4058 };

    // The controls, in a frame from (x, y); the list takes the rest of it.
    static std::vector<FormControl> Controls(int x, int y, int cx, int cy, GridForm list);
    using TextsOf = std::function<std::vector<CString>(const FoundCompany&)>;

    CompanySearch(CESBaseDlgEx& window, TextsOf textsOf) : m_window(window), m_textsOf(std::move(textsOf)) {}

    bool Begin(const CString& address = "");  // false: there is nothing to look for
    void Take(const TrReply& reply, const CString& leftOut = "");
    void GoOn();                            // the user has seen all that has come
    const FoundCompany* At(int row) const;  // none: there is no such row
    void Show();

private:
    CWnd* List() const { return m_window.GetDlgItem(Companies); }

    CESBaseDlgEx& m_window;
    TextsOf m_textsOf;
    std::vector<FoundCompany> m_found;
    std::optional<TrReply> m_lastBlock;  // when more follow
    PendingReply m_question{m_window};
};
