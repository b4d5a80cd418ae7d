#include "main/screens/CallLog.h"

#include "common/palette.h"
#include "transactions/customers.h"
#include "transactions/events.h"

namespace {

constexpr std::size_t longestLog = 500;

struct Phase {
    const char* text;
    short picture;
    COLORREF colour;
};
constexpr COLORREF quiet = palette::ink, lively = RGB(24, 122, 68), missed = RGB(196, 52, 46);
constexpr short messagePicture = 28;

// Incoming, outgoing
constexpr Phase ringing[] = {{"전화가 왔습니다", 17, lively}, {"전화를 거는 중", 18, lively}};
constexpr Phase talking[] = {{"통화 중", 19, lively}, {"통화 중", 20, lively}};
constexpr Phase answered[] = {{"통화함", 11, quiet}, {"통화함", 10, quiet}};
constexpr Phase unanswered[] = {{"받지 못함", 13, missed}, {"응답 없음", 12, missed}};

CString Formatted(const CString& text, FieldType type) {
    CString formatted;
    FormatFieldValue(formatted, text, text.GetLength(), type, "");
    return formatted;
}

}  // namespace

GridForm CallLog::Form() {
    return {.columns = {{.rate = 5},
                        {.head = "시각", .rate = 12},
                        {.head = "이름", .rate = 25, .align = ColumnAlign::Left},
                        {.head = "전화번호", .rate = 18},
                        {.head = "내용", .rate = 24, .align = ColumnAlign::Left},
                        {.head = "회선", .rate = 16}},
            .rows = 12,
            .bodyLines = BottomLine,
            .frame = TopLine | BottomLine};
}

void CallLog::TellCall(const TrReply& event) {
    const CString phase = event.Text(tr0901::phase);
    int row = phase == "R" ? -1 : FindOpenCall(event);
    if (row < 0) {
        Entry call{.callKey = event.Text(tr0901::callKey),
                   .line = event.Text(tr0901::userId),
                   .caller = {.name = "", .number = event.Text(tr0901::otherNumber), .customerKey = ""},
                   .isOutgoing = event.Text(tr0901::dialled) == "1"};
        if (event.Number(tr0901::customerCount) > 0) call.caller.customerKey = event.Text(tr0901::customerKey);
        row = Insert(call, event.Text(tr0901::time));
    }
    Entry& call = m_entries[static_cast<std::size_t>(row)];
    call.wasAnswered |= phase == "L";
    call.isOver = phase == "O";
    ShowPhase(row);
}

void CallLog::AddMessage(const TrReply& event) {
    const Caller sender{.name = "", .number = event.Text(tr0903::sender), .customerKey = ""};
    const int row =
        Insert({.callKey = "", .line = event.Text(tr0903::userId), .caller = sender, .isOver = true}, event.Text(tr0903::time));
    GridworkSetBodyText(m_grid, row, Note, event.Text(tr0903::text), -1, quiet);
    GridworkSetBodyCellToolTip(m_grid, row, Note, event.Text(tr0903::text));
    GridworkSetBodyBitmap(m_grid, row, Kind, messagePicture);
    GridworkRedrawItems(m_grid);
}

void CallLog::NameCustomer(const TrReply& card) {
    const CString key = card.Text(tr2012::customerKey), company = card.Text(tr2012::companyName);
    CString shown = card.Text(tr2012::name);
    if (!company.IsEmpty()) shown += " (" + company + ")";
    for (int row = 0; row < Count(); ++row) {
        Caller& caller = m_entries[static_cast<std::size_t>(row)].caller;
        if (caller.customerKey != key) continue;
        caller.name = card.Text(tr2012::name);
        GridworkSetBodyText(m_grid, row, Name, shown, -1, quiet);
        GridworkSetBodyCellToolTip(m_grid, row, Name, card.Text(tr2012::memo));
    }
    GridworkRedrawItems(m_grid);
}

int CallLog::Insert(Entry entry, const CString& time) {
    const int firstShown = GridworkGetBodyTopRow(m_grid);
    m_entries.push_front(std::move(entry));
    if (Count() == 1)
        GridworkAddBodyText(m_grid, "", 0, 0);
    else
        GridworkInsertBodyText(m_grid, 0, "", 0, 0);
    if (firstShown > 0) ScrollTo(firstShown + 1);  // who reads older calls keeps the place
    if (m_entries.size() > longestLog) {
        m_entries.pop_back();
        GridworkDeleteItem(m_grid, Count(), 1, 0);
    }
    GridworkSetBodyText(m_grid, 0, Time, Formatted(time, FieldTime), -1, quiet);
    GridworkSetBodyText(m_grid, 0, Number, Formatted(m_entries.front().caller.number, FieldPhoneNumber), -1, quiet);
    GridworkSetBodyText(m_grid, 0, Line, Formatted(m_entries.front().line, FieldPhoneNumber), -1, quiet);
    return 0;
}

void CallLog::ScrollTo(int row) {
    const int chosen = GridworkGetBodyFocusRow(m_grid);
    GridworkSetBodyTopRow(m_grid, row);  // chooses the row as well
    GridworkSetBodyFocusRow(m_grid, chosen);
}

int CallLog::FindOpenCall(const TrReply& event) const {
    const CString key = event.Text(tr0901::callKey), line = event.Text(tr0901::userId);
    for (int row = 0; row < Count(); ++row) {
        const Entry& call = m_entries[static_cast<std::size_t>(row)];
        if (!call.isOver && call.callKey == key && call.line == line) return row;
    }
    return -1;
}

void CallLog::ShowPhase(int row) {
    const Entry& call = m_entries[static_cast<std::size_t>(row)];
    const Phase* phases = call.isOver ? (call.wasAnswered ? answered : unanswered) : call.wasAnswered ? talking : ringing;
    const Phase& phase = phases[call.isOutgoing];
    GridworkSetBodyText(m_grid, row, Note, phase.text, -1, phase.colour);
    GridworkSetBodyBitmap(m_grid, row, Kind, phase.picture);
    GridworkRedrawItems(m_grid);
}
