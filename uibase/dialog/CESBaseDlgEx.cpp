#include "uibase/dialog/CESBaseDlgEx.h"

#include "drawing/CESMemDC.h"
#include "platform/window/application.h"
#include "store/process.h"
#include "store/users.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CDropselMng.h"
#include "uibase/messagebox/messages.h"
#include "uibase/messagebox/unsaved.h"
#include "uibase/requests/UserOptions.h"

#include <algorithm>
#include <iterator>
#include <set>
#include <utility>

namespace {

constexpr int captionGrowth = 38;  // whatever height a derived dialog gives its caption
constexpr int buttonSize = 26, buttonMargin = 5;
constexpr int titleMargin = 10;
constexpr UINT WM_HOLD_RELEASED = 0x82B1;

// Straight onto the window when there is no memory for the buffer.
CDC& BufferOrWindow(CDC& buffer, CDC& window) {
    return buffer.IsOpen() ? buffer : window;
}

// A hidden one has ended.
bool ClosesWith(const CWnd& owner, const CWnd& window) {
    return window.GetWindow(GW_OWNER) == &owner && window.IsWindowVisible();
}

// The dialog, those inside it, and those that close with it. What belongs to the main window is asked by itself.
std::vector<CESBaseDlgEx*> WithPages(const CESBaseDlgEx& dialog) {
    std::vector<CESBaseDlgEx*> all{const_cast<CESBaseDlgEx*>(&dialog)};
    for (CWnd* child = dialog.GetWindow(GW_CHILD); child; child = child->GetWindow(GW_HWNDNEXT))
        if (const auto* page = dynamic_cast<const CESBaseDlgEx*>(child))
            std::ranges::copy(WithPages(*page), std::back_inserter(all));
    if (&dialog == GetMainFrame()) return all;
    for (CWnd* window = dialog.GetWindow(GW_HWNDFIRST); window; window = window->GetWindow(GW_HWNDNEXT))
        if (const auto* owned = dynamic_cast<const CESBaseDlgEx*>(window); owned && ClosesWith(dialog, *owned))
            std::ranges::copy(WithPages(*owned), std::back_inserter(all));
    return all;
}

bool IsKept(const std::vector<std::weak_ptr<void>>& holds) {
    return std::ranges::any_of(holds, [](const auto& hold) { return !hold.expired(); });
}

struct Held {
    HWND window;
    std::shared_ptr<void> program;
};

void TellReleased(const CWnd& window) {
    for (CWnd* each = window.GetTopLevelParent(); each; each = each->GetWindow(GW_OWNER)) each->PostMessage(WM_HOLD_RELEASED);
}

// The window and its owners are told when the last copy of the hold is gone.
Hold Add(std::vector<std::weak_ptr<void>>& holds, const Held& held) {
    std::erase_if(holds, [](const auto& hold) { return hold.expired(); });
    const Hold hold(new Held(held), [](Held* released) {
        if (IsWindow(released->window)) TellReleased(*CWnd::FromHandle(released->window));
        delete released;
    });
    holds.push_back(hold);
    return hold;
}

// The release of a button isn't among them: it belongs to a press that came before the hold.
bool IsForControls(UINT message) {
    return (message >= WM_KEYDOWN && message <= WM_SYSCHAR) || message == WM_LBUTTONDOWN || message == WM_LBUTTONDBLCLK ||
           message == WM_RBUTTONDOWN || message == WM_RBUTTONDBLCLK || message == WM_MOUSEWHEEL;
}

}  // namespace

