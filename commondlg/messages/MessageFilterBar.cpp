#include "commondlg/messages/MessageFilterBar.h"

#include "common/formatting.h"
#include "controls/combo/Dropsel.h"
#include "controls/edit/Typefield.h"
#include "controls/label/Captionkit.h"
#include "store/records.h"
#include "transactions/messages.h"

namespace {

void ShowControl(CWnd* control, bool show) {
    control->ShowWindow(show ? SW_SHOW : SW_HIDE);
}

}  // namespace

TrRequest MessageSearch::Request(const MessageKind& kind, const _ESUserInfo& user, HWND replyTo) const {
    TrRequest request(3024, tr3024::length, replyTo);
    request.From(user).Text(tr3024::list, kind.letter).Text(tr3024::from, period.from).Text(tr3024::to, period.to);
    for (std::size_t i = 0; i < kind.filters.size(); ++i) request.Number(kind.filters[i].field, choices[i]);
    request.Text(tr3024::recipient, recipient);
    if (&kind == &MessageKinds()[ReceivedMessages]) request.Text(tr3024::sender, sender);
    return request;
}

void MessageFilterBar::Show(const MessageKind& kind, const MessageSearch& search) {
    for (std::size_t i = 0; i < m_controls.choices.size(); ++i) {
        CWnd *label = m_dialog.GetDlgItem(m_controls.choices[i].label), *combo = m_dialog.GetDlgItem(m_controls.choices[i].combo);
        const bool isUsed = i < kind.filters.size();
        ShowControl(label, isUsed);
        ShowControl(combo, isUsed);
        if (!isUsed) continue;
        m_dialog.PutText(m_controls.choices[i].label, kind.filters[i].name);
        ComboResetContent(combo);
        for (const char* choice : kind.filters[i].choices) ComboAddString(combo, choice, "", "");
        ComboSetCurSel(combo, search.choices[i]);
    }
    const bool isReceived = &kind == &MessageKinds()[ReceivedMessages];
    ShowControl(m_dialog.GetDlgItem(m_controls.senderLabel), isReceived);
    ShowControl(m_dialog.GetDlgItem(m_controls.sender), isReceived);
    m_dialog.PutText(m_controls.recipient, search.recipient);
    m_dialog.PutText(m_controls.sender, search.sender);
    m_period.Show(search.period);
}

MessageSearch MessageFilterBar::Read() const {
    MessageSearch search;
    search.period = m_period.Read();
    for (std::size_t i = 0; i < m_controls.choices.size(); ++i)
        search.choices[i] = std::max(0, ComboGetCurSel(m_dialog.GetDlgItem(m_controls.choices[i].combo)));
    search.recipient = PlainNumber(m_dialog.TypedText(m_controls.recipient));
    search.sender = PlainNumber(m_dialog.TypedText(m_controls.sender));
    return search;
}
