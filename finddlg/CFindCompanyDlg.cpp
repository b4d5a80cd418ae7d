/*
 * Runs a modal dialog that searches for companies and returns the one picked. The message table
 * turns clicks, Enter, server replies and scrolling into calls on m_search, which is also asked
 * for the company of a row. A company picked by button or double click goes through End, which
 * copies it to m_chosen and closes the dialog; Choose, waiting in DoModal, then returns it.
 */
#include "finddlg/CFindCompanyDlg.h"

#include "uibase/dialog/finished.h"

namespace {

enum Item { ChooseButton = 4000, CloseButton = 4001, SearchButton = 4057 };

GridForm ListForm() {
    return {.columns =
                {{},
                 {.head = "회사명", .rate = 55, .align = ColumnAlign::Left, .kind = ColumnKind::Lines, .sort = ColumnSort::Texts},
                 {.head = "대표번호", .rate = 45, .align = ColumnAlign::Left, .sort = ColumnSort::Texts}},
            .rows = 16,
            .frame = AllLines,
            .headBack = ESGDIGetColor(65),
            .firstText = CompanySearch::beforeSearch,
            .emptyText = "찾은 회사가 없습니다."};
}

const DialogForm& Form() {
    // Built on the first call and shared by all later dialogs, so the head colour that ListForm
    // asks for is the one of the theme in use at that moment.
    static const DialogForm form("회사 찾기", 240, 392, [] {
        std::vector<FormControl> controls = CompanySearch::Controls(10, 10, 220, "1234");
        controls.push_back({SearchButton, 98, 63, 42, 15, Becomes<CESFlatButton>("조회")});
        controls.push_back({CompanySearch::Companies, 10, 84, 220, 298, Becomes<CGridworkMng>(ListForm())});
        controls.push_back({ChooseButton, 143, 63, 42, 15, Becomes<CESFlatButton>("선택")});
        controls.push_back({CloseButton, 188, 63, 42, 15, Becomes<CESFlatButton>("닫기")});
        return controls;
    }());
    return form;
}

}  // namespace

const MessageTable& CFindCompanyDlg::Messages() const {
    using C = CFindCompanyDlg;
    // One table serves every dialog of this class, as it holds pointers to members and no object.
    // The button and Enter in the search field lead to the same Search.
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_COMBO_SELECT, CompanySearch::Kind, &C::OnKind)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                          .On(WM_EDIT_ENTER, CompanySearch::Searched, &C::Search)
                                          .On(WM_SERVER_REPLY, 9003, &C::OnCompanies)
                                          .On(WM_GRID_SCROLLEND, CompanySearch::Companies, &C::OnLastPage)
                                          .On(WM_GRID_DBLCLK, CompanySearch::Companies, &C::OnDoubleClick)
                                          .On(WM_BUTTON_CLICK, ChooseButton, &C::OnChooseButton)
                                          .On(WM_BUTTON_CLICK, CloseButton, &C::CloseDialog);
    return table;
}

// The function given to m_search answers a company's name and phone number in the order of the
// headed columns in ListForm.
CFindCompanyDlg::CFindCompanyDlg(CWnd* parent)
    : CESBaseDlgEx(Form(), parent), m_search(*this, [](const FoundCompany& company) {
          return std::vector<CString>{company.name, FormattedField(company.number, FieldPhoneNumber)};
      }) {
    m_caption.border = 2;
    m_caption.separator = true;
}

std::optional<FoundCompany> CFindCompanyDlg::Choose() {
    // The result of DoModal isn't needed: m_chosen is set only by End, so closing in another way
    // leaves it as it was.
    DoModal();
    return m_chosen;
}

BOOL CFindCompanyDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CenterWindow(GetParent());
    GetDlgItem(CompanySearch::Searched)->SetFocus();
    Search();
    // FALSE keeps the focus set above; TRUE would let the dialog give it to its first control.
    return FALSE;
}

void CFindCompanyDlg::OnChooseButton() {
    // Null means that there is no company to take: the user is told and the dialog stays open.
    const FoundCompany* company = m_search.At(GridworkGetBodyFocusRow(GetDlgItem(CompanySearch::Companies)));
    if (company)
        End(company);
    else
        Tell("선택된 회사가 없습니다");
}

void CFindCompanyDlg::End(const FoundCompany* chosen) {
    // A double click passes on what m_search answers unchecked, so a row without a company ends
    // here and the dialog stays open.
    if (!chosen) return;
    // A copy, so the result doesn't depend on the list in m_search.
    m_chosen = *chosen;
    EndDialog(IDOK);
}
