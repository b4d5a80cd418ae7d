#include "controls/shared/InputMask.h"

#include "platform/text/codepage.h"

#include <algorithm>
#include <cstring>

namespace {

bool IsPlace(char maskCharacter) {
    return maskCharacter == '9' || maskCharacter == '#';
}
bool IsLetter(char character) {
    return (character >= 'a' && character <= 'z') || (character >= 'A' && character <= 'Z');
}

bool IsSpecial(char character) {
    return character && std::strchr("~!@$%^&*()-_+=|,<.>/?", character);
}
bool IsLiteral(char character, char maskCharacter) {
    if (IsSpecial(character)) return true;
    if (IsPlace(character)) return false;
    return (maskCharacter & 0x80) || character == maskCharacter;
}

}  // namespace

bool InputMask::IsFixed(int place) const {
    return place < m_fixedText.GetLength() && m_fixedText[place] != '|';
}

bool InputMask::IsInput(int place) const {
    return !IsFixed(place) && IsPlace(m_mask[place]);
}

bool InputMask::Takes(int place, char character) const {
    if (!IsInput(place)) return false;
    return IsDigit(character) || (m_mask[place] == '#' && IsLetter(character));
}

bool InputMask::IsTyped(const CString& text, int place) const {
    return !IsFixed(place) && !IsLiteral(text[place], m_mask[place]);
}

CString InputMask::Empty() const {
    std::string empty = m_mask.Text();
    for (int place = 0; place < Length(); ++place) {
        char& shown = empty[place];
        if (IsFixed(place))
            shown = m_fixedText[place];
        else if (IsPlace(shown))
            shown = ' ';
    }
    return empty;
}

CString InputMask::Fit(const CString& text) const {
    return text.Left(Length()) + Empty().Mid(text.GetLength());
}

CString InputMask::Apply(const CString& value) const {
    std::string result = Empty().Text();
    int next = 0;
    for (int place = 0; place < Length(); ++place) {
        if (IsFixed(place)) {
            if (!IsSpecial(m_mask[place])) ++next;
            continue;
        }
        if (next >= value.GetLength()) break;
        if (!IsPlace(m_mask[place])) {
            if (value[next] == ' ') ++next;
            continue;
        }
        const int bytes = CharacterLength(value.Text(), static_cast<std::size_t>(next));
        const bool fits = m_mask[place] == '#'
                              ? bytes == 1 || (place + 1 < Length() && IsInput(place + 1) && m_mask[place + 1] == '#')
                              : IsDigit(value[next]) || value[next] == ' ';
        if (!fits) continue;
        result.replace(static_cast<std::size_t>(place), static_cast<std::size_t>(bytes), value.Mid(next, bytes).Text());
        next += bytes;
        place += bytes - 1;
    }
    return result;
}

CString InputMask::Remove(const CString& text, bool useMask, bool keepBlanks) const {
    std::string kept;
    for (int i = 0; i < text.GetLength(); ++i) {
        const char maskCharacter = useMask && i < Length() ? m_mask[i] : '\0';
        if ((text[i] != ' ' || keepBlanks) && !IsLiteral(text[i], maskCharacter)) kept += text[i];
    }
    return kept;
}

InputMask::Typed InputMask::Type(TypedText& field, char character) const {
    if (!field.HasSelection() && field.end >= Length()) return Typed::Beyond;
    if (!IsDigit(character) && !IsLetter(character)) return Typed::Ignored;

    field.text = Fit(field.text);
    const int end = field.HasSelection() ? std::min(field.end, Length()) : Length();
    int place = field.start;
    while (place < end && !Takes(place, character)) ++place;
    if (place < end) field.text.SetAt(place++, character);

    if (field.HasSelection()) {
        int caret = end;
        for (int further = end - 1; further >= place; --further)
            if (Takes(further, character)) field.text.SetAt(caret = further, ' ');
        field.MoveCaret(caret);
        return Typed::Placed;
    }
    if (place == Length()) {
        field.SelectAll();
        return Typed::Full;
    }
    while (place < Length() && !IsInput(place)) ++place;
    field.MoveCaret(place);
    return Typed::Placed;
}

int InputMask::PlaceBefore(const TypedText& field) const {
    int place = std::min(field.start, field.text.GetLength()) - 1;
    while (place >= 0 && !IsTyped(field.text, place)) --place;
    return place;
}

int InputMask::PlaceToGoOn(const CString& text) const {
    int place = std::min(text.GetLength(), Length());
    while (place > 0 && (!IsInput(place - 1) || text[place - 1] == ' ')) --place;
    while (place < Length() && !IsInput(place)) ++place;
    return place;
}

void InputMask::Backspace(TypedText& field) const {
    if (!field.HasSelection() && field.start == 0) return;
    field.text = Fit(field.text);
    const int end = field.end;
    if (!field.HasSelection()) --field.start;
    Blank(field.text, field.start, end);
    if (field.text == Empty()) return field.SelectAll();
    const int before = PlaceBefore(field);
    field.MoveCaret(before < 0 ? field.start : before + 1);
}

void InputMask::Delete(TypedText& field) const {
    field.text = Fit(field.text);
    if (field.IsAllSelected()) {
        field.text = Empty();
        return;
    }
    Blank(field.text, field.start, field.HasSelection() ? field.end : field.start + 1);
    field.MoveCaret(field.start);
}

CString InputMask::Copy(const TypedText& field) const {
    std::string copied = field.text.Mid(field.start, field.end - field.start).Text();
    std::erase_if(copied, IsSpecial);
    return copied;
}

void InputMask::Paste(TypedText& field, const CString& pasted) const {
    std::string typed;
    for (std::size_t i = 0; i < pasted.Text().size(); i += static_cast<std::size_t>(CharacterLength(pasted.Text(), i)))
        if (const char character = pasted.Text()[i]; IsDigit(character) || IsLetter(character) || character == ' ')
            typed += character;
    field.text = Fit(field.text);
    if (field.IsAllSelected()) {
        field.text = Apply(typed);
        return;
    }
    const int end = field.HasSelection() ? std::min(field.end, Length()) : Length();
    int next = 0;
    for (int place = field.start; place < end && next < static_cast<int>(typed.size()); ++place)
        if (IsTyped(field.text, place)) field.text.SetAt(place, typed[next++]);
}

void InputMask::Blank(CString& text, int start, int end) const {
    for (int place = start; place < std::min(end, Length()); ++place)
        if (IsTyped(text, place)) text.SetAt(place, ' ');
}
