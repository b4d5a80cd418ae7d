// What the operator changes of the lines.

#include "admin/lines/linerules.h"
#include "admin/lines/linesform.h"
#include "admin/lines/LinesPage.h"
#include "common/days.h"
#include "common/formatting.h"
#include "common/keys.h"
#include "common/sitesettings.h"
#include "transactions/merging.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>
#include <ranges>

using namespace companylines;
namespace line = tr9004::line;

namespace {

const Column& ColumnAt(int column) {
    return Columns()[column];
}

// Reads a field from the line in a map entry, so the range algorithms can search m_lines and the
// maps below by that field.
auto TextIn(Field field) {
    return [field](const auto& each) { return each.second.Text(field); };
}

int Typed(const CWnd& dialog, int item) {
    return static_cast<int>(EditGetNumber(dialog.GetDlgItem(item)));
}

}  // namespace

// Tells the user itself, so a caller only has to return.
bool LinesPage::HasCompany() {
    if (m_company.IsEmpty()) Tell("회사를 선택해 주세요");
    return !m_company.IsEmpty();
}

void LinesPage::AddNew() {
    if (!HasCompany()) return;
    for (int i = Typed(*this, Count); i > 0; --i) Add(CompanyLine(), true);
    TickHeadAsAll(List());
}

void LinesPage::AddForStatistics() {
    if (!HasCompany()) return;
    for (int i = 0; i < Typed(*this, StatisticsCount); ++i) {
        CompanyLine added;
        // The names count from 0: for three lines they are 통계용0, 통계용1 and 통계용2.
        added.Set(line::name, CString::Formatted("통계용%d", i));
        added.Set(line::isHiddenInStatistics, "1");
        Add(std::move(added), true);
    }
    TickHeadAsAll(List());
}

void LinesPage::OnCell(GridCell cell) {
    // A row can be without a line behind it, and At() must not be asked for one then.
    if (ListedItem(List(), cell.row) < 0) return;
    const Column& column = ColumnAt(cell.column);
    // Column 0 is left out, as its tick changes no field of the line.
    if (cell.column > 0 && column.kind == ColumnKind::Check)
        At(cell.row).Set(column.field, GridworkGetBodyIsChecked(List(), cell.row, cell.column) ? "1" : "0");
    TickHeadAsAll(List());
}

void LinesPage::OnChosen(GridCell cell) {
    if (ListedItem(List(), cell.row) < 0) return;
    const Column& column = ColumnAt(cell.column);
    CompanyLine& changed = At(cell.row);
    const CString code = List().GetBodyComboHideData(cell.row, cell.column);
    const CString refusal = WhyNot(changed, column.field, code);
    // A refused choice isn't undone but replaced by the code that CodeAfterRefusal() names for
    // this field. ShowRow() then brings the cell in step with the line.
    Choose(changed, column.field, refusal.IsEmpty() ? code : CodeAfterRefusal(column.field));
    ShowRow(cell.row);
    // Only an accepted choice goes on to the other ticked lines.
    if (refusal.IsEmpty() && column.forAll) SetInTicked(cell.row, column.field, code, true);
    GridworkRedrawItems(List());
    // Told last, when the list already shows the corrected row behind the message.
    if (!refusal.IsEmpty()) Tell(refusal);
}

// Lines whose other settings forbid it stay as they are.
void LinesPage::SetInTicked(int except, Field field, const CString& value, bool isCode) {
    if (!ButtonGetCurrentState(GetDlgItem(ForAllTicked))) return;
    int left = 0;
    for (const int row : TickedRows(List())) {
        // The caller has set this line already, so it is neither set twice nor counted.
        if (row == except) continue;
        CompanyLine& other = At(row);
        if (!MayChange(other, field) || !WhyNot(other, field, value).IsEmpty()) {
            ++left;
            continue;
        }
        // A chosen code goes through Choose(), as it does in OnChosen(), while typed text is set
        // directly.
        if (isCode)
            Choose(other, field, value);
        else
            other.Set(field, value);
        ShowRow(row);
    }
    GridworkRedrawItems(List());
    if (left > 0) Tell(CString::Formatted("다른 설정과 맞지 않는 %d개 회선에는 적용하지 않았습니다.", left));
}

