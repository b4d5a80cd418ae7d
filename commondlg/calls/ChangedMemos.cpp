#include "commondlg/calls/ChangedMemos.h"

#include "commondlg/calls/LongMemos.h"
#include "transactions/calls.h"
#include "uibase/messagebox/unsaved.h"

void ChangedMemos::Check(std::vector<Memo> memos, Listener listener) {
    m_toCheck = std::move(memos);
    m_toSave.clear();
    m_listener = std::move(listener);
    CheckNext();
}

void ChangedMemos::CheckNext() {
    if (m_toCheck.empty()) {
        if (!m_toSave.empty()) m_listener(m_toSave);
        return;
    }
    const Memo memo = m_toCheck.back();
    m_toCheck.pop_back();
    m_latest.Read(WholeMemoRequest(memo.callKey, memo.day, m_window.m_hWnd), [this, memo](const TrReply& reply) {
        if (MaySave(memo, reply.Text(tr3028::reply::memo))) m_toSave.push_back(memo);
        CheckNext();
    });
}

bool ChangedMemos::MaySave(const Memo& memo, const CString& now) const {
    const auto isSame = [&](const CString& text) { return CString(text).TrimRight() == CString(now).TrimRight(); };
    return isSame(memo.shown) || isSame(memo.typed) || MayReplaceOthers(m_window, now);
}
