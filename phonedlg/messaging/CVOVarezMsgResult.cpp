#include "phonedlg/messaging/CVOVarezMsgResult.h"

#include "common/RowAt.h"
#include "commondlg/Formbench.h"
#include "store/automatic.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/shown.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

namespace {

enum Item {
    Sums = 4051,
    TickDoneBox = 4084,
    RemoveButton = 4066,
    Results = 4050,
    KeepFailedButton = 4029,
    MessagesButton = 4067,
    CloseButton = 4065
};
constexpr int tickColumn = 0;

GridForm SumsForm() {
    return {.columns = {{.rate = 28}, {.head = "SMS", .rate = 24}, {.head = "LMS", .rate = 24}, {.head = "MMS", .rate = 24}},
            .rows = 3,
            .headLines = AllLines,
            .bodyLines = AllLines,
            .frame = AllLines,
            .headBack = ESGDIGetColor(65)};
}

GridForm ResultsForm() {
    return {.columns = {{.rate = 7, .kind = ColumnKind::Check},
                        {.head = "발송 번호", .rate = 33},
                        {.head = "처리 결과", .rate = 60, .align = ColumnAlign::Left}},
            .rows = 8,
            .bodyLines = BottomLine,
            .frame = AllLines,
            .headBack = ESGDIGetColor(65)};
}

const DialogForm& Form() {
    static const DialogForm form("문자 발송 결과", 250, 264,
                                 {
                                     {Sums, 10, 10, 230, 62, Becomes<CGridworkMng>(SumsForm())},
                                     {TickDoneBox, 10, 79, 140, 15, Button(CheckButton, "발송 성공 및 수신 거부 선택")},
                                     {RemoveButton, 190, 79, 50, 15, Becomes<CESFlatButton>("선택 삭제")},
                                     {Results, 10, 97, 230, 140, Becomes<CGridworkMng>(ResultsForm())},
                                     {KeepFailedButton, 10, 243, 90, 15, Becomes<CESFlatButton>("실패건 저장 후 종료")},
                                     {MessagesButton, 103, 243, 70, 15, Becomes<CESFlatButton>("문자 발송 내역")},
                                     {CloseButton, 190, 243, 50, 15, Becomes<CESFlatButton>("확 인")},
                                 });
    return form;
}

}  // namespace

const MessageTable& CVOVarezMsgResult::Messages() const {
    using C = CVOVarezMsgResult;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_GRID_CELLCLICK, Results, &C::OnCell)
                                          .On(WM_BUTTON_CLICK, TickDoneBox, &C::TickDone)
                                          .On(WM_BUTTON_CLICK, RemoveButton, &C::RemoveTicked)
                                          .On(WM_BUTTON_CLICK, KeepFailedButton, &C::KeepFailed)
                                          .On(WM_BUTTON_CLICK, MessagesButton, &C::ShowMessages)
                                          .On(WM_BUTTON_CLICK, CloseButton, &C::CloseDialog);
    return table;
}

CVOVarezMsgResult::CVOVarezMsgResult(CWnd* owner, const CString& userId, Sender sender)
    : CESBaseDlgEx(Form(), owner), m_userId(userId), m_sender(std::move(sender)) {}

BOOL CVOVarezMsgResult::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    for (const char* name : {"사용 포인트", "성공(건)", "실패(건)"}) GridworkAddBodyText(GetDlgItem(Sums), name, -1, 0);
    ShowSums();
    return TRUE;
}

void CVOVarezMsgResult::ShowSums() const {
    CWnd* const grid = GetDlgItem(Sums);
    for (int i = 0; i < static_cast<int>(m_sums.size()); ++i) {
        const Sum& sum = m_sums[i];
        const CString cells[] = {CString::Formatted("%.02f", static_cast<double>(sum.points) / 100),
                                 std::to_string(sum.sent).c_str(), std::to_string(sum.failed).c_str()};
        for (int row = 0; row < 3; ++row) GridworkSetBodyText(grid, row, i + 1, cells[row], -1, 0);
    }
    GridworkRedrawItems(grid);
}

void CVOVarezMsgResult::Add(const SendOutcome& outcome, const OutgoingMessage& message) {
    CenterWindow(GetParent());
    for (std::size_t i = 0; i < m_sums.size(); ++i) m_sums[i].points += outcome.points[i];
    if (outcome.isLate) RemoveUnanswered(outcome.results);
    for (const RecipientResult& result : outcome.results) {
        Sum& sum = m_sums[static_cast<std::size_t>(result.kind) - 1];
        ++(result.IsSent() ? sum.sent : sum.failed);
        m_results.push_back(result);
        ShowRow(result);
    }
    NoteFailures(outcome.results, message);
    ShowSums();
    GridworkRedrawItems(GetDlgItem(Results));
}

