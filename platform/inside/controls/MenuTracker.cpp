#include "platform/inside/controls/MenuTracker.h"

#include "platform/inside/controls/MenuItem.h"
#include "platform/inside/window/dialogkeys.h"
#include "platform/inside/window/seam.h"
#include "platform/text/codepage.h"

#include <QGuiApplication>
#include <QTimer>

#include <algorithm>

namespace {

constexpr TimerId followTimer = 1;
constexpr UINT followDelay = 250;
constexpr int handOverTime = 100;

bool IsPress(UINT message) {
    switch (message) {
        case WM_LBUTTONDOWN:
        case WM_RBUTTONDOWN:
        case WM_MBUTTONDOWN:
        case WM_LBUTTONDBLCLK:
        case WM_RBUTTONDBLCLK:
        case WM_NCLBUTTONDOWN:
        case WM_NCRBUTTONDOWN:
        case WM_NCLBUTTONDBLCLK: return true;
    }
    return false;
}

// The letter that chooses an item: after its '&', else its first.
char ShortcutOf(const CString& text) {
    const char marked = MarkedLetter(text);
    return marked || text.IsEmpty() ? marked : text[0];
}

CPoint Aligned(CPoint place, CSize size, UINT flags) {
    if (flags & TPM_RIGHTALIGN) place.x -= size.cx;
    if (flags & TPM_CENTERALIGN) place.x -= size.cx / 2;
    if (flags & TPM_BOTTOMALIGN) place.y -= size.cy;
    const CRect screen = GetWorkArea(place);
    if (place.y + size.cy > screen.bottom && place.y - size.cy >= screen.top) place.y -= size.cy;
    return place;
}

}  // namespace

MenuTracker::MenuTracker(CMenu& menu, UINT flags, CPoint place) : m_place(place) {
    m_hook = SetMouseHook([this](const MSG& message, int) { return SeesMouse(message); });
    m_open.push_back(std::make_unique<MenuWindow>(menu, *this));
    Top().ShowAt(Aligned(place, Top().Size(), flags));
    // While another program is in front, only a captured pointer tells of a press outside.
    if (!CWnd::GetForegroundWindow()) Top().SetCapture();
}

MenuTracker::~MenuTracker() {
    RemoveMouseHook(m_hook);
}

int MenuTracker::Run(HWND owner) {
    QTimer left;  // the program is also inactive for a moment while one of its windows hands over to another
    left.setSingleShot(true);
    left.setInterval(handOverTime);
    QObject::connect(&left, &QTimer::timeout, [this] { End(); });
    QObject::connect(qGuiApp, &QGuiApplication::applicationStateChanged, &left,
                     [&](Qt::ApplicationState state) { state == Qt::ApplicationActive ? left.stop() : left.start(); });
    if (m_open.front()->Menu().GetMenuItemCount() == 0) End();
    while (!m_hasEnded) {
        MSG message;
        if (!GetMessage(&message)) {
            PostQuitMessage(static_cast<int>(message.wParam));
            break;
        }
        if (message.message >= WM_KEYDOWN && message.message <= WM_SYSCHAR)
            OnKey(message);
        else
            RouteMessage(message);
        if (owner && !IsWindow(owner)) End();
    }
    while (!m_open.empty()) m_open.pop_back();
    return m_chosen;
}

void MenuTracker::End(int chosen) {
    if (std::exchange(m_hasEnded, true)) return;
    m_chosen = chosen;
    PostMessage(m_open.front()->m_hWnd, WM_NULL);  // ends the wait for a message
}

MenuWindow* MenuTracker::MenuAt(CPoint screen) const {
    const auto found =
        std::find_if(m_open.rbegin(), m_open.rend(), [&](const auto& menu) { return menu->GetWindowRect().PtInRect(screen); });
    return found == m_open.rend() ? nullptr : found->get();
}

// Sees what the other windows would get: they neither react to the pointer nor miss the press that closes the menu.
bool MenuTracker::SeesMouse(const MSG& message) {
    if (m_hasEnded || MenuAt(message.pt)) return false;
    if (IsPress(message.message)) End();
    return message.message == WM_MOUSEMOVE || message.message == WM_NCMOUSEMOVE;
}

