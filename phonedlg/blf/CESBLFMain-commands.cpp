// What the buttons of the panel's band do.

#include "common/CMyPopup.h"
#include "common/pixels.h"
#include "phonedlg/blf/CESBLFMain.h"
#include "phonedlg/blf/lists/CESBLFPermit.h"
#include "phonedlg/blf/lists/CESDialPermit.h"
#include "phonedlg/blf/settings/CESBLFSetupMain.h"
#include "store/process.h"
#include "store/users.h"
#include "uibase/dialog/mainwindow.h"

#include <algorithm>

void CESBLFMain::AddButtons() {
    for (int i = 0; i < static_cast<int>(m_offered.size()); ++i) m_tips.DelTool(this, static_cast<UINT>(i + 1));
    m_buttons.Clear();
    m_offered.clear();
    if (IsBar()) {
        AddButton(OnTop, PixelRect(25, 22, 20, 20), "btn_blftop_off", "");
        AddButton(Menu, PixelRect(45, 22, 20, 20), "btn_menu", "메뉴");
        AddButton(Close, PixelRect(45, 2, 20, 20), "btn_blfclose", "닫기");
        AddButton(LinesTab, PixelRect(5, 51, 30, 20), "blf_bar_title_realtime", "");
        AddButton(KeysTab, PixelRect(35, 51, 30, 20), "blf_bar_title_key", "");
    } else {
        const auto fromRight = [&](int distance) {
            const int left = m_layout.window.cx - Pixels(distance);
            return CRect(left, Pixels(5), left + Pixels(20), Pixels(25));
        };
        AddButton(OnTop, fromRight(125), "btn_blftop_off", "");
        AddButton(SavePlace, fromRight(105), "btn_blfposition", "위치저장");
        AddButton(AddLines, fromRight(85), "blf_plus", "인원 설정");
        AddButton(Settings, fromRight(65), "blf_option", "환경설정");
        AddButton(Minimise, fromRight(45), "btn_blfmini", "최소화");
        AddButton(Close, fromRight(25), "btn_blfclose", "닫기");
        AddButton(LinesTab, PixelRect(5, 36, 64, 28), "blf_title_menu_realtime", "");
        AddButton(KeysTab, PixelRect(72, 36, 72, 28), "blf_title_menu_key", "");
    }
    ShowStates();
}

void CESBLFMain::AddButton(Button button, const CRect& place, const char* image, const char* tip) {
    const CString name = image;
    const CString normal = ImageForScreen(name + "_default.bmp"), hovered = ImageForScreen(name + "_hover.bmp");
    m_buttons.Add(place, normal, normal, hovered);
    m_offered.push_back(button);
    m_tips.AddTool(this, tip, &place, static_cast<UINT>(m_offered.size()));
}

void CESBLFMain::ShowStates() {
    const auto placeOf = [&](Button button) { return static_cast<int>(std::ranges::find(m_offered, button) - m_offered.begin()); };
    const bool isOnTop = GetBLFAlwaysOnTop() == 1;
    const CString pin = isOnTop ? "btn_blftop_on" : "btn_blftop_off", normal = ImageForScreen(pin + "_default.bmp");
    m_buttons.SetImages(placeOf(OnTop), normal, normal, ImageForScreen(pin + "_hover.bmp"));
    m_tips.UpdateTipText(isOnTop ? "항상 위 고정 해제" : "항상 위 고정", this, static_cast<UINT>(placeOf(OnTop) + 1));

    const CString tab = IsBar() ? "blf_bar_title_" : "blf_title_menu_";
    const auto showTab = [&](Button button, const char* name, bool isSelected) {
        const CString on = ImageForScreen(tab + name + "_on.bmp"), off = ImageForScreen(tab + name + "_off.bmp");
        m_buttons.SetImages(placeOf(button), isSelected ? on : off, isSelected ? on : off, isSelected || !IsBar() ? on : off);
    };
    showTab(LinesTab, "realtime", !m_showsKeys);
    showTab(KeysTab, "key", m_showsKeys);
}

void CESBLFMain::OnRelease(UINT, CPoint point) {
    const int pressed = m_buttons.Release(point);
    if (pressed != ImageButtons::none) Run(m_offered[pressed]);
}

void CESBLFMain::Run(Button button) {
    switch (button) {
        case OnTop: return SwitchOnTop();
        case SavePlace: return SaveOwnPlace();
        case Minimise:
        case Close: return OnClose();
        case AddLines: return ChooseWhatIsShown();
        case Settings: return ChangeSettings();
        case Menu: return ChooseFromMenu();
        case LinesTab: ShowPage(false); return m_lines.Refresh();
        case KeysTab: ShowPage(true); return m_keys.Refresh();
        default: return;
    }
}

// The main window hides the panel, since it keeps whether the panel is shown.
void CESBLFMain::OnClose() {
    constexpr WPARAM showOrHide = 0;
    if (CWnd* main = GetMainFrame()) main->PostMessage(WM_BLF_PANEL, showOrHide);
}

void CESBLFMain::SwitchOnTop() {
    if (CWnd* main = GetMainFrame(); main && !main->IsWindowVisible()) main->ShowWindow(SW_SHOW);
    SetBLFAlwaysOnTop(GetBLFAlwaysOnTop() == 1 ? 0 : 1);
    ShowOptions();
    SendOptions("OPT_ALWAYS");
}

void CESBLFMain::ChooseWhatIsShown() {
    const HWND window = m_hWnd;  // the program's end deletes the panel at once
    const bool isChanged =
        m_showsKeys ? CESDialPermit(this, GetMainID()).DoModal() == IDOK : CESBLFPermit(this, GetMainID()).DoModal() == IDOK;
    if (isChanged && IsWindow(window)) m_showsKeys ? m_keys.Refresh() : m_lines.Refresh();
}

void CESBLFMain::ChangeSettings() {
    const HWND window = m_hWnd;
    CESBLFSetupMain(this).DoModal();
    if (!IsWindow(window)) return;
    m_showsKeys ? m_keys.Refresh() : m_lines.Refresh();
}

void CESBLFMain::ShowOptions() {
    ShowOnTop();
    ShowStates();
}

void CESBLFMain::ChooseFromMenu() {
    CMyPopup menu;
    menu.CreatePopup();
    menu.AppendItem("회선추가", AddLines);
    menu.AppendItem("현재위치고정", SavePlace);
    menu.AppendItem("환경설정", Settings);
    const CPoint pointer = GetCursorPos();
    if (const int chosen = menu.TrackPopup(pointer.x, pointer.y, this)) Run(static_cast<Button>(chosen));
}
