/*
 * Turns a template in dialog units into a window with controls, and runs it modeless or in a
 * message loop of its own. Create and DoModal both go through Open, which settles the font and the
 * unit, makes the frame, still hidden, and its controls, and hands over to Initialise for
 * WM_INITDIALOG, centring and focus. EndDialog records the answer; once the loop notices it,
 * DoModal enables the owners again and destroys the window. Nested loops share innermostEnd, by
 * which EndDialog learns whether its own loop is the one that is waiting.
 */
#include "platform/window/CDialog.h"

#include "platform/controls/standard.h"
#include "platform/inside/window/DialogBehavior.h"
#include "platform/inside/window/dialogkeys.h"
#include "platform/inside/window/seam.h"
#include "platform/inside/window/WindowTree.h"
#include "platform/paint/CDC.h"
#include "platform/window/application.h"

#include <algorithm>

namespace {

constexpr int precision = 16;
const std::function<bool()>* innermostEnd = nullptr;  // what the innermost modal loop waits for

// What a dialog unit is in sixteenths of a pixel: quarters of the first, eighths of the second.
CSize UnitsOf(CFont& font) {
    static const CString letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";
    CClientDC dc(nullptr);
    CFont* old = dc.SelectObject(&font);
    // The 52 letters are averaged and rounded to the nearest pixel: an extent of 390 gives 390 /
    // 26 = 15, and (15 + 1) / 2 = 8 for 7.5.
    const int width = (dc.GetTextExtent(letters).cx / 26 + 1) / 2;
    const int height = dc.GetTextMetrics().tmHeight;
    dc.SelectObject(old);
    return {width * precision, height * precision};
}

bool Fits(CSize unit, CSize form, CSize room) {
    return unit.cx * form.cx <= room.cx * precision * 4 && unit.cy * form.cy <= room.cy * precision * 8;
}

// A form that would be cut by the screen is drawn closer.
CSize FittingUnits(CSize unit, CSize form, CSize room) {
    // Division rounds down, so the form stays within the room: 300 pixels for 200 units give 300 *
    // 64 / 200 = 96, or 6 pixels. A side of zero can't be divided by.
    if (form.cx > 0) unit.cx = std::min(unit.cx, room.cx * precision * 4 / form.cx);
    if (form.cy > 0) unit.cy = std::min(unit.cy, room.cy * precision * 8 / form.cy);
    return unit;
}

CWnd* TopLevelOf(CWnd* window) {
    return window ? window->GetTopLevelParent() : nullptr;
}

// What a question is about may not change behind it. Any window may go while another hears that it is disabled.
std::vector<HWND> DisableWithOwners(const CWnd* window) {
    std::vector<HWND> disabled;
    // Windows found disabled stay off the list, so DoModal doesn't enable later what someone else,
    // such as an outer dialog, has disabled.
    for (; window; window = window->GetWindow(GW_OWNER))
        if (window->IsWindowEnabled()) disabled.push_back(window->m_hWnd);
    for (const HWND each : disabled)
        if (CWnd* const owner = CWnd::FromHandle(each)) owner->EnableWindow(FALSE);
    return disabled;
}

}  // namespace

// Only a reference to the form is kept, so the template has to outlive the dialog.
CDialog::CDialog(const DialogTemplate& form, CWnd* parent) : m_parent(parent), m_template(form) {}

// Done here and not left to ~CWnd, where Messages and the other virtual methods would no longer be
// this class's.
CDialog::~CDialog() {
    DestroyWindow();
}

const MessageTable& CDialog::Table() {
    static const MessageTable table = MessageTable()
                                          .On(WM_INITDIALOG, &CDialog::OnInitDialog)
                                          .OnCommand(IDOK, 0, &CDialog::OnOK)
                                          .OnCommand(IDCANCEL, 0, &CDialog::OnCancel);
    return table;
}

const MessageTable& CDialog::Messages() const {
    return Table();
}

BOOL CDialog::Create(CWnd* parent) {
    if (parent) m_parent = parent;
    if (!Open(m_parent)) return FALSE;
    const HWND window = m_hWnd;
    if (m_template.style & WS_VISIBLE) ShowWindow(SW_SHOW);
    return IsWindow(window);
}