void MenuTracker::PointAt(CPoint screen) {
    MenuWindow* menu = MenuAt(screen);
    if (!menu || screen == m_place) return;
    m_isAimed = true;
    const int item = menu->ItemAt(screen);
    if (item == menu->Selected()) return;
    menu->Select(item);
    menu->SetTimer(followTimer, followDelay);
}

void MenuTracker::Press(CPoint screen) {
    PointAt(screen);
    if (const MenuWindow* menu = MenuAt(screen)) FollowSelection(*menu);
}

void MenuTracker::Release(CPoint screen) {
    MenuWindow* menu = MenuAt(screen);
    if (menu && m_isAimed && menu->ItemAt(screen) == menu->Selected()) Choose(*menu);
}

void MenuTracker::Choose(const MenuWindow& menu) {
    const CMenu::Item* item = menu.SelectedItem();
    if (!item) return;
    item->menu ? FollowSelection(menu) : End(static_cast<int>(item->id));
}

void MenuTracker::FollowSelection(const MenuWindow& menu) {
    CMenu* wanted = menu.SelectedItem() ? menu.SelectedItem()->menu : nullptr;
    const auto place = std::find_if(m_open.begin(), m_open.end(), [&](const auto& each) { return each.get() == &menu; });
    if (place == m_open.end() || (place + 1 != m_open.end() && &(*(place + 1))->Menu() == wanted)) return;
    CloseAfter(menu);
    if (wanted) Open(*wanted, menu.ItemOnScreen(menu.Selected()));
}

void MenuTracker::Open(CMenu& menu, const CRect& beside) {
    auto window = std::make_unique<MenuWindow>(menu, *this);
    const bool fits = beside.right + window->Size().cx <= GetWorkArea(beside.TopLeft()).right;
    window->ShowAt({fits ? beside.right : beside.left - window->Size().cx, beside.top});
    m_open.push_back(std::move(window));
}

void MenuTracker::CloseAfter(const MenuWindow& menu) {
    while (m_open.back().get() != &menu) m_open.pop_back();
}

void MenuTracker::OpenBySelection() {
    const MenuWindow& parent = Top();
    FollowSelection(parent);
    if (&Top() != &parent) Top().SelectNext(1, -1);
}

void MenuTracker::OnKey(const MSG& message) {
    if (message.message == WM_CHAR) return OnLetter(static_cast<char>(message.wParam));
    if (message.message == WM_SYSKEYDOWN) return End();
    if (message.message != WM_KEYDOWN) return;
    MenuWindow& menu = Top();
    const int count = menu.Menu().GetMenuItemCount();
    switch (message.wParam) {
        case VK_DOWN: return menu.SelectNext(1, menu.Selected());
        case VK_UP: return menu.SelectNext(-1, menu.Selected() < 0 ? count : menu.Selected());
        case VK_HOME: return menu.SelectNext(1, -1);
        case VK_END: return menu.SelectNext(-1, count);
        case VK_RIGHT: return OpenBySelection();
        case VK_RETURN: return menu.SelectedItem() && menu.SelectedItem()->menu ? OpenBySelection() : Choose(menu);
        case VK_ESCAPE:
        case VK_LEFT:
            if (m_open.size() > 1) return m_open.pop_back();
            if (message.wParam == VK_ESCAPE) End();
            return;
        case VK_TAB: return End();
    }
    TranslateMessage(&message);
}

void MenuTracker::OnLetter(char letter) {
    if (IsLeadByte(letter)) return;
    MenuWindow& menu = Top();
    const auto& items = menu.Menu().m_items;
    const int count = menu.Menu().GetMenuItemCount();
    int found = -1, matches = 0;
    for (int step = count; step > 0; --step) {
        const int index = (menu.Selected() + step + count) % count;
        const CMenu::Item& item = *items[index];
        const char own[] = {ShortcutOf(item.text), 0}, typed[] = {letter, 0};
        if (!item.CanBeChosen() || !*own || CString(own).CompareNoCase(typed) != 0) continue;
        found = index;
        ++matches;
    }
    if (found < 0) return;
    menu.Select(found);
    if (matches == 1) Choose(menu);
}
