#pragma once

#include "platform/window/CWnd.h"

#include <functional>
#include <memory>
#include <string>

constexpr UINT WM_WEBPAGE_TITLE = 0x9660;  // to the parent. wParam: the view's id, lParam: const char*
constexpr UINT WM_WEBPAGE_LINK = 0x9661;   // the user follows a link, in lParam; an answer other than 0 keeps the page
constexpr UINT WM_WEBPAGE_CLICK = 0x9662;  // posted: the left button went down anywhere in it

class WebPage;
class WebSeat;

// A web page inside a dialog. What shows pages is a library of its own, which the first view loads.
class CWebView : public CWnd {
public:
    CWebView();
    ~CWebView() override;

    BOOL Create(const RECT& rect, CWnd* parent, UINT id);  // FALSE: nothing here can show pages
    void Open(const char* address);
    void Post(const char* address, const std::string& form);
    void ShowHtml(const char* html);
    // A file by its content and the extension of its name. Such a page can't reach the user's files.
    static constexpr std::size_t longestFile = 1'500'000;
    void ShowFile(const std::string& file, const char* extension);

protected:
    const MessageTable& Messages() const override;

private:
    void Ask(std::function<void(WebPage& page)> request);
    void OnSetFocus();
    void OnKillFocus();
    void OnDestroy();

    std::unique_ptr<WebSeat> m_seat;
};