const MessageTable& CESBaseDlgEx::Table() {
    static const MessageTable table = MessageTable::After(CDialog::Table())
                                          .On(WM_CLOSE, &CESBaseDlgEx::CloseDialog)
                                          .On(WM_SETCURSOR, &CESBaseDlgEx::OnSetCursor)
                                          .On(WM_ENABLE, &CESBaseDlgEx::OnEnable)
                                          .On(WM_HOLD_RELEASED, &CESBaseDlgEx::OnReleased)
                                          .On(WM_ERASEBKGND, &CESBaseDlgEx::OnEraseBkgnd)
                                          .On(WM_CTLCOLOR, &CESBaseDlgEx::OnCtlColor)
                                          .On(WM_NCCALCSIZE, &CESBaseDlgEx::OnNcCalcSize)
                                          .On(WM_NCPAINT, &CESBaseDlgEx::OnNcPaint)
                                          .On(WM_NCHITTEST, &CESBaseDlgEx::OnNcHitTest)
                                          .On(WM_NCLBUTTONDOWN, &CESBaseDlgEx::OnNcLButtonDown)
                                          .On(WM_NCLBUTTONDBLCLK, &CESBaseDlgEx::OnNcLButtonDown)
                                          .On(WM_NCLBUTTONUP, &CESBaseDlgEx::OnNcLButtonUp)
                                          .On(WM_NCMOUSEMOVE, &CESBaseDlgEx::OnNcMouseMove)
                                          .On(WM_NCMOUSELEAVE, &CESBaseDlgEx::OnNcMouseLeave);
    return table;
}

CESBaseDlgEx::CaptionButton::CaptionButton(int index, const char* name) {
    const auto file = [name](const char* state) { return ImageForScreen(CString::Formatted("btn_setup_%s_%s.bmp", name, state)); };
    images.LoadButtonImages(file("default"), file("down"), file("hover"), "");
    face.SetImages(images);
    face.index = index;
}

CESBaseDlgEx::CESBaseDlgEx(const DialogTemplate& form, CWnd* parent, bool withMinimize) : CDialog(form, parent) {
    GetUserInfo(m_user);
    if (form.style & WS_CHILD) m_caption = {.drawn = false, .border = 0};
    AddCaptionButton("close");
    if (withMinimize) AddCaptionButton("min");
}

CESBaseDlgEx::CESBaseDlgEx(const DialogForm& form, CWnd* parent, bool withMinimize)
    : CESBaseDlgEx(static_cast<const DialogTemplate&>(form), parent, withMinimize) {
    m_form = &form;
    m_title = form.title;
}

void CESBaseDlgEx::AddCaptionButton(const char* name) {
    m_buttons.emplace_back(static_cast<int>(m_buttons.size()), name);
}

int CESBaseDlgEx::DoModal() {
    m_modal = true;
    return CDialog::DoModal();
}

void CESBaseDlgEx::CloseDialog() {
    const HWND window = m_hWnd;
    m_closesOnceSaved = true;
    if (AsksToClose())
        Close();
    else if (IsWindow(window))
        m_closesOnceSaved = IsSaving();
}

// A list's cell hands over its text when the keyboard leaves it, and some save it then.
bool CESBaseDlgEx::AsksToClose() {
    const bool hasEnded = m_modal && !IsWindowVisible();  // but waits for another one inside
    if (hasEnded) return true;
    const bool isAsking = std::ranges::any_of(WithPages(*this), [](const CESBaseDlgEx* each) { return each->m_isAsking; });
    if (isAsking || IsSaving()) return false;
    const HWND window = m_hWnd;
    const CWnd* const typing = GetFocus();
    const HWND field = typing && IsChild(typing) ? typing->m_hWnd : nullptr;
    if (field) SetFocus();
    if (IsSaving()) return false;
    m_isAsking = true;
    const bool mayClose = MayAllClose() && MayLoseAll();
    if (!IsWindow(window)) return false;
    m_isAsking = false;
    if (mayClose) return true;
    if (CWnd* const left = CWnd::FromHandle(field); left && GetFocus() == this) left->SetFocus();
    return false;
}

// A page may be destroyed while another one asks the user.
bool CESBaseDlgEx::MayAllClose() {
    std::vector<HWND> asked;
    for (const CESBaseDlgEx* page : WithPages(*this)) asked.push_back(page->m_hWnd);
    return std::ranges::all_of(asked, [](HWND window) {
        auto* const page = dynamic_cast<CESBaseDlgEx*>(CWnd::FromHandle(window));
        return page && page->MayClose();
    });
}

