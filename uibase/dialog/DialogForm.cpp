#include "uibase/dialog/DialogForm.h"

FinishedControl::FinishedControl(Make make) : m_make(std::move(make)) {}
FinishedControl::FinishedControl(const FinishedControl& other) = default;
FinishedControl::~FinishedControl() = default;

void FinishedControl::AddSetting(std::function<void(CWnd* control)> setting) {
    m_settings.push_back(std::move(setting));
}

std::unique_ptr<ControlOwner> FinishedControl::Create(int id, CWnd* dialog) const {
    std::unique_ptr<ControlOwner> owner = m_make(id, dialog);
    for (const auto& set : m_settings) set(*owner);
    return owner;
}

DialogForm::DialogForm(const char* formTitle, int width, int height, std::vector<FormControl> lines, DWORD windowStyle,
                       const char* windowClass)
    : DialogTemplate{.title = formTitle, .cx = width, .cy = height, .items = {}, .style = windowStyle, .className = windowClass},
      controls(std::move(lines)) {
    for (const FormControl& line : controls)
        items.push_back({.className = "Static",
                         .text = line.control.Text(),
                         .id = line.id,
                         .x = line.x,
                         .y = line.y,
                         .cx = line.cx,
                         .cy = line.cy,
                         .style = line.control.IsText() ? SS_CENTERIMAGE : WS_TABSTOP,
                         .hidden = line.hidden});
}
