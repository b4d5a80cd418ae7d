/*
 * Changes the text of an edit field and keeps caret, selection and undo in step with it. Replace
 * and Erase describe their work as a Change for Remember, which applies and records it, joined to
 * the last one where Continues allows. Undo and Redo move changes between two stacks and apply
 * them, turned round or as they are. A recorded position holds only for the text that the changes
 * before it left, so altering the text any other way calls for ForgetUndo, as in SetText.
 */
#include "platform/inside/controls/edit/EditText.h"

#include "platform/text/codepage.h"

#include <algorithm>
#include <cctype>

namespace {

constexpr std::size_t maximumChanges = 200;

// Without bytes that are half of a character.
std::string WholeText(std::string_view text) {
    std::string whole;
    whole.reserve(text.size());
    for (std::size_t at = 0; at < text.size();) {
        const auto length = static_cast<std::size_t>(CharacterLength(text, at));
        // A byte with its top bit set that CharacterLength counts as a single one has lost its
        // other half and is left out.
        if (length == 2 || !(text[at] & 0x80)) whole.append(text, at, length);
        at += length;
    }
    return whole;
}

bool SplitsLineEnd(std::string_view text, std::size_t position) {
    return position > 0 && position < text.size() && text[position - 1] == '\r' && text[position] == '\n';
}

enum class Kind { Blank, LineEnd, Mark, Letter };

Kind KindAt(std::string_view text, int position) {
    const auto character = static_cast<unsigned char>(text[position]);
    if (character == '\r' || character == '\n') return Kind::LineEnd;
    if (character <= ' ') return Kind::Blank;
    // Bytes from 0x80 on count as letters, so Korean and Latin letters side by side make one word.
    const bool isLetter = character >= 0x80 || character == '_' || std::isalnum(character);
    return isLetter ? Kind::Letter : Kind::Mark;
}

}  // namespace

std::string_view EditText::Part(TextRange range) const {
    return std::string_view(m_text).substr(static_cast<std::size_t>(range.start), static_cast<std::size_t>(range.Length()));
}

void EditText::SetText(std::string_view text) {
    m_text = WholeText(text);
    m_anchor = m_caret = 0;
    ForgetUndo();
}

TextRange EditText::Selection() const {
    return {std::min(m_anchor, m_caret), std::max(m_anchor, m_caret)};
}

void EditText::Select(int anchor, int caret) {
    m_anchor = Whole(anchor);
    m_caret = Whole(caret);
    m_isTyping = false;
}

int EditText::Whole(int position) const {
    position = std::clamp(position, 0, Length());
    const auto place = static_cast<std::size_t>(position);
    return SplitsCharacter(m_text, place) || SplitsLineEnd(m_text, place) ? position - 1 : position;
}

int EditText::Before(int position) const {
    return Whole(position - 1);
}

int EditText::After(int position) const {
    if (position >= Length()) return Length();
    const auto place = static_cast<std::size_t>(position);
    const int next = position + CharacterLength(m_text, place);
    return SplitsLineEnd(m_text, static_cast<std::size_t>(next)) ? next + 1 : next;
}

// From the end of "ab, cd" this stops at 4, then at 2 before the comma, then at 0; a line end is a
// stop of its own.
int EditText::WordBefore(int position) const {
    while (position > 0 && KindAt(m_text, Before(position)) == Kind::Blank) position = Before(position);
    if (position == 0) return 0;
    const Kind kind = KindAt(m_text, Before(position));
    if (kind == Kind::LineEnd) return Before(position);
    while (position > 0 && KindAt(m_text, Before(position)) == kind) position = Before(position);
    return position;
}

int EditText::WordAfter(int position) const {
    if (position >= Length()) return Length();
    const Kind kind = KindAt(m_text, position);
    if (kind == Kind::LineEnd) return After(position);
    while (position < Length() && KindAt(m_text, position) == kind) position = After(position);
    while (position < Length() && KindAt(m_text, position) == Kind::Blank) position = After(position);
    return position;
}