// A window that closes is gone on 예, though another question may stand open: only after that could CloseDialog go on.
bool CESBaseDlgEx::MayLoseAll() {
    const std::vector<CESBaseDlgEx*> pages = WithPages(*this);
    const auto losing = std::ranges::find_if(pages, &CESBaseDlgEx::WouldLoseOwn);
    if (losing == pages.end()) return true;
    const auto close = [this] {
        if (m_closesOnceSaved) Close();
    };
    return ConfirmsLoss(*(*losing)->GetTopLevelParent(), (*losing)->LossQuestion(), close);
}

bool CESBaseDlgEx::WouldLose() const {
    return std::ranges::any_of(WithPages(*this), &CESBaseDlgEx::WouldLoseOwn);
}

bool CESBaseDlgEx::WouldLoseOwn() const {
    return HasUnsaved() || IsKept(m_uncertain);
}

const char* CESBaseDlgEx::LossQuestion() const {
    return "저장하지 않은 내용이 있습니다.\r\n저장하지 않고 닫으시겠습니까?";
}

void CESBaseDlgEx::Close() {
    if (m_modal)
        EndDialog(IDCANCEL);
    else
        DestroyWindow();
}

void CESBaseDlgEx::PostNcDestroy() {
    CDialog::PostNcDestroy();
    if (!m_modal) delete this;
    FollowOnTopOption();
}

void CESBaseDlgEx::SetTitle(const CString& text) {
    m_title = text;
    SetWindowText(text);
    RedrawWindow();
}

Hold CESBaseDlgEx::HoldInput(HoldReason reason) {
    return reason == HoldReason::Saves ? Add(m_saves, {m_hWnd, HoldProgram()}) : Add(m_loads, {m_hWnd, nullptr});
}

Hold CESBaseDlgEx::CountAsUnsaved() {
    return Add(m_uncertain, {m_hWnd, nullptr});
}

bool CESBaseDlgEx::HoldsOwnInput() const {
    return IsKept(m_loads) || IsKept(m_saves);
}

bool CESBaseDlgEx::HoldsInput() const {
    return std::ranges::any_of(WithPages(*this), &CESBaseDlgEx::HoldsOwnInput);
}

bool CESBaseDlgEx::IsSaving() const {
    return std::ranges::any_of(WithPages(*this), [](const CESBaseDlgEx* page) { return IsKept(page->m_saves); });
}

// A question that stands over the window is answered first.
void CESBaseDlgEx::OnReleased() {
    if (m_closesOnceSaved && IsWindowEnabled() && !IsSaving()) {
        m_closesOnceSaved = false;
        CloseDialog();
    }
}

void CESBaseDlgEx::OnEnable(WPARAM isEnabled, LPARAM) {
    Default();
    if (isEnabled && m_closesOnceSaved) PostMessage(WM_HOLD_RELEASED);
}

std::vector<CRect> CESBaseDlgEx::PlacesToPress() const {
    std::vector<CRect> places;
    const CPoint corner = GetWindowRect().TopLeft();
    for (const CaptionButton& button : m_buttons) {
        if (!m_caption.drawn) break;
        const CRect place = CaptionButtonRect(button.face.index);
        places.emplace_back(corner + place.TopLeft(), place.Size());
    }
    for (const auto& [id, owner] : m_controls) {
        const CWnd* const control = *owner;
        const bool isPressed = dynamic_cast<const CClickpadMng*>(owner.get()) || dynamic_cast<const CDropselMng*>(owner.get());
        if (isPressed && control->IsWindowVisible()) places.push_back(control->GetWindowRect());
    }
    for (const CWnd* child = GetWindow(GW_CHILD); child; child = child->GetWindow(GW_HWNDNEXT))
        if (const auto* page = dynamic_cast<const CESBaseDlgEx*>(child); page && page->IsWindowVisible())
            std::ranges::copy(page->PlacesToPress(), std::back_inserter(places));
    return places;
}

