#include "main/screens/CallLog.h"

#include "common/callcolours.h"
#include "common/days.h"
#include "common/formatting.h"
#include "common/keys.h"
#include "store/users.h"
#include "transactions/calls.h"
#include "transactions/callstates.h"
#include "transactions/customers.h"
#include "transactions/messages.h"
#include "uibase/dialog/LineOwner.h"
#include "uibase/dialog/shown.h"

#include <algorithm>
#include <utility>

namespace {

constexpr std::size_t longestLog = 500;

struct Phase {
    const char* text;
    short picture;
    COLORREF colour;
};
constexpr COLORREF quiet = 0;
constexpr short messagePicture = 28;

// Incoming, outgoing
constexpr Phase ringing[] = {{"전화가 왔습니다", 17, palette::ringing}, {"전화를 거는 중", 18, palette::ringing}};
constexpr Phase talking[] = {{"통화 중", 19, palette::talking}, {"통화 중", 20, palette::talking}};
constexpr Phase answered[] = {{"통화함", 11, quiet}, {"통화함", 10, quiet}};
constexpr Phase unanswered[] = {{"부재", 13, palette::missed}, {"발신부재", 12, palette::missed}};

// Whose call the server's list tells: it names the user by key.
CString LineOf(const CString& userKey) {
    const std::vector<CString> ids = AllUserIds();
    for (const CString& id : ids) {
        const _ESUserInfo user = UserWithId(id);
        if (SameKey(user.userKey.Text(), userKey)) return id;
    }
    return "";
}

}  // namespace

GridForm CallLog::Form() {
    return {.columns = {{.rate = 5},
                        {.head = "시각", .rate = 13},
                        {.head = "고객명", .rate = 25, .align = ColumnAlign::Left},
                        {.head = "전화번호", .rate = 18},
                        {.head = "내용", .rate = 23, .align = ColumnAlign::Left},
                        {.head = "회선", .rate = 16}},
            .rows = 12,
            .bodyLines = BottomLine,
            .frame = TopLine | BottomLine,
            .emptyText = "지난 사흘 동안 통화가 없었습니다."};
}

void CallLog::TellCall(const TrReply& event) {
    const CallEvent told(event);
    int row = FindCall(told);
    if (told.wasTaken) return Remove(row);
    if (row < 0)
        row = Insert({.when = told.begun,
                      .key = told.key,
                      .caller = {.number = told.number, .customerKey = told.customerKey, .line = told.line},
                      .message = "",
                      .isOutgoing = told.isOutgoing});
    Entry& call = m_entries[row];
    const bool isAnother = !told.customerKey.IsEmpty() && !SameKey(call.caller.customerKey, told.customerKey);
    if (isAnother) {  // with the same number
        call.caller.customerKey = told.customerKey;
        call.caller.name.Empty();
    }
    call.wasAnswered |= told.wasAnswered;
    call.isOver |= told.IsOver();
    ShowRow(row);
    GridworkRedrawItems(m_grid);
}

void CallLog::AddMessage(const TrReply& event) {
    ShowRow(Insert({.when = event.Text(tr0903::date) + event.Text(tr0903::time),
                    .key = event.Text(tr0903::messageKey),
                    .caller = {.name = event.Text(tr0903::senderName),
                               .number = event.Text(tr0903::sender),
                               .line = event.Text(tr0903::userId)},
                    .message = event.Text(tr0903::text),
                    .isMessage = true,
                    .isOver = true}));
    GridworkRedrawItems(m_grid);
}

CallLog::Entry CallLog::EarlierCall(const TrRow& call) {
    const CallState& state = FindCallState(call.Number(tr3005::call::state));
    return {.when = call.Text(tr3005::call::date) + call.Text(tr3005::call::time),
            .key = call.Text(tr3005::call::key),
            .caller = {.name = call.Text(tr3005::call::customerName),
                       .number = call.Text(tr3005::call::number),
                       .customerKey = KeyOrNone(call.Text(tr3005::call::customerKey)),
                       .line = LineOf(call.Text(tr3005::call::userKey))},
            .message = "",
            .isOutgoing = state.isOutgoing,
            .wasAnswered = state.wasAnswered,
            .isOver = state.isOver};
}

void CallLog::AddEarlierCalls(const std::vector<TrRow>& calls) {
    for (const TrRow& row : calls) {
        const Entry call = EarlierCall(row);
        const int known = RowOf(call.key);
        if (known < 0)
            ShowRow(Insert(call));
        else
            Complete(known, call);
    }
    m_grid.Redraw();
}

// By what went unheard while there was no connection.
void CallLog::Complete(int row, const Entry& call) {
    Entry& entry = m_entries[row];
    if (!entry.isOver && call.isOver) {
        entry.isOver = true;
        entry.wasAnswered = call.wasAnswered;
    }
    const bool isSameCustomer = entry.caller.customerKey.IsEmpty() || SameKey(entry.caller.customerKey, call.caller.customerKey);
    if (entry.caller.name.IsEmpty() && isSameCustomer) {
        entry.caller.name = call.caller.name;
        entry.caller.customerKey = call.caller.customerKey;
    }
    ShowRow(row);
}