int CDialog::DoModal() {
    CWnd* const owner = TopLevelOf(m_parent ? m_parent : GetActiveWindow() ? GetActiveWindow() : GetMainWindow());
    const HWND ownerHandle = owner ? owner->m_hWnd : nullptr;
    const std::vector<HWND> disabled = DisableWithOwners(owner);
    m_modal = true;
    m_ended = false;
    m_result = -1;
    const bool hasLostOwner = ownerHandle && !FromHandle(ownerHandle);
    if (!hasLostOwner && Open(owner)) {
        // If OnInitDialog has already called EndDialog, its answer stays and the dialog isn't
        // shown. Otherwise IDCANCEL is what remains when the loop ends without an answer, because
        // the window went or WM_QUIT came.
        m_result = m_ended ? m_result : IDCANCEL;  // should its owner go
        if (!m_ended) ShowWindow(SW_SHOW);
        RunModalLoop([this] { return m_ended || !m_hWnd; });
    }
    // Before the dialog goes, so that an owner can already take the activation from it. Each is
    // looked up again, since it may be gone.
    for (const HWND window : disabled)
        if (CWnd* each = FromHandle(window)) each->EnableWindow(TRUE);
    DestroyWindow();
    return ownerHandle && !IsWindow(ownerHandle) ? IDCANCEL : m_result;
}

// Of several ends the first one counts: a dialog may be closed once more while it leaves its loop. Until another one inside that
// has ended it can't leave; its owner hears the answer, and is enabled, after that.
void CDialog::EndDialog(int result) {
    if (m_modal && m_ended) return;
    m_result = result;
    m_ended = true;
    // Asked after m_ended is set, so it is true if the innermost loop is this dialog's own;
    // WM_NULL then gets GetMessage to return and the loop to ask again. If dialog A is ended while
    // B runs inside it, B's condition is false: A hides, and leaves its loop once B's has
    // returned.
    const bool leavesNow = m_modal && innermostEnd && (*innermostEnd)();
    if (leavesNow)
        PostMessage(WM_NULL);
    else
        ShowWindow(SW_HIDE);
}

BOOL CDialog::Open(CWnd* parent) {
    const DialogTemplate& form = m_template;
    CFont font;
    const auto takeLetters = [&](int dpi) {
        m_letterDpi = dpi;
        // The size is in tenths of a point at the screen's resolution, so letters for a lower one
        // are asked for smaller: 9 points for 96 on a screen of 144 become 90 * 96 / 144 = 60, or
        // 6 points.
        font.CreatePointFont(MulDiv(form.points * 10, dpi, GetScreenDpi()), form.face);
        m_unit = UnitsOf(font);
    };
    const bool isChild = form.style & WS_CHILD;
    // A dialog inside another takes over its letters and at most its unit, so that both shrink
    // alike.
    const auto* const around = isChild ? dynamic_cast<const CDialog*>(parent) : nullptr;
    takeLetters(around ? around->m_letterDpi : GetScreenDpi());
    if (around) m_unit = {std::min(m_unit.cx, around->m_unit.cx), std::min(m_unit.cy, around->m_unit.cy)};
    if (!isChild) {
        const CSize size(form.cx, form.cy), screen = GetWorkArea(GetCursorPos()).Size(), beside = SizeAroundForm();
        const CSize room(screen.cx - beside.cx, screen.cy - beside.cy);
        // Smaller letters are tried first, 120 before 96, and just while the form doesn't fit.
        // What is still too large then is squeezed by its unit alone.
        for (const int smaller : {120, 96})
            if (smaller < m_letterDpi && !Fits(m_unit, size, room)) takeLetters(smaller);
        m_unit = FittingUnits(m_unit, size, room);
    }
    CRect frame = MapDialogRect(CRect(CPoint(form.x, form.y), CSize(form.cx, form.cy)));
    if (!isChild && parent) parent->ClientToScreen(frame);
    const DWORD exStyle = form.exStyle | (form.style & DS_CONTROL ? WS_EX_CONTROLPARENT : 0);
    if (form.className) RegisterWindowClass(form.className, std::make_unique<DialogBehavior>);
    // WS_VISIBLE is held back, or CreateEx would show the frame before it has controls.
    if (!CreateEx(exStyle, form.className ? form.className : dialogClass, form.title, form.style & ~WS_VISIBLE, frame, parent))
        return FALSE;
    const WindowTree::Answering opening(*WindowTree::Find(this));
    SetFont(&font, FALSE);
    // The template gives the client area, but the frame was made that size, so the borders are
    // added: 400 wide with a client of 384 becomes 800 - 384 = 416.
    const CSize client = GetClientRect().Size(), size(2 * frame.Width() - client.cx, 2 * frame.Height() - client.cy);
    if (client != frame.Size()) SetWindowPos(nullptr, 0, 0, size.cx, size.cy, SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);

    for (const DialogItem& item : form.items) {
        // Looked up for each item, because messages sent while a control is made may close the
        // dialog.
        Window* parent = WindowTree::Find(this);
        if (!parent) return FALSE;
        Window* control = WindowTree::Create({.className = item.className,
                                              .text = item.text ? item.text : "",
                                              .style = WS_CHILD | item.style,
                                              .exStyle = item.exStyle,
                                              .frame = MapDialogRect(CRect(CPoint(item.x, item.y), CSize(item.cx, item.cy))),
                                              .parentOrOwner = parent,
                                              .id = item.id},
                                             nullptr);
        if (!control) continue;
        control->object->SetFont(&font, FALSE);
        if (!item.hidden) control->object->ShowWindow(SW_SHOWNA);
    }
    return Initialise();
}