// Several requests of a window may fail for the same reason: the user reads it once.
void CESBaseDlgEx::Tell(const char* text) const {
    static std::set<std::pair<const CWnd*, CString>> unread;
    const std::pair<const CWnd*, CString> message(GetTopLevelParent(), text);
    if (!unread.insert(message).second) return;
    ShowMessage(1, text, m_hWnd, "", MB_OK);
    unread.erase(message);
}

void CESBaseDlgEx::Mention(const char* text) const {
    ShowMessage(0, text, m_hWnd, "", MB_OK);
}

LRESULT CESBaseDlgEx::OnSetCursor() {
    if (!HoldsOwnInput()) return Default();
    SetCursor(Cursor::Wait);
    return TRUE;
}

BOOL CESBaseDlgEx::PreTranslateMessage(MSG* message) {
    const CWnd* const target = CWnd::FromHandle(message->hwnd);
    const bool isOwn = target == this || IsChild(target);  // false: it is for a question that stands over this window
    if (HoldsOwnInput() && isOwn && IsForControls(message->message)) return TRUE;
    if (m_closesByEscape && isOwn && message->message == WM_KEYDOWN && message->wParam == VK_ESCAPE) return CloseDialog(), TRUE;
    if (message->message == WM_KEYDOWN && (message->wParam == VK_RETURN || message->wParam == VK_ESCAPE))
        return m_caption.drawn && GetFocus() == this;
    return CDialog::PreTranslateMessage(message);
}

CSize CESBaseDlgEx::SizeAroundForm() const {
    const int borders = 2 * m_caption.border;
    return {borders, borders + (m_caption.drawn ? Pixels(captionGrowth) : 0)};
}

BOOL CESBaseDlgEx::OnInitDialog() {
    CDialog::OnInitDialog();
    if (!m_title.IsEmpty()) SetWindowText(m_title);
    const CSize client = GetClientRect().Size(), around = SizeAroundForm();
    SetWindowPos(nullptr, 0, 0, client.cx + around.cx, client.cy + around.cy, SWP_NOMOVE | SWP_NOZORDER);
    if (GetMainWindow()) SetWindowPos(nullptr, 0, 0, 0, 0, SWP_NOSIZE | SWP_NOZORDER);
    if (m_form)
        for (const FormControl& line : m_form->controls)
            if (!line.control.IsText()) m_controls[line.id] = line.control.Create(line.id, this);
    if (m_modal && GetMainFrame()) {
        AddOpenWindow(m_hWnd);
        FollowOnTopOption();
    }
    return TRUE;
}

BOOL CESBaseDlgEx::OnEraseBkgnd(CDC& dc) {
    dc.FillSolidRect(dc.GetClipBox(), RGB(255, 255, 255));
    return TRUE;
}

CBrush* CESBaseDlgEx::OnCtlColor(CtlColorRequest& request) {
    if (request.kind != WM_CTLCOLORSTATIC && request.kind != WM_CTLCOLORBTN) return nullptr;
    request.dc->SetBkColor(ESGDIGetColor(textGroundRow));
    return m_textGround.get();
}

void CESBaseDlgEx::OnNcCalcSize(NCCALCSIZE_PARAMS& sizes) {
    RECT& client = sizes.rgrc[0];
    client.left += m_caption.border;
    client.top += m_caption.drawn ? CaptionHeight() : m_caption.border;
    client.right -= m_caption.border;
    client.bottom -= m_caption.border;
    Default();
}

void CESBaseDlgEx::OnNcPaint() {
    CWindowDC dc(this);
    const CRect frame(CPoint(), CRect(GetWindowRect()).Size());
    if (m_caption.drawn) PaintCaption(dc, frame.Width());
    PaintFrame(dc, frame);
    DrawCaptionButtons();
}

