#pragma once

#include "admin/AdminDialog.h"
#include "uibase/requests/LatestData.h"
#include "uibase/requests/PendingReply.h"

// The advertisement in everybody's main window: where a click on it leads, and its picture.
class CSetupAdvDlg : public AdminDialog {
public:
    explicit CSetupAdvDlg(const CString& address);

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    void OnTicked();
    void ChoosePicture();
    void Save();
    bool ReadPictures();
    void SendPiece(int position);
    void OnPiece(const TrReply& reply);
    TrRequest AddressRequest(const char* mode) const;
    void SaveAddress();
    void Send(const CString& address);
    void OnAddress(const TrReply& reply);
    void ShowAddress();
    bool IsTicked(int item) const;

    CString m_address;                    // as saved
    CString m_path;                       // of the first picture
    std::vector<std::string> m_pictures;  // one for each scale of the screen
    std::size_t m_sent = 0;               // how many of them
    LatestData m_latest{*this};
    PendingReply m_question{*this};
};
