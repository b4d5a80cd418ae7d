#include "uibase/dialog/RecordFields.h"

#include "common/formatting.h"
#include "controls/button/Clickpad.h"
#include "controls/combo/Dropsel.h"
#include "controls/edit/Typefield.h"
#include "controls/label/Captionkit.h"

#include <algorithm>

namespace {

// 123-45-67890, as far as it is typed.
CString BusinessNumber(CString number) {
    if (number.GetLength() <= 5) return number;
    number.Insert(3, "-");
    number.Insert(6, "-");
    return number;
}

CString Formatted(const RecordField& field, const CString& text) {
    switch (field.kind) {
        case RecordField::Phone: return FormattedField(text, FieldPhoneNumber);
        case RecordField::BusinessNumber:
        case RecordField::BusinessNumberLabel: return BusinessNumber(text);
        case RecordField::DayLabel: return text.IsEmpty() ? text : FormattedField(text, FieldDate);
        case RecordField::Amount: return FormattedField(text, FieldNumber);
        default: return text;
    }
}

CString TextIn(const TrRow& record, const RecordField& field) {
    const bool isDay = field.kind == RecordField::Day || field.kind == RecordField::DayLabel;
    return (isDay ? record.Moment(field.shown) : record.Text(field.shown)).TrimLeft();
}

// The item with a code, or none; the first one when there is no code.
void ChooseCode(CWnd* combo, const CString& code) {
    int index = ComboFindCode(combo, code);
    if (index < 0 && code.IsEmpty()) index = 0;
    if (index >= 0) {
        ComboSetCurSel(combo, index);
        return;
    }
    ComboSetWindowText(combo, "");
    ComboSetWindowTextFormal(combo, "");
}

}  // namespace

void RecordFields::Show(const TrRow& record) {
    for (const RecordField& field : m_fields)
        if (field.shown.width > 0) ShowIn(field, TextIn(record, field));
    KeepAsSaved();
}

void RecordFields::ShowNew(const TrRow& now) {
    for (std::size_t i = 0; i < m_fields.size(); ++i) {
        if (m_fields[i].shown.width == 0 || IsChanged(i)) continue;
        ShowIn(m_fields[i], TextIn(now, m_fields[i]));
        m_saved[i] = Read(m_fields[i]);
    }
}

void RecordFields::ShowIn(const RecordField& field, const CString& text) const {
    CWnd* control = m_dialog.GetDlgItem(field.item);
    switch (field.kind) {
        case RecordField::Day: ComboSetWindowTextFormal(control, text); break;
        case RecordField::Tick: ButtonSetCurrentState(control, text == "1"); break;
        case RecordField::Code: ChooseCode(control, text); break;
        default: m_dialog.PutText(field.item, Formatted(field, text)); break;
    }
}

CString RecordFields::Read(const RecordField& field) const {
    CWnd* control = m_dialog.GetDlgItem(field.item);
    CString text;
    switch (field.kind) {
        case RecordField::Label:
        case RecordField::BusinessNumberLabel:
        case RecordField::DayLabel: LabelGetText(control, &text); break;
        case RecordField::Day: ComboGetWindowTextFormal(control, &text); break;
        case RecordField::Tick: return ButtonGetCurrentState(control) ? "1" : "0";
        case RecordField::Code: ComboGetCurHideData(control, &text); break;
        default: text = m_dialog.TypedText(field.item); break;
    }
    if (field.kind == RecordField::Phone || field.kind == RecordField::BusinessNumber) text = PlainNumber(text);
    if (field.kind == RecordField::Amount) RemoveCommas(text);
    return text.TrimLeft().TrimRight();
}

void RecordFields::Fill(TrWriter& request) const {
    for (const RecordField& field : m_fields)
        if (field.sent.width > 0) request.Text(field.sent, Read(field));
}

CString RecordFields::TextOf(int item) const {
    return Read(*std::ranges::find(m_fields, item, &RecordField::item));
}

bool RecordFields::IsChanged() const {
    for (std::size_t i = 0; i < m_fields.size(); ++i)
        if (m_fields[i].sent.width > 0 && IsChanged(i)) return true;
    return false;
}

void RecordFields::KeepAsSaved() {
    std::ranges::transform(m_fields, m_saved.begin(), [this](const RecordField& field) { return Read(field); });
}

// A field that the user hasn't changed may have been sent as a colleague has changed it: then it shows that.
void RecordFields::KeepAsSaved(const TrRow& sent) {
    for (std::size_t i = 0; i < m_fields.size(); ++i) {
        const RecordField& field = m_fields[i];
        if (field.sent.width == 0) continue;
        const CString text = sent.Text(field.sent);
        const bool isOthers = !IsChanged(i) && text != m_saved[i];
        if (isOthers) ShowIn(field, text);
        m_saved[i] = isOthers ? Read(field) : text;
    }
}

bool RecordFields::FormatNumber(int item) const {
    const auto field = std::ranges::find(m_fields, item, &RecordField::item);
    if (field == m_fields.end() || (field->kind != RecordField::Phone && field->kind != RecordField::BusinessNumber)) return false;
    ShowIn(*field, Read(*field));
    return true;
}
