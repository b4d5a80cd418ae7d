#pragma once

#include "transactions/KeptRow.h"
#include "transactions/options.h"
#include "uibase/requests/PendingReply.h"

#include <functional>

// A line's options of tr3036, of which several windows change a part each. So they are read anew before they are saved.
//     .On(WM_SERVER_REPLY, 3036, &C::OnRecording)
//     void OnRecording(const TrReply& reply) {
//         if (m_recording.Take(reply) == RecordingOptions::News::Saved) Tell(...);
//     }
class RecordingOptions {
public:
    enum class News { None, Loaded, Saved };
    using Change = std::function<void(KeptRow& options)>;

    explicit RecordingOptions(CESBaseDlgEx& window, const CString& userId = GetMainID())
        : m_window(window), m_userId(userId), m_question(window) {}

    void Load();
    void Save(Change change);
    News Take(const TrReply& reply);
    const KeptRow& Kept() const { return m_kept; }

private:
    void Ask(const char* mode);
    void FillUp();

    CESBaseDlgEx& m_window;
    const CString m_userId;
    PendingReply m_question;
    KeptRow m_kept{tr3036::length};
    Change m_change;
};
