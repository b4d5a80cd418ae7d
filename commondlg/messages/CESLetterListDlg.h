#pragma once

#include "commondlg/messages/letterlistform.h"
#include "commondlg/messages/MessageList.h"
#include "uibase/export/PagedExport.h"
#include "uibase/requests/Saving.h"

// The messages that the company has sent, reserved and received, and what can still be done with them.
class CESLetterListDlg : public CESBaseDlgEx {
public:
    explicit CESLetterListDlg(int firstTab);
    bool MayClose() override { return m_export.MayClose(); }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    static constexpr int exportAsker = messageTabs;  // the number after those of the lists
    enum class ReservedAction { SendNow = 1, Cancel = 2, Edit = 3 };

    void OnTab(WPARAM, LPARAM tab);
    void ShowSendAgainButton();
    void OnPeriodButton(WPARAM id, LPARAM);
    void OnPeriodPicked(WPARAM id, LPARAM);
    void Search();
    void AskForPage();
    bool AskForPage(MessageTab tab);
    void Export();
    void OnPage(const TrReply& reply);
    void OnRest(const TrReply& reply);
    void OnExportDone(WPARAM isWritten, LPARAM);

    // What is done with messages
    void SendAgain();
    void Cancel();
    void Act(ReservedAction action, const std::vector<CString>& keys, const char* nothingChosen);
    void Ask(MessageTab list, ReservedAction action, const std::vector<CString>& keys);
    void OnActed(const TrReply& reply);
    void TellCounts(ReservedAction action, int done, int refused);
    void OnCellClick(WPARAM grid, LPARAM cell);
    void OnDoubleClick(WPARAM grid, LPARAM cell);
    void OnRightClick(WPARAM grid, LPARAM cell);
    void AskToEdit(const ListedMessage& message);
    void OpenEditor();
    void WriteTo(const ListedMessage& message, MessageTab tab, bool withImages);
    void ShowPicture(const ListedMessage& message);
    void ShowCodes();
    void RefreshAfterChange();
    void OnDestroy();

    MessageList& Shown() { return m_lists[m_tab]; }

    int m_firstTab;
    MessageTab m_tab = SentMessages;
    std::deque<MessageList> m_lists;
    std::array<MessageSearch, messageTabs> m_searches;
    std::optional<MessageFilterBar> m_filters;
    SheetExport m_sheet{*this};
    PagedExport m_export{*this, m_sheet, {letterlist::ExportButton, letterlist::Summary}, [this](const CString& key) {
                             return WholeMessageRequest(key, exportAsker, m_hWnd);
                         }};
    Saving m_saving{*this, Saving::Doubles};
    std::optional<ListedMessage> m_edited;
    HWND m_codes = nullptr;
};
