/*
 * Shows an update's progress as a status line and rows of label and bar on a background picture.
 * SetStatus, SetRow and HideRows work on the controls directly, while the observer's ShowStatus,
 * ShowFile and HideFiles hand the same work to BackgroundWork::Tell. The template gives the
 * controls no size: OnInitDialog lays them out after the picture has set the panel's size.
 */
#include "starter/update/CESRecovSubDlg.h"

#include "common/BackgroundWork.h"
#include "common/palette.h"
#include "common/pixels.h"
#include "platform/paint/CDC.h"
#include "starter/parts/folders.h"

namespace {

enum { Stop = 1000, Status = 1026 };
// The index is the row number that SetRow and the updater use, so this order is also the order on
// the panel.
constexpr struct { int label, bar; } rows[updateRows] = {{1021, 1003}, {1023, 1005}, {1024, 1006}, {1025, 1007}, {1027, 1008}};

constexpr int left = 40, labelWidth = 132, wholeWidth = 300, barLeft = 182, barWidth = 162, barHeight = 8;
constexpr int firstRow = 34, rowHeight = 22, lineHeight = 18, stopLeft = 284;
constexpr COLORREF ink = palette::ink;

const DialogTemplate& Form() {
    static const DialogTemplate form = [] {
        DialogTemplate result{"", 100, 100, {}, WS_CHILD | DS_CONTROL | DS_SETFONT};
        result.items.push_back({"Static", "", Status, 0, 0, 0, 0, SS_NOPREFIX | SS_ENDELLIPSIS});
        result.items.push_back({"Button", "중지", Stop, 0, 0, 0, 0, BS_OWNERDRAW});
        for (const auto& row : rows) {
            result.items.push_back({"Static", "", row.label, 0, 0, 0, 0, SS_NOPREFIX | SS_ENDELLIPSIS, 0, true});
            result.items.push_back({"msctls_progress32", "", row.bar, 0, 0, 0, 0, 0, 0, true});
        }
        return result;
    }();
    return form;
}

}  // namespace

const MessageTable& CESRecovSubDlg::Messages() const {
    static const MessageTable table = MessageTable::After(CDialog::Table())
                                          .On(WM_ERASEBKGND, &CESRecovSubDlg::OnEraseBkgnd)
                                          .On(WM_CTLCOLOR, &CESRecovSubDlg::OnCtlColor)
                                          .OnCommand(Stop, BN_CLICKED, &CESRecovSubDlg::OnStop);
    return table;
}

CESRecovSubDlg::CESRecovSubDlg(BackgroundWork& work) : CDialog(Form()), m_work(work), m_white(RGB(255, 255, 255)) {}

BOOL CESRecovSubDlg::OnInitDialog() {
    CDialog::OnInitDialog();
    m_ground.LoadFile(ImageFile("login_upload.bmp"));
    BITMAP size;
    if (m_ground.GetBitmap(&size)) SetWindowPos(nullptr, 0, 0, size.bmWidth, size.bmHeight, SWP_NOMOVE | SWP_NOZORDER);

    m_stop.SubclassDlgItem(Stop, this);
    m_stop.SetImages("login_btstop_on.bmp", "login_btstop_act.bmp", "login_btstop_act.bmp");
    m_stop.SetWindowPos(nullptr, Pixels(stopLeft), 0, 0, 0, SWP_NOSIZE | SWP_NOZORDER);
    GetDlgItem(Status)->MoveWindow(PixelRect(left, 4, stopLeft - left - 10, lineHeight));
    for (std::size_t row = 0; row < updateRows; ++row) {
        const int top = firstRow + static_cast<int>(row) * rowHeight;
        GetDlgItem(rows[row].label)->MoveWindow(PixelRect(left, top, labelWidth, lineHeight));
        m_bars[row].SubclassDlgItem(static_cast<UINT>(rows[row].bar), this);
        // Centres the bar on its label: (18 - 8) / 2 = 5, so row 1, whose label starts at 34 + 22
        // = 56, has its bar at 61.
        m_bars[row].MoveWindow(PixelRect(barLeft, top + (lineHeight - barHeight) / 2, barWidth, barHeight));
    }
    // FALSE tells the dialog manager not to move the focus to a control of this panel.
    return FALSE;
}

BOOL CESRecovSubDlg::PreTranslateMessage(MSG* message) {
    // A key press counts as handled here and goes no further, neither to the controls nor to the
    // dialog's own key handling.
    return message->message == WM_KEYDOWN || CDialog::PreTranslateMessage(message);
}

BOOL CESRecovSubDlg::OnEraseBkgnd(CDC& dc) {
    const CRect client = GetClientRect();
    CDC picture;
    picture.CreateCompatibleDC(&dc);
    picture.SelectObject(&m_ground);
    dc.BitBlt(0, 0, client.Width(), client.Height(), &picture, 0, 0);
    return TRUE;
}

CBrush* CESRecovSubDlg::OnCtlColor(CtlColorRequest& request) {
    request.dc->SetTextColor(ink);
    request.dc->SetBkMode(TRANSPARENT);
    // Transparent mode concerns the text alone; the control's ground is filled with this brush, a
    // member because it must outlive the call.
    return &m_white;
}

void CESRecovSubDlg::OnStop() {
    GetParent()->PostMessage(WM_STOP_UPDATE);
}

void CESRecovSubDlg::Clear() {
    SetStatus("");
    HideRows();
}

void CESRecovSubDlg::SetStatus(const CString& text) {
    SetDlgItemText(Status, text);
}

void CESRecovSubDlg::SetRow(int row, const CString& text, int percent) {
    // The row indexes both rows and m_bars, so callers keep it from 0 to updateRows - 1.
    CWnd* label = GetDlgItem(rows[row].label);
    label->SetWindowText(text);
    // Without a bar the text gets the bar's place as well, 300 wide instead of 132.
    label->SetWindowPos(nullptr, 0, 0, Pixels(percent == noBar ? wholeWidth : labelWidth), Pixels(lineHeight),
                        SWP_NOMOVE | SWP_NOZORDER);
    label->ShowWindow(SW_SHOWNA);
    m_bars[row].SetPos(percent);
    m_bars[row].ShowWindow(percent == noBar ? SW_HIDE : SW_SHOWNA);
}

void CESRecovSubDlg::HideRows() {
    for (const auto& row : rows) {
        GetDlgItem(row.label)->ShowWindow(SW_HIDE);
        GetDlgItem(row.bar)->ShowWindow(SW_HIDE);
    }
}

void CESRecovSubDlg::ShowStatus(const CString& text) {
    // The text is captured by value, as the caller's string may be gone when the call runs; the
    // panel itself has to outlive it.
    m_work.Tell([this, text] { SetStatus(text); });
}

void CESRecovSubDlg::ShowFile(int row, const CString& text, int percent) {
    m_work.Tell([=, this] { SetRow(row, text, percent); });
}

void CESRecovSubDlg::HideFiles() {
    m_work.Tell([this] { HideRows(); });
}
