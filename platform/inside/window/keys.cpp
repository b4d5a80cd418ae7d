/*
 * Translates the toolkit's key events into virtual key numbers and WM_KEYDOWN parameters, and
 * remembers which keys and buttons are held. Two sources answer questions about state: the bitset,
 * which follows the input taken from the queue, and the X server, which knows the present moment.
 * Held keys come from the first; the locks and IsLeftButtonStillDown ask the second and fall back
 * on what is known here if there is no connection.
 */
#include "platform/inside/window/keys.h"

#include "platform/inside/window/seam.h"
#include "platform/inside/window/x11screen.h"
#include "platform/window/CWnd.h"

#include <QGuiApplication>
#include <QKeyEvent>

#include <bitset>
#include <optional>
#include <unordered_map>

#include <xcb/xcb.h>

namespace {

// By virtual key number, mouse buttons included. Its index isn't checked, so HoldKey needs a key
// from 0 to 255.
std::bitset<256> held;
bool capsLocked = false, numLocked = true;

const std::unordered_map<int, int>& NamedKeys() {
    static const std::unordered_map<int, int> keys{
        {Qt::Key_Backspace, VK_BACK},     {Qt::Key_Tab, VK_TAB},          {Qt::Key_Backtab, VK_TAB},
        {Qt::Key_Return, VK_RETURN},      {Qt::Key_Enter, VK_RETURN},     {Qt::Key_Shift, VK_SHIFT},
        {Qt::Key_Control, VK_CONTROL},    {Qt::Key_Alt, VK_MENU},         {Qt::Key_AltGr, VK_MENU},
        {Qt::Key_Pause, VK_PAUSE},        {Qt::Key_CapsLock, VK_CAPITAL}, {Qt::Key_Hangul, VK_HANGUL},
        {Qt::Key_Hangul_Hanja, VK_HANJA}, {Qt::Key_Escape, VK_ESCAPE},    {Qt::Key_Space, VK_SPACE},
        {Qt::Key_PageUp, VK_PRIOR},       {Qt::Key_PageDown, VK_NEXT},    {Qt::Key_End, VK_END},
        {Qt::Key_Home, VK_HOME},          {Qt::Key_Left, VK_LEFT},        {Qt::Key_Up, VK_UP},
        {Qt::Key_Right, VK_RIGHT},        {Qt::Key_Down, VK_DOWN},        {Qt::Key_Insert, VK_INSERT},
        {Qt::Key_Delete, VK_DELETE},      {Qt::Key_Menu, VK_APPS},        {Qt::Key_NumLock, VK_NUMLOCK},
        {Qt::Key_ScrollLock, VK_SCROLL},
    };
    return keys;
}

// Keys of the main block by the character they give, plain or with Shift.
int KeyOfCharacter(int character) {
    struct Row {
        char plain, shifted;
        int key;
    };
    // Shifted characters are those of the US layout: '/' and '?' both give 0xBF. A digit's key
    // number is the digit's own character code.
    static constexpr Row rows[] = {{'0', ')', '0'},  {'1', '!', '1'},  {'2', '@', '2'},  {'3', '#', '3'},   {'4', '$', '4'},
                                   {'5', '%', '5'},  {'6', '^', '6'},  {'7', '&', '7'},  {'8', '*', '8'},   {'9', '(', '9'},
                                   {';', ':', 0xBA}, {'=', '+', 0xBB}, {',', '<', 0xBC}, {'-', '_', 0xBD},  {'.', '>', 0xBE},
                                   {'/', '?', 0xBF}, {'`', '~', 0xC0}, {'[', '{', 0xDB}, {'\\', '|', 0xDC}, {']', '}', 0xDD},
                                   {'\'', '"', 0xDE}};
    for (const Row& row : rows)
        if (character == row.plain || character == row.shifted) return row.key;
    return 0;
}

int KeyOfKeypad(int character) {
    if (character >= '0' && character <= '9') return VK_NUMPAD0 + character - '0';
    switch (character) {
        case '*': return VK_MULTIPLY;
        case '+': return VK_ADD;
        case '-': return VK_SUBTRACT;
        case '.': return VK_DECIMAL;
        case '/': return VK_DIVIDE;
        // 0 sends KeyFromQt on to its other lookups, which find keypad Enter or the arrows.
        default: return 0;
    }
}

// What the screen says of its keys and buttons at this moment, if there is one to ask.
std::optional<int> ScreenKeys() {
    xcb_connection_t* connection = ScreenConnection();
    if (!connection) return {};
    // Waits for the server's answer. The reply is ours to free, and it is null on failure.
    xcb_query_pointer_reply_t* reply =
        xcb_query_pointer_reply(connection, xcb_query_pointer(connection, RootWindow(connection)), nullptr);
    if (!reply) return {};
    const int mask = reply->mask;
    free(reply);
    return mask;
}

// Without a screen they are as they were last typed.
void AskForLocks() {
    const std::optional<int> keys = ScreenKeys();
    if (!keys) return;
    capsLocked = *keys & XCB_MOD_MASK_LOCK;
    // By X convention Num Lock sits on the second modifier.
    numLocked = *keys & XCB_MOD_MASK_2;
}

int KeyOfButton(WPARAM button) {
    return button == MK_LBUTTON ? VK_LBUTTON : button == MK_RBUTTON ? VK_RBUTTON : VK_MBUTTON;
}

}  // namespace

