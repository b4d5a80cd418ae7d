#pragma once

#include "uibase/dialog/CESBaseDlgEx.h"

// A window as the system's windows are written: to copy for the next one.
class SampleDialog : public CESBaseDlgEx {
public:
    explicit SampleDialog(CWnd* parent = nullptr);

    static const MessageTable& Table();

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override { return Table(); }

private:
    void ChooseKind(WPARAM id, LPARAM);
    void Save(WPARAM, LPARAM);
};
