#include "uibase/requests/RecordingOptions.h"

#include "uibase/requests/UserOptions.h"

#include <utility>

void RecordingOptions::Load() {
    m_change = nullptr;
    Ask("1");
}

void RecordingOptions::Save(Change change) {
    m_change = std::move(change);
    Ask("1");
}

void RecordingOptions::Ask(const char* mode) {
    const _ESUserInfo user = UserWithId(m_userId);
    TrRequest request(3036, tr3036::length, m_window.m_hWnd);
    request.Text(tr3036::mode, mode).Text(tr3036::companyId, user.companyId.Text());
    request.Text(tr3036::userKey, user.userKey.Text()).Text(tr3036::userId, user.userId.Text());
    if (CString(mode) == "2") request.Bytes(tr3036::options, m_kept.Row().Bytes(tr3036::options)).Number(tr3036::zeros, 0);
    CString(mode) == "2" ? m_question.Change(request, m_userId) : m_question.Ask(request, m_userId);
}

// What the user has never chosen is as the program has it.
void RecordingOptions::FillUp() {
    constexpr const char* wholeCalls = "1";
    if (m_kept.Text(tr3036::recordPart).IsEmpty()) m_kept.Set(tr3036::recordPart, wholeCalls);
    for (const Field field : {tr3036::recordManual, tr3036::recordIo, tr3036::popupTitle, tr3036::popupMovable, tr3036::alwaysOnTop,
                              tr3036::listenType})
        if (m_kept.Text(field).IsEmpty()) m_kept.Set(field, "0");
}

RecordingOptions::News RecordingOptions::Take(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return News::None;
    if (m_question.Asked().Text(tr3036::mode) == "2") {
        KeepRecordingOptions(m_userId, m_kept.Row());  // as they were sent
        return News::Saved;
    }
    m_kept = KeptRow(tr3036::length, reply);
    FillUp();
    if (m_change) {
        std::exchange(m_change, nullptr)(m_kept);
        Ask("2");
        return News::None;
    }
    KeepRecordingOptions(m_userId, reply);
    return News::Loaded;
}
