#include "settings/lines/CESRefusalLetter.h"

#include "common/formatting.h"
#include "transactions/messages.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/messagebox/unsaved.h"
#include "uibase/requests/UserOptions.h"

using namespace tr3011;

namespace {

constexpr int companyColumn = 0;
constexpr Field columns[] = {reply::name, reply::localNumber, reply::internetNumber, reply::refusalNumber};

const DialogForm& Form() {
    using C = CESRefusalLetter;
    static const DialogForm form = [] {
        constexpr const char* heads[] = {"업체명", "일반번호(시내번호)", "070회선번호", "수신거부 번호"};
        GridForm line{.columns = {}, .rows = 1, .bodyLines = RightLine, .frame = AllLines};
        for (int col = 0; col < 4; ++col)
            line.columns.push_back({.head = heads[col],
                                    .rate = col == companyColumn ? 22 : 26,
                                    .align = ColumnAlign::Left,
                                    .kind = ColumnKind::Edit,
                                    .field = columns[col],
                                    .type = col == companyColumn ? FieldTrimmed : FieldPhoneNumber,
                                    .longest = columns[col].width});
        return DialogForm("문자 수신거부회선 등록", 379, 105,
                          {{C::Line, 10, 12, 359, 51, Becomes<CGridworkMng>(line)},
                           {C::SaveButton, 327, 78, 42, 15, Becomes<CESFlatButton>("저장")}});
    }();
    return form;
}

}  // namespace

const MessageTable& CESRefusalLetter::Messages() const {
    using C = CESRefusalLetter;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 3011, &C::OnReply)
                                          .On(WM_GRID_EDITEND, Line, &C::OnTyped)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save);
    return table;
}

CESRefusalLetter::CESRefusalLetter() : CESBaseDlgEx(Form()), m_line(reply::length), m_saved(m_line) {
    m_title = Form().title;
}

BOOL CESRefusalLetter::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    List().AddRows({m_line.Row()});
    ButtonEnableWindow(GetDlgItem(SaveButton), 0);
    Ask("0");
    return TRUE;
}

void CESRefusalLetter::Ask(const char* mode) {
    TrRequest request(3011, length, m_hWnd);
    request.Text(companyId, m_user.companyId.Text()).Text(userId, m_user.userId.Text()).Text(tr3011::mode, mode);
    if (CString(mode) == "1") {
        request.Text(tr3011::name, m_line.Text(reply::name)).Text(internetNumber, m_line.Text(reply::internetNumber));
        request.Text(refusalNumber, m_line.Text(reply::refusalNumber)).Text(localNumber, m_line.Text(reply::localNumber));
    }
    CString(mode) == "1" ? m_question.Change(request) : m_question.Ask(request);
}

void CESRefusalLetter::OnReply(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    m_isLoaded = true;
    ButtonEnableWindow(GetDlgItem(SaveButton), 1);
    if (reply.Text(reply::mode) != "1") {
        m_saved = m_line = KeptRow(reply::length, reply);
        List().SetRow(0, reply);
        GridworkRedrawItems(List());
        return;
    }
    m_saved = m_line;
    KeepForAllLines(SetRefusalLetterList, {ReadRefusalLine(m_line.Row())});
    constexpr WPARAM otherRefusalLine = 4;
    if (CWnd* main = GetMainFrame()) main->SendMessage(WM_SUBSCREEN_REFRESH, otherRefusalLine);
    Mention("저장 완료");
}

// Numbers are digits, or nothing.
void CESRefusalLetter::OnTyped(GridCell cell) {
    CString typed = List().GetItemData(cell.row, cell.column, true).Trim();
    if (cell.column != companyColumn) typed.Remove('-');
    if (cell.column != companyColumn && !IsDigitString(typed)) typed = "";
    m_line.Set(columns[cell.column], typed);
    List().SetRow(0, m_line.Row());
    GridworkRedrawItems(List());
}

void CESRefusalLetter::Save() {
    if (m_isLoaded) Ask("1");
}

bool CESRefusalLetter::MayClose() {
    return m_line == m_saved || MayLoseTyped(*this);
}