TextRange EditText::WordAt(int position) const {
    // At the end of a line the word before the position is meant; the range is empty where there
    // is none, as on an empty line.
    if (position >= Length() || KindAt(m_text, position) == Kind::LineEnd) {
        if (position == 0 || KindAt(m_text, Before(position)) == Kind::LineEnd) return {position, position};
        position = Before(position);
    }
    const Kind kind = KindAt(m_text, position);
    TextRange word{position, position};
    while (word.start > 0 && KindAt(m_text, Before(word.start)) == kind) word.start = Before(word.start);
    while (word.end < Length() && KindAt(m_text, word.end) == kind) word.end = After(word.end);
    return word;
}

bool EditText::Replace(std::string_view text) {
    std::string whole = WholeText(text);
    const TextRange selection = Selection();
    const std::size_t wanted = whole.size();
    if (m_limit > 0) {
        // With a limit of 10, 8 bytes of text and 3 of them selected, 5 bytes stay and 5 more may
        // come. SetText ignores the limit, so the text may be longer than it; the room is then 0,
        // not negative.
        const int room = std::max(0, m_limit - (Length() - selection.Length()));
        whole = WholeCharacters(whole, static_cast<std::size_t>(room));
    }
    const bool isAll = whole.size() == wanted;
    // When nothing of the new text fits, the selection stays; an empty text does get through and
    // deletes it.
    if (whole.empty() && !isAll) return false;

    Remember({.position = selection.start, .removed = std::string(Part(selection)), .inserted = std::move(whole)});
    return isAll;
}

void EditText::Erase(TextRange range) {
    Remember({.position = range.start, .removed = std::string(Part(range)), .inserted = {}});
}

void EditText::Apply(const Change& change) {
    m_text.replace(static_cast<std::size_t>(change.position), change.removed.size(), change.inserted);
    // Whole matters where the change joins a '\r' to a '\n' behind it: the caret would otherwise
    // stand inside the line end.
    m_anchor = m_caret = Whole(change.position + static_cast<int>(change.inserted.size()));
}

void EditText::Remember(Change change) {
    Apply(change);
    // An empty change still collapses the selection, but leaves no step to undo.
    if (change.removed.empty() && change.inserted.empty()) return;
    m_undone.clear();
    if (m_isTyping && !m_done.empty() && Continues(m_done.back(), change)) {
        Change& last = m_done.back();
        // Backspace in "abc" takes c at 2 and then b at 1, which become one change: position 1,
        // removed "bc".
        last.inserted += change.inserted;
        last.removed.insert(0, change.removed);
        last.position = std::min(last.position, change.position);
    } else {
        m_done.push_back(std::move(change));
        if (m_done.size() > maximumChanges) m_done.erase(m_done.begin());
    }
    m_isTyping = true;
}

// Letters of one word typed in a row, or characters taken back in a row, are undone together.
bool EditText::Continues(const Change& last, const Change& next) const {
    // An erasure joins only if it ends where the last one began, so characters deleted forwards
    // stay separate steps.
    if (next.inserted.empty())
        return last.inserted.empty() && next.position + static_cast<int>(next.removed.size()) == last.position;
    if (!next.removed.empty() || last.inserted.empty()) return false;
    const bool startsWord = last.inserted.back() == ' ' && next.inserted.front() != ' ';
    return !startsWord && last.position + static_cast<int>(last.inserted.size()) == next.position;
}

void EditText::Undo() {
    if (m_done.empty()) return;
    Change change = std::move(m_done.back());
    m_done.pop_back();
    Apply({change.position, change.inserted, change.removed});
    m_undone.push_back(std::move(change));
    // The next change must not join an older one that is now on top.
    m_isTyping = false;
}

void EditText::Redo() {
    if (m_undone.empty()) return;
    Change change = std::move(m_undone.back());
    m_undone.pop_back();
    Apply(change);
    m_done.push_back(std::move(change));
    m_isTyping = false;
}

void EditText::ForgetUndo() {
    m_done.clear();
    m_undone.clear();
    m_isTyping = false;
}
