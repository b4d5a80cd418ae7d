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
    m_saving.Look(WholeMemoRequest(memo.callKey, memo.day, nullptr), [this, memo](const TrReply& reply) {
        if (TextToSave(m_window, memo.shown, memo.typed, reply.Text(tr3028::reply::memo)) == memo.typed) m_toSave.push_back(memo);
        CheckNext();
    });
}
