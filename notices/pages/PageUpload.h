#pragma once

#include "uibase/requests/Saving.h"

struct NoticePage {
    std::string content;
    CString extension;
};

// Registers a notice with its page, or changes one: the page goes out piece by piece, the next one when the server has the last.
class PageUpload {
public:
    using Progress = std::function<void(int sent, int size)>;

    PageUpload(CESBaseDlgEx& window, Progress progress) : m_saving(window, Saving::Doubles), m_progress(std::move(progress)) {}

    void Begin(const TrRequest& notice, const NoticePage& page, std::function<void()> whenDone);
    void Delete(const TrRequest& notice, std::function<void()> whenDone);

private:
    struct Upload {
        TrRequest notice;
        NoticePage page;
        std::function<void()> whenDone;
    };
    void SendPiece(const std::shared_ptr<const Upload>& upload, TrRequest notice, int position);

    Saving m_saving;
    Progress m_progress;
};
