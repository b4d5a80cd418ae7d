#include "phonedlg/messaging/placeholders.h"

#include "common/CMyPopup.h"
#include "platform/system/clipboard.h"

std::span<const Placeholder> Placeholders() {
    static constexpr Placeholder placeholders[] = {
        {"{이름}", "고객명"},
        {"{이메일}", "고객 이메일"},
        {"{회사명}", "고객 회사명"},
        {"{부서명}", "고객 부서명"},
        {"{직책명}", "고객 직책명"},
        {"{지정1}", "사용자 지정항목1"},
        {"{지정2}", "사용자 지정항목2"},
        {"{지정3}", "사용자 지정항목3"},
        {"{지정4}", "사용자 지정항목4"},
        {"{지정5}", "사용자 지정항목5"},
    };
    return placeholders;
}

void OfferPlaceholders(CWnd& window, CWnd& field) {
    CMyPopup menu;
    menu.CreatePopup();
    menu.AppendItem("[지정항목 등록]", 0);
    menu.AppendSeparator();
    for (std::size_t i = 0; i < Placeholders().size(); ++i) menu.AppendItem(Placeholders()[i].word, static_cast<UINT>(i + 1));
    const CPoint pointer = GetCursorPos();
    const HWND handle = field.m_hWnd;
    const int chosen = menu.TrackPopup(pointer.x, pointer.y, &window);
    if (chosen <= 0 || !IsWindow(handle)) return;
    SetClipboardText(Placeholders()[chosen - 1].word);
    field.SetFocus();
    if (CWnd* edit = CWnd::GetFocus()) edit->SendMessage(WM_PASTE);
}
