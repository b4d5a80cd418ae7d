/*
 * Edits the company's refusal line in a grid of one row. m_line is what the grid shows, m_saved
 * what the server was last known to have; loading sets both, typing changes only m_line, and
 * HasUnsaved compares them. Save reads the server's row again, merges it with these two and sends
 * the result.
 */
#include "settings/lines/CESRefusalLetter.h"

#include "common/formatting.h"
#include "store/options/lists.h"
#include "store/process.h"
#include "transactions/merging.h"
#include "transactions/messages.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/requests/UserOptions.h"

using namespace tr3011;

namespace {

constexpr int companyColumn = 0;
// In the order of the grid's columns, so that a cell's column is the index of its field; heads has
// to keep the same order.
constexpr Field columns[] = {reply::name, reply::localNumber, reply::internetNumber, reply::refusalNumber};
// Replies and requests have their own fields for the same values: Save reads by the first of a
// pair and writes by the second.
constexpr FieldPair fields[] = {{reply::name, tr3011::name},
                                {reply::localNumber, localNumber},
                                {reply::internetNumber, internetNumber},
                                {reply::refusalNumber, refusalNumber}};

const DialogForm& Form() {
    using C = CESRefusalLetter;
    static const DialogForm form = [] {
        constexpr const char* heads[] = {"업체명", "일반번호(시내번호)", "070회선번호", "수신거부 번호"};
        GridForm line{.columns = {}, .rows = 1, .bodyLines = RightLine, .frame = AllLines};
        // The rates add up to 100: 22 for the name and 26 for each of the three numbers.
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

void KeepRefusalLine(const KeptRow& line) {
    // Stored before the message goes out, because SendMessage returns only when the main window
    // has handled it, and a refresh must find the new line.
    KeepForAllLines(SetRefusalLetterList, {ReadRefusalLine(line.Row())});
    constexpr WPARAM otherRefusalLine = 4;
    if (CWnd* main = GetMainFrame()) main->SendMessage(WM_SUBSCREEN_REFRESH, otherRefusalLine);
}

}  // namespace

const MessageTable& CESRefusalLetter::Messages() const {
    using C = CESRefusalLetter;
    static const MessageTable table =
        MessageTable::After(Table()).On(WM_GRID_EDITEND, Line, &C::OnTyped).On(WM_BUTTON_CLICK, SaveButton, &C::Save);
    return table;
}

// Both begin as the same row, so nothing counts as unsaved before the answer comes.
CESRefusalLetter::CESRefusalLetter() : CESBaseDlgEx(Form()), m_line(reply::length), m_saved(m_line) {}

BOOL CESRefusalLetter::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    List().AddRows({m_line.Row()});
    // Until the row has loaded there is nothing to compare the typed text with, so saving stays
    // off.
    EnableControl(SaveButton, false);
    const auto take = [this](const TrReply& now) {
        m_saved = KeptRow(reply::length, now);
        m_isLoaded = true;
        EnableControl(SaveButton, true);
        Show(m_saved);
    };
    m_saving.Look(Request("0"), take, HoldReason::Loads);
    return TRUE;
}

TrRequest CESRefusalLetter::Request(const char* mode) const {
    TrRequest request(3011, length, m_hWnd);
    request.Text(companyId, m_user.companyId.Text()).Text(userId, m_user.userId.Text()).Text(tr3011::mode, mode);
    return request;
}

void CESRefusalLetter::Show(const KeptRow& line) {
    m_line = line;
    List().SetRow(0, m_line.Row());
    GridworkRedrawItems(List());
}

// Numbers are digits, or nothing.
void CESRefusalLetter::OnTyped(GridCell cell) {
    CString typed = List().GetItemData(cell.row, cell.column, true).Trim();
    if (cell.column != companyColumn) typed = PlainNumber(typed);
    // What is still not all digits is dropped whole, not shortened. The name may be any text and
    // is only trimmed.
    if (cell.column != companyColumn && !IsDigitString(typed)) typed = "";
    KeptRow line = m_line;
    line.Set(columns[cell.column], typed);
    // Puts the cleaned text back into the grid, so that the cell and m_line agree.
    Show(line);
}

void CESRefusalLetter::Save() {
    if (!m_isLoaded) return;
    m_saving.Look(Request("0"), [this](const TrReply& now) {
        const KeptRow latest(reply::length, now);
        Show(Merged(m_line, m_saved, latest, {std::begin(columns), std::end(columns)}));
        // Comes after the merge, which needs the old m_saved. If the save then fails, the typed
        // changes still differ from it and count as unsaved.
        m_saved = latest;
        TrRequest request = Request("1");
        for (const auto& [read, saved] : fields) request.Text(saved, m_line.Text(read));
        // Keeps a copy of what was sent: if m_line changes before the answer comes, that change
        // must not count as saved.
        const auto hear = [this, sent = m_line](SaveEnd end, const SavedRequests&) {
            if (end != SaveEnd::Done) return;
            m_saved = sent;
            Mention("저장 완료");
        };
        m_saving.Send({request}, hear, [sent = m_line] { KeepRefusalLine(sent); });
    });
}

bool CESRefusalLetter::HasUnsaved() const {
    return !(m_line == m_saved);
}
