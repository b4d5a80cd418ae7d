#include "admin/organisation/CESAdminAddUser.h"

#include "admin/organisation/CESAdminManager.h"
#include "transactions/lines.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"

namespace line = tr9004::line;

namespace {

enum Item { Lines = 4074, AddButton = 4072, EndButton = 4073 };

const DialogForm& Form() {
    static const DialogForm form(
        "사용자 추가", 323, 319,
        {
            {Lines, 10, 10, 303, 280,
             Becomes<CGridworkMng>(
                 GridForm{.columns = {{.rate = 6, .kind = ColumnKind::Check, .ticksAll = true},
                                      {.head = "이름", .rate = 26, .field = line::name},
                                      {.head = "아이디", .rate = 26, .field = line::userId},
                                      {.head = "회선번호", .rate = 26, .field = line::number, .type = FieldPhoneNumber},
                                      {.head = "내선", .rate = 16, .field = line::extension, .type = FieldPhoneNumber}},
                          .rows = 15,
                          .bodyLines = BottomLine,
                          .headBack = RGB(0xE5, 0xF3, 0xF7),
                          .emptyText = "추가할 수 있는 사용자가 없습니다."})},
            {AddButton, 228, 294, 41, 15, Becomes<CESFlatButton>("추  가")},
            {EndButton, 272, 294, 41, 15, Becomes<CESFlatButton>("종  료")},
        });
    return form;
}

}  // namespace

const MessageTable& CESAdminAddUser::Messages() const {
    using C = CESAdminAddUser;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9004, &C::OnLines)
                                          .On(WM_GRID_CELLCLICK, Lines, &C::OnRow)
                                          .On(WM_BUTTON_CLICK, AddButton, &C::Add)
                                          .On(WM_BUTTON_CLICK, EndButton, &C::CloseDialog);
    return table;
}

CESAdminAddUser::CESAdminAddUser(CESAdminManager& chart) : AdminDialog(Form(), &chart), m_chart(chart) {}

BOOL CESAdminAddUser::OnInitDialog() {
    AdminDialog::OnInitDialog();
    m_question.Ask(CompanyLinesRequest(m_user.userKey.Text(), m_user.companyId.Text(), m_hWnd));
    return TRUE;
}

CGridworkMng& CESAdminAddUser::List() const {
    return Control<CGridworkMng>(Lines);
}

void CESAdminAddUser::OnLines(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr9004::reply::lines)) {
        if (m_chart.HasLine(row.Text(line::userKey))) continue;
        m_lines.emplace_back(tr9004::reply::lines.rowLength, row);
        List().AddRow(row);
    }
    if (reply.HasMore(tr9004::next))
        m_question.AskForMore(tr9004::next, reply);
    else
        List().Redraw();
}

void CESAdminAddUser::OnRow(GridCell) {
    TickHeadAsAll(List());
}

void CESAdminAddUser::Add() {
    std::vector<KeptRow> ticked;
    for (const int row : TickedRows(List())) ticked.push_back(m_lines[row]);
    if (ticked.empty()) return Tell("선택된 사용자가 없습니다.");
    m_chart.AddLines(ticked);
}
