#include "admin/companies/CESAdminTeamMng.h"

#include "common/RowAt.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

namespace {

enum Item { Branches = 4058, Persons = 4107, Choice = 4079, SaveButton = 4072, EndButton = 4073 };

constexpr COLORREF headBack = RGB(0xF7, 0xF6, 0xF6);

const DialogForm& Form() {
    using namespace tr9016::person;
    static const DialogForm form(
        "영업자 지정", 347, 317,
        {
            {4061, 10, 10, 110, 15, "영업점 정보"},
            {Branches, 10, 27, 110, 230,
             Becomes<CGridworkMng>(GridForm{.columns = {{.head = "회사명", .rate = 100, .field = tr9015::branch::name}},
                                            .rows = 11,
                                            .bodyLines = BottomLine,
                                            .headBack = headBack})},
            {4077, 126, 10, 211, 15, "영업자 정보"},
            {Persons, 126, 27, 211, 230,
             Becomes<CGridworkMng>(GridForm{.columns = {{.head = "사용자명", .rate = 24, .field = name},
                                                        {.head = "아이디", .rate = 24, .field = userId},
                                                        {.head = "내선번호", .rate = 19, .field = extension},
                                                        {.head = "회선번호", .rate = 33, .field = line, .type = FieldPhoneNumber}},
                                            .rows = 11,
                                            .bodyLines = BottomLine,
                                            .headBack = headBack,
                                            .firstText = "왼쪽에서 회사를 선택하세요."})},
            {4078, 10, 265, 50, 15, "선택 영업자"},
            {Choice, 62, 265, 275, 15, TextField().With(EditSetLimitText, 200).With(EditSetReadOnly, 1)},
            {SaveButton, 252, 290, 41, 17, Becomes<CESFlatButton>("저 장")},
            {EndButton, 296, 290, 41, 17, Becomes<CESFlatButton>("종 료")},
        });
    return form;
}

}  // namespace

const MessageTable& CESAdminTeamMng::Messages() const {
    using C = CESAdminTeamMng;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9015, &C::OnBranches)
                                          .On(WM_SERVER_REPLY, 9016, &C::OnPersons)
                                          .On(WM_GRID_CELLCLICK, Branches, &C::ChooseBranch)
                                          .On(WM_GRID_CELLCLICK, Persons, &C::ChoosePerson)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Take)
                                          .On(WM_BUTTON_CLICK, EndButton, &C::CloseDialog);
    return table;
}

CESAdminTeamMng::CESAdminTeamMng(CWnd* parent) : AdminDialog(Form(), parent) {}

BOOL CESAdminTeamMng::OnInitDialog() {
    AdminDialog::OnInitDialog();
    m_branchQuestion.Ask(TrRequest(9015, tr9015::length, m_hWnd));
    return TRUE;
}

void CESAdminTeamMng::OnBranches(const TrReply& reply) {
    if (!m_branchQuestion.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr9015::branches)) m_branches.emplace_back(tr9015::branches.rowLength, row);
    Control<CGridworkMng>(Branches).AddRows(reply.Rows(tr9015::branches));
    if (reply.HasMore(tr9015::next)) m_branchQuestion.AskForMore(tr9015::next, reply);
}

void CESAdminTeamMng::ChooseBranch(GridCell cell) {
    const KeptRow* chosen = RowAt(m_branches, cell.row);
    if (!chosen) return;
    m_branch = *chosen;
    m_person = KeptRow(tr9016::persons.rowLength);
    m_persons.clear();
    GridworkDeleteAllItem(Control<CGridworkMng>(Persons));
    ShowChoice();
    TrRequest request(9016, tr9016::length, m_hWnd);
    request.Text(tr9016::branch, m_branch.Text(tr9015::branch::key));
    m_personQuestion.Ask(request);
}

void CESAdminTeamMng::OnPersons(const TrReply& reply) {
    if (!m_personQuestion.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr9016::persons)) m_persons.emplace_back(tr9016::persons.rowLength, row);
    Control<CGridworkMng>(Persons).AddRows(reply.Rows(tr9016::persons));
    if (reply.HasMore(tr9016::next)) m_personQuestion.AskForMore(tr9016::next, reply);
}

void CESAdminTeamMng::ChoosePerson(GridCell cell) {
    const KeptRow* chosen = RowAt(m_persons, cell.row);
    if (!chosen) return;
    m_person = *chosen;
    ShowChoice();
}

void CESAdminTeamMng::ShowChoice() {
    const CString branch = m_branch.Text(tr9015::branch::name), person = m_person.Text(tr9016::person::name);
    const CString both = CString::Formatted("%s [ %s ]", person.GetString(), branch.GetString());
    PutText(Choice, person.IsEmpty() ? branch : both);
}

void CESAdminTeamMng::Take() {
    if (m_branch.Text(tr9015::branch::key).IsEmpty()) return Tell("영업점을 선택해 주세요.");
    EndDialog(IDOK);
}
