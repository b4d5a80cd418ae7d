#include "phonedlg/frame/CESWrapperDlg.h"

#include "common/letterscale.h"
#include "common/pixels.h"
#include "drawing/transparent.h"
#include "phonedlg/blf/panel.h"
#include "store/process.h"
#include "uibase/alert/AlertPlace.h"
#include "uibase/dialog/mainwindow.h"

#include <algorithm>

namespace {

const DialogTemplate form{.title = "",
                          .cx = PhoneForm::width,
                          .cy = PhoneForm::height,
                          .items = {},
                          .exStyle = WS_EX_LAYERED,
                          .face = PhoneForm::unitFace};

constexpr int titleTop = 4, titleHeight = 58, bodyCorner = 27;
constexpr int bandHeight = 52, bandIcon = 30, bookFromLeft = 15, recordFromRight = 133;  // at 100 percent, and scaled like letters
constexpr const char* words[] = {"주소록", "통화/문자"};
constexpr int wordsBehind = 34;  // from the left edge of a button's picture to its words
constexpr COLORREF white = RGB(255, 255, 255), band = RGB(240, 243, 245);

// How far the dialog lies within the frame.
CRect Insets() {
    switch (GetScreenDpiPercent()) {
        case 150: return {27, 91, 27, 77};
        case 125: return {24, 75, 24, 65};
        default: return {19, 60, 18, 51};
    }
}

CRect InsideOf(CRect frame) {
    const CRect insets = Insets();
    return {frame.left + insets.left, frame.top + insets.top, frame.right - insets.right, frame.bottom - insets.bottom};
}

}  // namespace

const MessageTable& CESWrapperDlg::Table() {
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_WRAPPER_CLOSE, &CESWrapperDlg::CloseDialog)
                                          .On(WM_ERASEBKGND, &CESWrapperDlg::OnEraseBkgnd)
                                          .On(WM_PAINT, &CESWrapperDlg::OnPaint)
                                          .On(WM_NCHITTEST, &CESWrapperDlg::OnNcHitTest)
                                          .On(WM_MOUSEMOVE, &CESWrapperDlg::OnMouseMove)
                                          .On(WM_MOUSELEAVE, &CESWrapperDlg::OnMouseLeave)
                                          .On(WM_LBUTTONDOWN, &CESWrapperDlg::OnLButtonDown)
                                          .On(WM_LBUTTONDBLCLK, &CESWrapperDlg::OnLButtonDown)
                                          .On(WM_LBUTTONUP, &CESWrapperDlg::OnLButtonUp);
    return table;
}

CESWrapperDlg::CESWrapperDlg(std::unique_ptr<CVOVarezBase> phone)
    : CESBaseDlgEx(form),
      m_phone(phone.release()),
      m_body(ESGDIGetBitmap(ImageForScreen("BG_Phone.png"))),
      m_homeMark(ESGDIGetBitmap(ImageForScreen("phone_home.bmp"))) {
    m_caption = {.drawn = false, .border = 0};
}

CSize CESWrapperDlg::SizeAroundForm() const {
    const CRect insets = Insets();
    return {insets.left + insets.right, insets.top + LetterPixels(*this, bandHeight) + insets.bottom};
}

BOOL CESWrapperDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    m_phone->Create(this);
    SetWindowText(m_phone->GetWindowText());
    m_titleFont.reset(ESGDIGetNameFont(m_hWnd, GetDefaultFontName(), 14, FW_NORMAL));
    m_font.reset(ESGDIGetDefaultFont(m_hWnd));

    const CSize dialog = CRect(m_phone->GetWindowRect()).Size();
    const CRect insets = Insets();
    const int top = insets.top + LetterPixels(*this, bandHeight), width = insets.left + dialog.cx + insets.right;
    MoveWindow(CRect(CPoint(), CSize(width, top + dialog.cy + insets.bottom)));
    StandBesideMainWindow();
    m_phone->MoveWindow(insets.left, top, dialog.cx, dialog.cy);

    const auto add = [&](CPoint corner, int size, int scale, const char* name) {
        const auto picture = [&](const char* state) {
            return ImageAtScale(scale, CString::Formatted("phone_%s_%s.bmp", name, state));
        };
        m_buttons.Add(CRect(corner, CSize(size, size)), picture("default"), picture("action"), picture("hover"));
    };
    add({width - Pixels(62), Pixels(20)}, Pixels(22), GetScreenDpiPercent(), "close");
    const int icon = LetterPixels(*this, bandIcon), iconTop = (insets.top + top - icon) / 2, scale = LetterScale(*this);
    add({insets.left + LetterPixels(*this, bookFromLeft), iconTop}, icon, scale, "addr");
    add({insets.left + dialog.cx - LetterPixels(*this, recordFromRight), iconTop}, icon, scale, "record");
    CClientDC dc(this);
    const Selected font(dc, m_font.get());
    for (const int button : {PhoneBookButton, CallRecordButton}) {
        CRect place = m_buttons.PlaceOf(button);
        place.right = place.left + LetterPixels(*this, wordsBehind) + dc.GetTextExtent(words[button - PhoneBookButton]).cx;
        m_buttons.Extend(button, place);
    }
    return FALSE;  // the phone's dialog has taken the keyboard
}

