/*
 * Asks the server for one company's users, lists them and hands back the one picked. OnInitDialog
 * sends the request once the window exists; OnUsers appends the rows of each accepted reply to
 * m_users and to the list, and asks for the next part while there is more. A list line holds an
 * index into m_users, so a double click or the button leads from grid row to index to user in End,
 * which fills m_chosen before it closes the dialog.
 */
#include "finddlg/CFindUserDlg.h"

#include "transactions/lines.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"

namespace {

enum Item { ChooseButton = 4000, CloseButton = 4001, Users = 4087 };

GridColumn Shown(const char* head, int rate) {
    return {.head = head, .rate = rate, .align = ColumnAlign::Left};
}

GridForm ListForm() {
    // The three text columns share the width by rates that add up to 100 (50 + 38 + 12); the check
    // column states no rate.
    return {.columns = {{.kind = ColumnKind::Check}, Shown("사용자", 50), Shown("아이디", 38), Shown("내선", 12)},
            .rows = 13,
            .frame = AllLines,
            .headBack = ESGDIGetColor(65),
            .emptyText = "이 회사에는 사용자가 없습니다."};
}

const DialogForm& Form() {
    static const DialogForm form("사용자 찾기", 224, 323,
                                 {
                                     {Users, 10, 10, 204, 279, Becomes<CGridworkMng>(ListForm())},
                                     {ChooseButton, 127, 298, 42, 15, Becomes<CESFlatButton>("선택")},
                                     {CloseButton, 172, 298, 42, 15, Becomes<CESFlatButton>("닫기")},
                                 });
    return form;
}

}  // namespace

const MessageTable& CFindUserDlg::Messages() const {
    using C = CFindUserDlg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9004, &C::OnUsers)
                                          .On(WM_GRID_DBLCLK, Users, &C::OnDoubleClick)
                                          .On(WM_BUTTON_CLICK, ChooseButton, &C::OnChooseButton)
                                          .On(WM_BUTTON_CLICK, CloseButton, &C::CloseDialog);
    return table;
}

CFindUserDlg::CFindUserDlg(CWnd* parent, CString companyId) : CESBaseDlgEx(Form(), parent), m_companyId(std::move(companyId)) {
    m_caption.border = 2;
    m_caption.separator = true;
}

// DoModal's result is not needed: m_chosen is filled in End alone, so any other way out leaves it
// empty.
std::optional<FoundUser> CFindUserDlg::Choose() {
    DoModal();
    return m_chosen;
}

CGridworkMng& CFindUserDlg::List() const {
    return Control<CGridworkMng>(Users);
}

BOOL CFindUserDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CenterWindow(GetParent());
    m_question.Ask(CompanyLinesRequest(m_user.userKey.Text(), m_companyId, m_hWnd));
    return TRUE;
}

void CFindUserDlg::OnUsers(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr9004::reply::lines)) {
        using namespace tr9004::line;
        // The reference is good for this turn of the loop; the next emplace_back may move the
        // vector's elements.
        const FoundUser& user =
            m_users.emplace_back(row.Text(userKey), row.Text(userId), row.Text(name).Trim(), row.Text(extension));
        // size() - 1 is the index of the user just added, counted over all parts of the answer:
        // the third user gets 2.
        AddListedItem(List(), static_cast<int>(m_users.size()) - 1, {user.name, user.id, user.extension});
    }
    List().Redraw();
    if (reply.HasMore(tr9004::next)) m_question.AskForMore(tr9004::next, reply);
}

void CFindUserDlg::OnChooseButton() {
    const int row = GridworkGetBodyFocusRow(List());
    // The button says why nothing happens, while End silently ignores a row without a user, as a
    // double click may give one.
    if (ListedItem(List(), row) < 0)
        Tell("선택된 사용자가 없습니다");
    else
        End(row);
}

void CFindUserDlg::End(int row) {
    const int user = ListedItem(List(), row);
    if (user < 0) return;
    m_chosen = m_users[user];
    EndDialog(IDOK);
}
