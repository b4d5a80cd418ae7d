#pragma once

#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/DialogForm.h"
#include "uibase/requests/FoundCompany.h"
#include "uibase/requests/PendingReply.h"

// The operator looks for a company. A window has the search's controls in its form and hands on what they tell.
class CompanySearch {
public:
    enum Item { Kind = 4051, Searched = 4052, From = 4054, To = 4056, Companies = 4058 };

    static constexpr const char* beforeSearch = "조회를 누르면 회사가 나타납니다.";  // for the list

    // By what it looks, as codes: 1 name, 2 day of registration, 3 number, 4 line, 5 id, 6 representative, 7 contact.
    static FinishedControl KindChoice(std::string_view codes);
    static FinishedControl SearchedField();
    static std::vector<FormControl> Controls(int x, int y, int cx, std::string_view codes);  // in three rows, each 17 high

    using TextsOf = std::function<std::vector<CString>(const FoundCompany&)>;  // from the list's second column on

    // All companies; or those that share lines, which also tells from where each is served.
    enum Transaction { AllCompanies = 9003, SharingCompanies = 3042 };
    CompanySearch(CESBaseDlgEx& window, TextsOf textsOf, Transaction transaction = AllCompanies)
        : m_window(window), m_textsOf(std::move(textsOf)), m_transaction(transaction) {}

    void ChooseKind();                        // WM_COMBO_SELECT of the kind
    bool Begin(const CString& address = "");  // false: there is nothing to look for
    void Take(const TrReply& reply, const CString& leftOut = "");
    void GoOn();                            // the user has seen all that has come
    const FoundCompany* At(int row) const;  // none: there is no such row
    void Show();

private:
    CWnd* Control(int id) const { return m_window.GetDlgItem(id); }
    CString KindCode() const;
    CString Typed() const;

    CESBaseDlgEx& m_window;
    TextsOf m_textsOf;
    Transaction m_transaction;
    std::vector<FoundCompany> m_found;
    PendingReply m_question{m_window};
};