void LinesPage::OnEdited(GridCell cell) {
    if (ListedItem(List(), cell.row) < 0) return;
    const Column& column = ColumnAt(cell.column);
    CString text = List().GetItemData(cell.row, cell.column, true).Trim();
    // Brought to its plain form before the comparison, so that typing the same number with other
    // separators isn't taken for a change. Fields are told apart by their offset in the record.
    if (column.field.offset == line::number.offset) text = PlainNumber(text);
    CompanyLine& changed = At(cell.row);
    const bool isNew = text != changed.Text(column.field);
    // Text that hasn't changed isn't checked again. Text that is refused leaves the field empty
    // and doesn't bring back the former value.
    const bool accepted = !isNew || AcceptsText(cell.row, column.field, text);
    changed.Set(column.field, accepted ? text : "");
    constexpr int shortestLine = 8;
    // A new id of 8 or more characters is also taken as the line's number; one of 7 leaves the
    // number as it was.
    if (isNew && accepted && column.field.offset == line::userId.offset && text.GetLength() >= shortestLine)
        changed.Set(line::number, text);
    ShowRow(cell.row);
    GridworkRedrawItems(List());
    if (isNew && accepted && column.forAll) SetInTicked(cell.row, column.field, text, false);
}

// Two lines can't have the same id, nor the same extension at the recording server.
bool LinesPage::AcceptsText(int row, Field field, const CString& text) {
    const bool isId = field.offset == line::userId.offset;
    // Any number of lines may have the field empty, and other fields may repeat.
    if (text.IsEmpty() || (!isId && field.offset != line::recordExtension.offset)) return true;
    const CompanyLine* changed = &At(row);
    // The line itself is recognised by its address and left out, or it would clash with its own
    // former text.
    const auto isTaken = [&](const auto& other) { return &other.second != changed && other.second.Text(field) == text; };
    if (std::ranges::none_of(m_lines, isTaken)) return true;
    Mention(isId ? "아이디는 중복 될수 없습니다." : "녹취내선번호는 중복 될 수 없습니다.");
    return false;
}

void LinesPage::Save() {
    if (!HasCompany()) return;
    const std::vector<int> rows = TickedRows(List());
    if (rows.empty()) return Tell("선택된 회선이 없습니다.");
    // All ticked lines are checked before anything is sent; the first reason found stops the whole
    // save.
    for (const int row : rows)
        if (const CString why = WhyNotSaved(At(row), GetSiteSetting(SiteSetting::LinePassword)); !why.IsEmpty()) return Tell(why);
    // The lines are fetched anew first, and SaveOver() goes on when all their blocks are there.
    m_saving.Look(CompanyLinesRequest(m_user.userKey.Text(), m_company, m_hWnd), tr9004::next,
                  [this](const std::vector<TrReply>& blocks) { SaveOver(blocks); });
}

// What others have saved meanwhile stays, and what they have deleted isn't made again. After a save whose end nobody knows the server
// may have new lines already.
void LinesPage::SaveOver(const std::vector<TrReply>& blocks) {
    std::map<CString, CompanyLine, KeyOrder> now;
    for (const TrRow& row : AllRows(blocks, tr9004::reply::lines)) now.emplace(row.Text(line::userKey), row);
    CString gone;
    // From the last row to the first, because RemoveRow() moves up the rows below: taking out row
    // 5 leaves 0 to 4 where they were.
    for (const int row : std::views::reverse(TickedRows(List()))) {
        CompanyLine& saved = At(row);
        // A new line normally has no counterpart on the server. Only after an uncertain save may
        // it be there already, and lacking a key it is then looked up by its user id.
        if (saved.IsNew() && !m_saving.IsUncertain()) continue;
        const auto known = saved.IsNew() ? std::ranges::find(now, saved.Text(line::userId), TextIn(line::userId))
                                         : now.find(saved.Text(line::userKey));
        if (known != now.end()) {
            // For a new line that was found, the merge also brings in its key, so it is sent as a
            // known line and not made a second time.
            saved.MergeWith(known->second);
            ShowRow(row);
        } else if (!saved.IsNew()) {
            gone += "[" + saved.Text(line::name) + "] ";
            RemoveRow(row);
        }
    }
    GridworkRedrawItems(List());
    // The message below lets other events run, and the page may be closed meanwhile. The handle is
    // therefore copied, and checked before any member is used again.
    const HWND window = m_hWnd;
    if (!gone.IsEmpty()) Tell(gone + "회선은 다른 사용자가 삭제하여 저장하지 않습니다.");
    if (IsWindow(window)) SendTicked();
}

void LinesPage::SendTicked() {
    // Read again, since SaveOver() may have removed rows.
    const std::vector<int> rows = TickedRows(List());
    std::map<int, CompanyLine> sent;
    // Copies are kept under the item number and not the row, which can shift before the answer
    // comes. They hold what was really sent, so later typing can be told from it.
    for (const int row : rows) sent.emplace(ListedItem(List(), row), At(row));
    m_saving.Send(Requests("1", rows), [this, sent = std::move(sent)](SaveEnd end, const SavedRequests& saved) {
        // Done whatever the end is, so that the requests which did succeed are recorded even when
        // a later one fails.
        for (const SavedRequest& each : saved) KeepAsSaved(sent, each.answer);
        m_listener();
        if (end == SaveEnd::Done) Tell("저장 완료");
    });
}

