#pragma once

#include "platform/window/CWnd.h"

#include <vector>

constexpr int IDOK = 1, IDCANCEL = 2, IDABORT = 3, IDRETRY = 4, IDIGNORE = 5, IDYES = 6, IDNO = 7;
constexpr int IDC_STATIC = -1;

// Places and sizes in dialog units: quarters of the font's average width, eighths of its height.
struct DialogItem {
    const char* className;
    const char* text;
    int id;
    int x, y, cx, cy;
    DWORD style = 0;  // WS_CHILD and WS_VISIBLE are always there, unless hidden says otherwise
    DWORD exStyle = 0;
    bool hidden = false;
};

struct DialogTemplate {
    const char* title;
    int cx, cy;
    std::vector<DialogItem> items;  // in Tab order
    DWORD style = WS_POPUP | DS_SETFONT;
    DWORD exStyle = 0;
    int points = 9;
    const char* face = "";  // empty: the system's face
    int x = 0, y = 0;
    const char* className = nullptr;  // for FindWindow
};

class CDialog : public CWnd {
public:
    explicit CDialog(const DialogTemplate& form, CWnd* parent = nullptr);
    ~CDialog() override;

    using CWnd::Create;
    virtual BOOL Create(CWnd* parent = nullptr);  // modeless
    virtual int DoModal();                        // -1 when it can't be opened
    void EndDialog(int result);

    CRect MapDialogRect(const RECT& units) const;
    void PrevDlgCtrl();
    void GotoDlgCtrl(CWnd* control);
    void SetDefID(int id);
    BOOL IsDlgButtonChecked(int id) const;

    BOOL PreTranslateMessage(MSG* message) override;
    static const MessageTable& Table();

protected:
    virtual BOOL OnInitDialog();  // FALSE when it has set the focus itself
    virtual void OnOK();
    virtual void OnCancel();
    virtual CSize SizeAroundForm() const { return {}; }  // what the window has beside its form, in pixels
    const MessageTable& Messages() const override;

    CWnd* m_parent;

private:
    friend int GetLetterDpi(HWND window);
    BOOL Open(CWnd* parent);
    BOOL Initialise();

    const DialogTemplate& m_template;
    CSize m_unit;
    int m_letterDpi = GetScreenDpi();
    int m_result = -1;
    bool m_modal = false;
    bool m_ended = false;
};

// The resolution that the letters in a window are made for: the screen's, or a lower one where its dialog wouldn't fit.
int GetLetterDpi(HWND window);

// The dialog keyboard for a message on its way: Tab, arrows, Enter, Escape, shortcut letters. TRUE when it was one of these.
BOOL IsDialogMessage(CWnd& dialog, MSG* message);

// Delivers everybody's messages until ended() is true, which is asked after each. Who opens a modal window disables its owner.
void RunModalLoop(const std::function<bool()>& ended);