void CESBaseDlgEx::PaintCaption(CDC& window, int width) {
    if (!m_captionFont) m_captionFont.reset(ESGDIGetNameFont(m_hWnd, GetDefaultFontName(), m_caption.points, m_caption.weight));
    m_captionBuffer.EnsureSize(&window, width, CaptionHeight());
    CESMemDC buffer(&window, &m_captionBuffer, width, CaptionHeight());
    CDC& dc = BufferOrWindow(buffer, window);

    const Selected font(dc, m_captionFont.get());
    dc.FillSolidRect(CRect(0, 0, width, CaptionHeight()), m_caption.colour);
    dc.SetBkMode(TRANSPARENT);
    dc.SetTextColor(m_caption.textColour);
    CRect title(Pixels(titleMargin), 0, width - Pixels(titleMargin), CaptionHeight());
    dc.DrawText(m_title, &title, m_caption.textFormat);
}

void CESBaseDlgEx::PaintFrame(CDC& dc, const CRect& frame) {
    CRect line = frame;
    for (int i = 0; i < m_caption.border; ++i) {
        dc.Draw3dRect(line, m_caption.frameColour, m_caption.frameColour);
        line.DeflateRect(1, 1);
    }
    if (m_caption.separator)
        dc.FillSolidRect(CRect(0, CaptionHeight(), frame.right, CaptionHeight() + m_caption.border), m_caption.frameColour);
}

void CESBaseDlgEx::DrawCaptionButtons() {
    if (!m_caption.drawn) return;
    CWindowDC window(this);
    for (CaptionButton& button : m_buttons) {
        button.face.rect = CaptionButtonRect(button.face.index);
        CESMemDC buffer(&window, &m_captionBuffer, button.face.rect);
        DrawCaptionButton(BufferOrWindow(buffer, window), button);
    }
}

void CESBaseDlgEx::DrawCaptionButton(CDC& dc, const CaptionButton& button) {
    const bool hovered = button.face.index == m_hovered;
    const bool pressed = button.face.index == m_pressed;
    dc.FillSolidRect(button.face.rect, m_caption.colour);
    button.face.Draw(dc, !hovered ? CMyImgBtn::Normal : pressed ? CMyImgBtn::Down : CMyImgBtn::Hover);
}

CRect CESBaseDlgEx::CaptionButtonRect(int index) const {
    const int size = Pixels(buttonSize), margin = Pixels(buttonMargin);
    const int right = GetClientRect().Width() - margin - index * size;
    return {right - size, margin, right, margin + size};
}

int CESBaseDlgEx::CaptionButtonAt(CPoint screen) const {
    if (!m_caption.drawn) return noButton;
    ScreenToClient(screen);
    screen.y += CaptionHeight();
    for (const CaptionButton& button : m_buttons)
        if (CaptionButtonRect(button.face.index).PtInRect(screen)) return button.face.index;
    return noButton;
}

LRESULT CESBaseDlgEx::OnNcHitTest(CPoint screen) {
    CRect band = GetWindowRect();
    band.bottom = band.top + CaptionHeight();
    if (!m_caption.drawn || !band.PtInRect(screen)) return Default();
    return CaptionButtonAt(screen) == noButton ? HTCAPTION : HTCLOSE;
}

void CESBaseDlgEx::OnNcLButtonDown(CPoint screen) {
    m_pressed = CaptionButtonAt(screen);
    if (m_pressed == noButton)
        Default();
    else
        DrawCaptionButtons();
}

void CESBaseDlgEx::OnNcLButtonUp(CPoint screen) {
    Default();
    const int released = CaptionButtonAt(screen);
    const int pressed = std::exchange(m_pressed, noButton);
    DrawCaptionButtons();
    if (released == noButton || released != pressed) return;
    if (released == closeButton)
        CloseDialog();  // this may be gone now
    else
        PressCaptionButton();
}

void CESBaseDlgEx::OnNcMouseMove(CPoint screen) {
    if (!m_tracksPointer) m_tracksPointer = TrackMouseEvent(TME_LEAVE | TME_NONCLIENT);
    const int hovered = CaptionButtonAt(screen);
    if (std::exchange(m_hovered, hovered) != hovered) DrawCaptionButtons();
    Default();
}

void CESBaseDlgEx::OnNcMouseLeave() {
    m_tracksPointer = false;
    m_pressed = m_hovered = noButton;
    DrawCaptionButtons();
    Default();
}