void LinesPage::Delete() {
    if (!HasCompany()) return;
    std::vector<int> known;
    const std::vector<int> rows = TickedRows(List());
    // New lines are unknown to the server, so only the others need a request and a question.
    std::ranges::copy_if(rows, std::back_inserter(known), [this](int row) { return !At(row).IsNew(); });
    if (rows.empty()) return Tell("선택된 회선이 없습니다.");
    // Made before the question and before any row is removed, while the row numbers still fit.
    std::deque<TrRequest> requests = Requests("2", known);
    if (!known.empty()) {
        const CString name = At(known.front()).Text(line::name);
        // With three known lines the question names the first and speaks of 2 others.
        const int others = static_cast<int>(known.size()) - 1;
        if (!Confirms(*this, others == 0 ? CString::Formatted("[%s] 사용자를 삭제 하시겠습니까?", name.GetString())
                                         : CString::Formatted("[%s] 외 %d 명을 삭제 하시겠습니까?", name.GetString(), others)))
            return;
    }
    // The ticks are read again after the question. New lines go at once; known ones stay until the
    // server's answer names them.
    for (const int row : std::views::reverse(TickedRows(List())))
        if (At(row).IsNew()) RemoveRow(row);
    TickHeadAsAll(List());
    m_saving.Send(std::move(requests), [this](SaveEnd end, const SavedRequests& saved) {
        for (const SavedRequest& each : saved) RemoveDeleted(each.answer);
        m_listener();
        if (end == SaveEnd::Done) Tell("삭제 완료");
    });
}

// All that is sent is taken before the first request goes out.
std::deque<TrRequest> LinesPage::Requests(const char* mode, const std::vector<int>& rows) {
    const CString today = WriteDay(GetLocalTime());
    std::deque<TrRequest> requests;
    for (std::size_t i = 0; i < rows.size(); ++i) {
        // Starts a request whenever the last one is full: with room for 20 lines, 45 rows would
        // make requests of 20, 20 and 5. The full one is first marked as having a sequel, with the
        // row number of the next line as its key.
        if (i % tr9002::lines.most == 0) {
            if (i > 0) requests.back().Text(trheader::followUp, "1").Text(tr9002::next.key, CString::Formatted("%d", rows[i]));
            TrRequest& request = requests.emplace_back(9002, tr9002::length, m_hWnd);
            request.Text(tr9002::mode, mode).Text(tr9002::companyId, m_company);
        }
        TrWriter row = requests.back().AddRow(tr9002::lines);
        At(rows[i]).Write(row, today);
        // Must follow Write(), which has just put the line's own value there: in a company that
        // isn't a branch, no line is sent as sales.
        if (!m_isBranch) row.Text(tr9002::line::isSales, "0");
    }
    return requests;
}

void LinesPage::KeepAsSaved(const std::map<int, CompanyLine>& sent, const TrReply& answer) {
    for (const TrRow& saved : answer.Rows(tr9002::reply::lines)) {
        // Matched by user id, because a new line had no key when it was sent.
        const auto found = std::ranges::find(sent, saved.Text(tr9002::reply::userId), TextIn(line::userId));
        if (found == sent.end() || !m_lines.contains(found->first)) continue;  // the user has gone on since
        // This copies the entry, so the line can be completed although the map itself is const.
        auto [item, known] = *found;
        known.Set(line::userKey, saved.Text(tr9002::reply::userKey));
        // The same rule by which Write() chose the date it sent, so the line shows that date
        // without being fetched again.
        if (known.Text(line::password) != known.Saved(line::password)) known.Set(line::passwordDate, WriteDay(GetLocalTime()));
        m_lines.at(item).KeepAsSaved(known);
        ShowRow(RowOfItem(List(), item));
    }
    GridworkRedrawItems(List());
}

void LinesPage::RemoveDeleted(const TrReply& answer) {
    // Only lines that the answer names are taken out. The row is looked up afresh for each, as
    // every removal shifts the rows below it.
    for (const TrRow& deleted : answer.Rows(tr9002::reply::lines))
        if (const auto gone = std::ranges::find_if(m_lines, HasKey(deleted.Text(tr9002::reply::userKey)), TextIn(line::userKey));
            gone != m_lines.end())
            RemoveRow(RowOfItem(List(), gone->first));
    TickHeadAsAll(List());
}