BOOL CDialog::Initialise() {
    // Kept to see whether OnInitDialog moves the window; one that it has placed isn't centred.
    const CPoint corner = GetWindowRect().TopLeft();
    const CWnd* first = FirstControl(*this);
    const bool focusesFirst = SendMessage(WM_INITDIALOG, reinterpret_cast<WPARAM>(first ? first->m_hWnd : nullptr));
    if (!m_hWnd) return FALSE;

    const bool isPlaced = (m_template.style & WS_CHILD) || m_template.x || m_template.y || IsWindowVisible();
    if (!isPlaced && GetWindowRect().TopLeft() == corner) CenterWindow();
    if (focusesFirst && !(m_template.style & WS_CHILD))
        if (CWnd* control = FirstControl(*this)) FocusControl(control);
    return m_hWnd != nullptr;
}

BOOL CDialog::OnInitDialog() {
    return TRUE;
}

void CDialog::OnOK() {
    EndDialog(IDOK);
}

void CDialog::OnCancel() {
    EndDialog(IDCANCEL);
}

BOOL CDialog::PreTranslateMessage(MSG* message) {
    return CWnd::PreTranslateMessage(message) || IsDialogMessage(*this, message);
}

// Maps edges and not sizes, so that items touching in units also touch in pixels. With a unit of
// 112, x = 50 gives 50 * 112 / 64 = 87.5, which MulDiv rounds to 88. It needs the unit that Open
// sets.
CRect CDialog::MapDialogRect(const RECT& units) const {
    const auto across = [this](int x) { return MulDiv(x, m_unit.cx, 4 * precision); };
    const auto down = [this](int y) { return MulDiv(y, m_unit.cy, 8 * precision); };
    return {across(units.left), down(units.top), across(units.right), down(units.bottom)};
}

void CDialog::PrevDlgCtrl() {
    SendMessage(WM_NEXTDLGCTL, 1, 0);
}

void CDialog::GotoDlgCtrl(CWnd* control) {
    if (control) SendMessage(WM_NEXTDLGCTL, reinterpret_cast<WPARAM>(control->m_hWnd), 1);
}

void CDialog::SetDefID(int id) {
    SendMessage(DM_SETDEFID, static_cast<WPARAM>(id));
}

BOOL CDialog::IsDlgButtonChecked(int id) const {
    CWnd* button = GetDlgItem(id);
    return button && button->SendMessage(BM_GETCHECK);
}

int GetLetterDpi(HWND window) {
    for (const Window* each = WindowTree::Find(window); each; each = each->parent)
        if (const auto* dialog = dynamic_cast<const CDialog*>(each->object)) return dialog->m_letterDpi;
    return GetScreenDpi();
}

void RunModalLoop(const std::function<bool()>& ended) {
    const std::function<bool()>* const outer = std::exchange(innermostEnd, &ended);
    MSG message;
    while (!ended()) {
        if (!GetMessage(&message)) {
            // WM_QUIT is posted again for the loop outside, which would otherwise not hear of it.
            PostQuitMessage(static_cast<int>(message.wParam));
            break;
        }
        RouteMessage(message);
    }
    innermostEnd = outer;
}
