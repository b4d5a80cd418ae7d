#pragma once

#include "common/StopSignal.h"
#include "starter/link/conversation.h"
#include "starter/link/StarterError.h"
#include "starter/update/Updater.h"

#include <set>

// One update of an installation, and all that a user would have seen of it.
class UpdateRun : public UpdateObserver {
public:
    UpdateRun(const CString& port, const CString& programFolder) {
        const StopSignal stop;
        CMySocket connection(stop);
        connection.Connect("127.0.0.1", port);
        try {
            Login(connection, {"0215881001", "1234", "0215881000"}, nullptr);
            Updater updater(connection, programFolder, "0215881001", nullptr, *this);
            failed = updater.Run();
            needsAdministrator = updater.NeedsAdministrator();
        } catch (const StarterError& failure) {
            error = failure.messages.front();
        }
    }

    void ShowStatus(const CString&) override {}
    void ShowFile(int, const CString& text, int percent) override {
        texts.insert(text.Text());
        isInOrder = isInOrder && (percent >= m_last || text.Text() != m_text);
        m_text = text.Text();
        m_last = percent;
    }
    void HideFiles() override {}

    CString error;
    std::vector<CString> failed;
    std::set<std::string> texts;  // beside the progress bars
    bool needsAdministrator = false;
    bool isInOrder = true;  // no bar went back

private:
    std::string m_text;
    int m_last = 0;
};
