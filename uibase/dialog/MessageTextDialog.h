#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// Edits the text of a message, and says how long it is as it will be sent.
class MessageTextDialog : public CESBaseDlgEx {
public:
    enum Item { Subject = 4049, ClearButton, FirstHint, TextFrame = 4055, Text = 4059, Length = 4061, Slash, Kind };

    static DialogForm Form(const char* title, int saveButton, int longest, std::vector<FormControl> more = {});  // in bytes

protected:
    explicit MessageTextDialog(const DialogForm& form) : CESBaseDlgEx(form) {}
    BOOL OnInitDialog() override;
    static const MessageTable& Table();

    virtual CString AsSent(const CString& typed) const { return typed; }
    virtual bool HasPictures() const { return false; }
    void SetText(const CString& text);
    CString Typed() const;
    int SentKind() const;  // 1: short, 2: long, 3: with pictures

private:
    BOOL OnEraseBkgnd(CDC& dc);
    void Clear();
    void ShowLength();
};