// The server lists the messages of the whole company.
void CallLog::AddEarlierMessages(const std::vector<TrRow>& messages) {
    namespace field = tr3024::message;
    const std::vector<CString> lines = AllUserIds();
    for (const TrRow& row : messages) {
        const CString key = row.Text(field::key), line = row.Text(field::recipient);
        if (std::ranges::find(lines, line) == lines.end() || RowOf(key, true) >= 0) continue;
        ShowRow(Insert({.when = row.Text(field::sentDate) + row.Text(field::sentTime),
                        .key = key,
                        .caller = {.name = row.Text(field::customerName),
                                   .number = row.Text(field::sender),
                                   .customerKey = KeyOrNone(row.Text(field::customerKey)),
                                   .line = line},
                        .message = row.Text(field::text),
                        .isMessage = true,
                        .isOver = true}));
    }
    m_grid.Redraw();
}

void CallLog::ShowTimes() {
    const CString today = WriteDay(GetLocalTime());
    if (std::exchange(m_shownDay, today) == today) return;
    for (int row = 0; row < Count(); ++row) ShowRow(row);
    GridworkRedrawItems(m_grid);
}

void CallLog::NameCustomer(const TrReply& card) {
    const CString key = card.Text(tr2012::customerKey);
    if (key.IsEmpty() || card.Number(tr2012::reply::found) == 0) return;
    const CString more = (card.Text(tr2012::companyName) + "\n" + card.Text(tr2012::memo)).Trim();
    const CString numbers[] = {PlainNumber(card.Text(tr2012::mobile)), PlainNumber(card.Text(tr2012::phone))};
    for (int row = 0; row < Count(); ++row) {
        Caller& caller = m_entries[row].caller;
        const bool isNew = caller.customerKey.IsEmpty() && !caller.number.IsEmpty() &&
                           std::ranges::find(numbers, caller.number) != std::end(numbers);
        if (!SameKey(caller.customerKey, key) && !isNew) continue;
        caller.name = card.Text(tr2012::name);
        caller.customerKey = key;
        ShowRow(row);
        GridworkSetBodyCellToolTip(m_grid, row, Name, more);
    }
    GridworkRedrawItems(m_grid);
}

int CallLog::Insert(Entry entry) {
    Caller& caller = entry.caller;
    if (caller.name.IsEmpty() && caller.customerKey.IsEmpty()) caller.name = OwnerOf(caller.number, caller.line).name;
    const auto place = std::ranges::find_if(m_entries, [&](const Entry& other) { return !(entry.when < other.when); });
    const int row = static_cast<int>(place - m_entries.begin()), firstShown = GridworkGetBodyTopRow(m_grid);
    m_entries.insert(place, std::move(entry));
    if (row == Count() - 1)
        GridworkAddBodyText(m_grid, "", 0, 0);
    else
        GridworkInsertBodyText(m_grid, row, "", 0, 0);
    if (firstShown > 0 && row == 0) ScrollTo(firstShown + 1);  // who reads older calls keeps the place
    if (m_entries.size() > longestLog) {
        m_entries.pop_back();
        GridworkDeleteItem(m_grid, Count(), 1, 0);
    }
    return row;
}

void CallLog::Remove(int row) {
    if (row < 0) return;
    m_entries.erase(m_entries.begin() + row);
    GridworkDeleteItem(m_grid, row, 1, 1);
}

void CallLog::ScrollTo(int row) {
    const int chosen = GridworkGetBodyFocusRow(m_grid);
    GridworkSetBodyTopRow(m_grid, row);  // chooses the row as well
    GridworkSetBodyFocusRow(m_grid, chosen);
}

// The server may tell an event again.
int CallLog::FindCall(const CallEvent& event) const {
    const auto isIt = [&](const Entry& each) {
        return !each.isMessage && SameKey(each.key, event.key) && each.caller.line == event.line &&
               (!each.isOver || !event.key.IsEmpty());
    };
    const auto call = std::ranges::find_if(m_entries, isIt);
    return call == m_entries.end() ? -1 : static_cast<int>(call - m_entries.begin());
}

CString CallLog::NameOf(const CString& callKey) const {
    const int row = RowOf(callKey);
    return row < 0 ? CString() : CallerAt(row).name;
}

int CallLog::RowOf(const CString& key, bool isMessage) const {
    const auto found =
        std::ranges::find_if(m_entries, [&](const Entry& each) { return SameKey(each.key, key) && each.isMessage == isMessage; });
    return found == m_entries.end() ? -1 : static_cast<int>(found - m_entries.begin());
}

void CallLog::ShowRow(int row) {
    if (row >= Count()) return;  // older than all that there is room for
    const Entry& entry = m_entries[row];
    const auto show = [&](Column column, const CString& text, COLORREF colour = quiet) {
        GridworkSetBodyText(m_grid, row, column, text, -1, colour);
    };
    show(Time, ShownMoment(entry.when));
    const bool isHidden = !entry.isMessage && !entry.isOutgoing && entry.caller.name.IsEmpty() && entry.caller.number.IsEmpty();
    show(Name, isHidden ? CString(hiddenCaller) : ShownName(entry.caller.name));
    show(Number, ShownNumber(entry.caller.number));
    show(Line, FormattedField(entry.caller.line, FieldPhoneNumber));
    if (entry.isMessage) {
        show(Note, entry.message);
        GridworkSetBodyCellToolTip(m_grid, row, Note, entry.message);
        GridworkSetBodyBitmap(m_grid, row, Kind, messagePicture);
        return;
    }
    const Phase* phases = entry.isOver ? (entry.wasAnswered ? answered : unanswered) : entry.wasAnswered ? talking : ringing;
    const Phase& phase = phases[entry.isOutgoing];
    show(Note, phase.text, phase.colour);
    GridworkSetBodyBitmap(m_grid, row, Kind, phase.picture);
}