// At either side of the main window or of the busy lamps, wherever there is room; else over the main window.
void CESWrapperDlg::StandBesideMainWindow() {
    const CSize size = CRect(GetWindowRect()).Size();
    const CRect main = GetMainFrame() ? GetMainFrame()->GetWindowRect() : GetWorkArea(CPoint());
    const CRect screen = GetWorkArea(main.TopLeft()), lamps = PlaceOfLampPanel();
    const auto hasRoom = [&](int left) {
        const CRect place(CPoint(left, main.top), size);
        return place.left >= screen.left && place.right <= screen.right && (place & lamps).IsRectEmpty();
    };
    const int beside[] = {main.left - size.cx, lamps.left - size.cx, main.right, lamps.right};
    const auto* const left = std::ranges::find_if(beside, hasRoom);
    MoveWindow(CRect(CPoint(left != std::end(beside) ? *left : main.left, main.top), size));
    StandClear(*this);
}

void CESWrapperDlg::OnPaint() {
    CPaintDC dc(this);
    DrawBody(dc);
    DrawTitle(dc);
    DrawBand(dc);
    DrawHomeMark(dc);
    m_buttons.Draw(dc);
}

// Draws the corners of the picture as they are, and stretches its edges and its middle.
void CESWrapperDlg::DrawBody(CDC& dc) const {
    BITMAP size;
    if (!m_body || !m_body->GetBitmap(&size)) return dc.FillSolidRect(GetClientRect(), palette::blue);
    CDC picture;
    picture.CreateCompatibleDC(&dc);
    const Selected selected(picture, m_body.get());
    const CSize window = GetClientRect().Size();
    const int corner = Pixels(bodyCorner);
    const int fromX[] = {0, corner, size.bmWidth - corner, size.bmWidth}, toX[] = {0, corner, window.cx - corner, window.cx};
    const int fromY[] = {0, corner, size.bmHeight - corner, size.bmHeight}, toY[] = {0, corner, window.cy - corner, window.cy};
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x)
            dc.StretchBlt(toX[x], toY[y], toX[x + 1] - toX[x], toY[y + 1] - toY[y], &picture, fromX[x], fromY[y],
                          fromX[x + 1] - fromX[x], fromY[y + 1] - fromY[y]);
}

void CESWrapperDlg::DrawTitle(CDC& dc) const {
    const Selected font(dc, m_titleFont.get());
    dc.SetBkMode(TRANSPARENT);
    dc.SetTextColor(white);
    CRect strip(0, Pixels(titleTop), GetClientRect().Width(), Pixels(titleHeight));
    dc.DrawText(GetWindowText(), &strip, DT_CENTER | DT_VCENTER | DT_SINGLELINE | DT_NOPREFIX);
}

void CESWrapperDlg::DrawBand(CDC& dc) const {
    CRect area = InsideOf(GetClientRect());
    area.bottom = area.top + LetterPixels(*this, bandHeight);
    dc.FillSolidRect(area, band);
    dc.FillSolidRect(CRect(area.left, area.bottom - 1, area.right, area.bottom), palette::line);
    const Selected font(dc, m_font.get());
    dc.SetTextColor(palette::ink);
    for (const int button : {PhoneBookButton, CallRecordButton}) {
        CRect place = area;
        place.left = m_buttons.PlaceOf(button).left + LetterPixels(*this, wordsBehind);
        dc.DrawText(words[button - PhoneBookButton], &place, DT_VCENTER | DT_SINGLELINE);
    }
}

void CESWrapperDlg::DrawHomeMark(CDC& dc) const {
    BITMAP size;
    if (!m_homeMark || !m_homeMark->GetBitmap(&size)) return;
    const CRect window = GetClientRect();
    const CPoint corner((window.right - size.bmWidth) / 2, (InsideOf(window).bottom + window.bottom - size.bmHeight) / 2);
    DrawTransparentBitmap(dc, m_homeMark.get(), CRect(corner, CSize(size.bmWidth, size.bmHeight)));
}

LRESULT CESWrapperDlg::OnNcHitTest(CPoint screen) {
    CPoint point = screen;
    ScreenToClient(point);
    return point.y < Pixels(titleHeight) && m_buttons.At(point) == ImageButtons::none ? HTCAPTION : HTCLIENT;
}

void CESWrapperDlg::OnLButtonUp(UINT, CPoint point) {
    const int button = m_buttons.Release(point);
    if (button == CloseButton) return CloseDialog();
    if (CWnd* main = GetMainFrame(); main && button != ImageButtons::none)
        main->PostMessage(button == PhoneBookButton ? WM_SHOW_PHONEBOOK : WM_SHOW_CALLRECORD);
}