int KeyFromQt(const QKeyEvent& event) {
    const int key = event.key();
    // The keypad goes first because its 7 has the same toolkit key as the 7 of the main block, and
    // only the modifier tells VK_NUMPAD7 from '7'.
    if (event.modifiers() & Qt::KeypadModifier)
        if (const int pad = KeyOfKeypad(key)) return pad;
    if (key >= Qt::Key_A && key <= Qt::Key_Z) return key;
    if (key >= Qt::Key_F1 && key <= Qt::Key_F24) return VK_F1 + key - Qt::Key_F1;
    if (const auto named = NamedKeys().find(key); named != NamedKeys().end()) return named->second;
    return key < 0x80 ? KeyOfCharacter(key) : 0;
}

LPARAM PackKey(const QKeyEvent& event, const std::string& characters, bool withAlt) {
    // The low 32 bits follow the Windows layout: repeat count 1, scan code from bit 16, Alt in bit
    // 29, was down before in 30, release in 31. Above them go at most two bytes of text. An 'a'
    // with scan code 0x26 gives 0x6100260001.
    std::uint64_t packed = 1;
    packed |= static_cast<std::uint64_t>(event.nativeScanCode() & 0xFF) << 16;
    if (withAlt) packed |= 1ull << 29;
    if (event.isAutoRepeat() || event.type() == QEvent::KeyRelease) packed |= 1ull << 30;
    if (event.type() == QEvent::KeyRelease) packed |= 1ull << 31;
    for (std::size_t i = 0; i < characters.size() && i < 2; ++i)
        packed |= static_cast<std::uint64_t>(static_cast<BYTE>(characters[i])) << (32 + 8 * i);
    return static_cast<LPARAM>(packed);
}

std::string CharactersOfKey(const MSG& key) {
    std::string characters;
    // Undoes PackKey: 0x6100260001 gives "a". A zero byte ends the text.
    for (std::uint64_t rest = static_cast<std::uint64_t>(key.lParam) >> 32; rest & 0xFF; rest >>= 8)
        characters += static_cast<char>(rest & 0xFF);
    return characters;
}

void HoldKey(int key, bool isDown) {
    // Only the first press flips a lock; while the key repeats, it is already held.
    if (isDown && !held[key] && key == VK_CAPITAL) capsLocked = !capsLocked;
    if (isDown && !held[key] && key == VK_NUMLOCK) numLocked = !numLocked;
    held[key] = isDown;
}

void HoldModifiers(WPARAM keys, bool withAlt) {
    // Set anew from each input, so a modifier whose release never arrived here doesn't stay held
    // past the next one.
    held[VK_SHIFT] = keys & MK_SHIFT;
    held[VK_CONTROL] = keys & MK_CONTROL;
    held[VK_MENU] = withAlt;
}

void LetGoOfKeys() {
    // Lets go of the mouse buttons too, as they share the bitset.
    held.reset();
}

void HoldButtons(WPARAM keys) {
    for (const WPARAM button : {MK_LBUTTON, MK_RBUTTON, MK_MBUTTON}) held[KeyOfButton(button)] = keys & button;
}

WPARAM HeldButtons() {
    WPARAM keys = 0;
    for (const WPARAM button : {MK_LBUTTON, MK_RBUTTON, MK_MBUTTON})
        if (held[KeyOfButton(button)]) keys |= button;
    return keys;
}

bool IsKeyDown(int key) {
    return key > 0 && key < 256 && held[key];
}

bool IsKeyToggled(int key) {
    AskForLocks();
    // Keys other than these two count as not toggled.
    return key == VK_CAPITAL ? capsLocked : key == VK_NUMLOCK && numLocked;
}

bool IsLeftButtonStillDown() {
    const std::optional<int> keys = ScreenKeys();
    return keys ? *keys & XCB_BUTTON_MASK_1 : QGuiApplication::mouseButtons() & Qt::LeftButton;
}
