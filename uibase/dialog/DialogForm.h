#pragma once

#include "platform/window/CDialog.h"
#include "uibase/dialog/ControlOwner.h"

#include <functional>

// What a place of a dialog's template becomes when the dialog opens: a text, or a control of one of the control libraries with its
// settings. Settings are the library's own functions:
//     Becomes<CTypefieldMng>(FieldPlain).With(EditSetLimitText, 20)
class FinishedControl {
public:
    using Make = std::function<std::unique_ptr<ControlOwner>(int id, CWnd* dialog)>;

    FinishedControl(const char* text) : m_text(text) {}
    explicit FinishedControl(Make make);
    FinishedControl(const FinishedControl& other);
    ~FinishedControl();

    template <class Result, class... Parameters, class... Values>
    FinishedControl& With(Result (*set)(CWnd* control, Parameters...), Values... values) {
        AddSetting([=](CWnd* control) { set(control, values...); });
        return *this;
    }

    bool IsText() const { return !m_make; }
    const char* Text() const { return m_text; }
    std::unique_ptr<ControlOwner> Create(int id, CWnd* dialog) const;

private:
    void AddSetting(std::function<void(CWnd* control)> setting);

    const char* m_text = "";
    Make m_make;
    std::vector<std::function<void(CWnd* control)>> m_settings;
};

// The values are those that the owner's Create takes after the id and the dialog.
template <class Owner, class... Values>
FinishedControl Becomes(Values... values) {
    return FinishedControl([=](int id, CWnd* dialog) {
        auto owner = std::make_unique<Owner>();
        owner->Create(id, dialog, values...);
        return owner;
    });
}

// A line of a form, in dialog units.
struct FormControl {
    int id;
    int x, y, cx, cy;
    FinishedControl control;
    bool hidden = false;
};

// Where a row of a form begins. Rows that follow each other count themselves: ++row is the next one.
class FormRow {
public:
    FormRow(int top, int distance) : m_top(top), m_distance(distance) {}

    operator int() const { return m_top; }
    FormRow& operator++() { return *this += m_distance; }
    FormRow& operator+=(int distance) {
        m_top += distance;
        return *this;
    }

private:
    int m_top;
    const int m_distance;
};

constexpr DWORD DialogStyle = WS_POPUP | DS_SETFONT;
constexpr DWORD PageStyle = WS_CHILD | DS_SETFONT | DS_CONTROL;  // a dialog inside another: Tab goes on through its controls

// A dialog's template with its finished controls, in Tab order. It must live as long as its dialogs.
struct DialogForm : DialogTemplate {
    DialogForm(const char* title, int cx, int cy, std::vector<FormControl> controls, DWORD style = DialogStyle,
               const char* className = nullptr);

    std::vector<FormControl> controls;
};
