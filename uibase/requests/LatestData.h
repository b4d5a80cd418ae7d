#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"
#include "uibase/requests/WholeList.h"

// What the server has now, read before a window's changes go out, so that they undo nobody else's. The window's controls are held
// meanwhile. When it can't be read the user is told, and nothing is sent.
//     void Save() {
//         m_latest.Read(Request(toRead), [this](const TrReply& now) { m_saving.Change(SaveRequest(now)); });
//     }
class LatestData {
public:
    using Record = std::function<void(const TrReply& now)>;
    using List = std::function<void(const std::vector<TrReply>& blocks)>;

    explicit LatestData(CESBaseDlgEx& window) : m_window(window) {}

    // Over the connection of who opened the window, or of a named user.
    void Read(const TrRequest& request, Record whenRead, const CString& userId = "");
    void ReadAll(const TrRequest& request, const NextBlock& next, List whenRead, const CString& userId = "");
    void End();  // the window shows something else now

private:
    void OnRead(const List& whenRead, const std::vector<TrReply>* blocks, const CString& why);

    CESBaseDlgEx& m_window;
    const CString m_opener = GetCurrentID();
    std::optional<WholeList> m_list;  // a new one each time: no answer to a former question counts
    Hold m_hold;
};
