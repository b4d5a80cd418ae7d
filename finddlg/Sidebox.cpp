/*
 * Runs the two search dialogs and returns the pick as an optional or, for other programs, as one
 * text in their vector with the number of texts added.
 */
#include "finddlg/Sidebox.h"

#include "common/formatting.h"
#include "finddlg/CFindCompanyDlg.h"
#include "finddlg/CFindUserDlg.h"

namespace {

template <class Found>
int Add(const std::optional<Found>& found, std::vector<CString>& chosen) {
    if (!found) return 0;
    CString text = found->id + ";" + found->name;
    // Commas go from the whole text, id included: "a1" and "Sales,East" give "a1;SalesEast".
    RemoveCommas(text);
    chosen.push_back(text);
    return 1;
}

}  // namespace

std::optional<FoundCompany> ChooseCompany(CWnd& parent) {
    return CFindCompanyDlg(&parent).Choose();
}

std::optional<FoundUser> ChooseUser(CWnd& parent, const CString& companyId) {
    return CFindUserDlg(&parent, companyId).Choose();
}

int ShowFindCompanyDlg(HWND parent, std::vector<CString>* chosen) {
    return Add(CFindCompanyDlg(CWnd::FromHandle(parent)).Choose(), *chosen);
}

// chosen must point to a vector, as it is dereferenced even when nothing is picked.
int ShowFindUserDlg(HWND parent, const char* companyId, std::vector<CString>* chosen) {
    return Add(CFindUserDlg(CWnd::FromHandle(parent), companyId).Choose(), *chosen);
}
