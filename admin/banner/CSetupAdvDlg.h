#pragma once

#include "admin/AdminDialog.h"
#include "uibase/requests/Saving.h"

// The advertisement in everybody's main window: where a click on it leads, and its picture.
class CSetupAdvDlg : public AdminDialog {
public:
    explicit CSetupAdvDlg(const CString& address);
    bool HasUnsaved() const override { return Typed() != m_address; }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    struct Change {  // what the user has ticked
        std::optional<CString> address;
        std::vector<std::string> pictures;  // one for each scale of the screen
    };

    void OnTicked();
    void ChoosePicture();
    void Save();
    std::vector<std::string> ReadPictures() const;  // none: one can't be read, as the user has been told
    void SendPiece(const Change& change, std::size_t picture, int position);
    void SaveAddress(const Change& change);
    void Send(const CString& address, bool hasNewPicture);
    void ShowAddress();
    CString Typed() const;
    bool IsTicked(int item) const;

    CString m_address;  // as saved
    CString m_path;     // of the first picture
    Saving m_saving{*this, Saving::Doubles};
};