void CVOVarezMsgResult::NoteFailures(const std::vector<RecipientResult>& results, const OutgoingMessage& message) {
    if (message.Content() != m_failed.Content()) {
        if (std::ranges::none_of(results, &RecipientResult::MayBeTriedAgain)) return;
        m_without.clear();
    }
    m_failed = message;
    for (const RecipientResult& result : results) {
        const CString number = PlainNumber(result.recipient.number);
        m_without.erase(number);
        if (result.MayBeTriedAgain()) m_without.insert(number);
    }
}

// A late answer takes the place of the rows that said there was none.
void CVOVarezMsgResult::RemoveUnanswered(const std::vector<RecipientResult>& answered) {
    for (int row = static_cast<int>(m_results.size()) - 1; row >= 0; --row) {
        const RecipientResult& listed = m_results[row];
        const auto isSame = [&](const RecipientResult& each) { return each.recipient.number == listed.recipient.number; };
        if (listed.state != RecipientResult::Unanswered || std::ranges::none_of(answered, isSame)) continue;
        --m_sums[static_cast<std::size_t>(listed.kind) - 1].failed;
        RemoveRow(row);
    }
}

void CVOVarezMsgResult::RemoveRow(int row) {
    m_results.erase(m_results.begin() + row);
    GridworkDeleteItem(GetDlgItem(Results), row, 1, 1);
}

void CVOVarezMsgResult::ShowRow(const RecipientResult& result) const {
    CWnd* const grid = GetDlgItem(Results);
    const int row = GridworkAddBodyCheckBox(grid, 0, 0);
    GridworkSetBodyText(grid, row, 1, ShownNumber(result.recipient.number), -1, 0);
    GridworkSetBodyText(grid, row, 2, result.Text(), -1, result.IsSent() ? 0 : palette::red);
}

void CVOVarezMsgResult::OnCell(GridCell cell) {
    if (cell.column == tickColumn || !RowAt(m_results, cell.row)) return;
    CWnd* const grid = GetDlgItem(Results);
    GridworkSetBodyCheckBox(grid, cell.row, tickColumn, !GridworkGetBodyIsChecked(grid, cell.row, tickColumn), 0);
    GridworkRedrawItems(grid);
}

void CVOVarezMsgResult::TickDone() {
    const auto on = static_cast<short>(ButtonGetCurrentState(GetDlgItem(TickDoneBox)));
    for (std::size_t row = 0; row < m_results.size(); ++row)
        if (m_results[row].IsSent() || m_results[row].IsRefused() || m_results[row].state == RecipientResult::Unanswered)
            GridworkSetBodyCheckBox(GetDlgItem(Results), static_cast<int>(row), tickColumn, on, 0);
    GridworkRedrawItems(GetDlgItem(Results));
}

void CVOVarezMsgResult::RemoveTicked() {
    std::set<CString> numbers;
    for (int row = static_cast<int>(m_results.size()) - 1; row >= 0; --row) {
        if (!GridworkGetBodyIsChecked(GetDlgItem(Results), row, tickColumn)) continue;
        numbers.insert(PlainNumber(m_results[row].recipient.number));
        RemoveRow(row);
    }
    GridworkRedrawItems(GetDlgItem(Results));
    m_sender.remove(numbers);
}

void CVOVarezMsgResult::KeepFailed() {
    std::vector<_tagESTemplate> failed;
    OutgoingMessage rest = m_failed;
    rest.recipients.clear();
    std::set<CString> numbers = m_without;
    for (const RecipientResult& result : m_results) {
        const CString number = PlainNumber(result.recipient.number);
        if (!result.MayBeTriedAgain() || !numbers.erase(number)) continue;
        _tagESTemplate& entry = failed.emplace_back();
        entry.first = number;
        entry.second = result.recipient.name;
        entry.third = result.recipient.customerKey;
        rest.recipients.push_back(result.recipient);
    }
    if (failed.empty()) {
        Tell("발송 실패 건수가 없습니다.");
        return;
    }
    const char* const replaces = "가져오지 않은 발송 실패 건이 있습니다.\n지금 저장하는 건으로 바꾸시겠습니까?";
    if (IsValidFailMsg(m_userId) && !Confirms(*this, replaces)) return;
    if (!m_sender.handOn(rest)) {
        Tell("문자를 발송하는 중입니다.\n발송이 끝난 뒤에 저장하세요.");
        return;
    }
    FailedMessage message{.text = m_failed.text, .reservedTime = m_failed.reservedTime};
    for (const MessagePicture& picture : m_failed.pictures) message.pictures.push_back(picture.address);
    SetFailMsgList(m_userId, failed, message);
    Tell("저장 완료");
    CloseDialog();
}

void CVOVarezMsgResult::ShowMessages() {
    ShowLetterListDlg(0);
}
