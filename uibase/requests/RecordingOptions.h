#pragma once

#include "store/users.h"
#include "transactions/KeptRow.h"
#include "transactions/options.h"
#include "uibase/requests/Saving.h"

// A line's options of tr3036, of which several windows change a part each. So they are read anew before they are saved.
class RecordingOptions {
public:
    using Change = std::function<void(KeptRow& options)>;
    using Listener = std::function<void(const KeptRow& options)>;

    explicit RecordingOptions(CESBaseDlgEx& window, const CString& userId = GetMainID())
        : m_userId(userId), m_saving(window, Saving::Harmless, userId) {}

    void Load(Listener whenLoaded);
    void Save(Change change, Listener whenSaved);

private:
    TrRequest Request(const char* mode) const;

    const CString m_userId;
    Saving m_saving;
};
