#pragma once

#include "phonedlg/frame/CVOVarezBase.h"
#include "phonedlg/messaging/automatic/DueMessage.h"
#include "phonedlg/messaging/MessageEditor.h"
#include "phonedlg/messaging/PointsLabel.h"
#include "phonedlg/messaging/SendRun.h"
#include "uibase/dialog/CGridworkMng.h"

// Shows the messages that their user wants to see before they go out. Each has its own text; one is shown at a time.
class CVOVarezAutoMsg : public CVOVarezBase {
public:
    explicit CVOVarezAutoMsg(DueMessage first);
    bool Takes(const DueMessage& due) const { return due.occasion == m_occasion && due.userId == m_userId; }
    void Add(DueMessage due);
    bool HasUnsaved() const override { return m_run.IsRunning(); }
    const char* LossQuestion() const override { return UnsentQuestion(true); }

protected:
    BOOL OnInitDialog() override;
    const MessageTable& Messages() const override;

private:
    struct Row {
        DueMessage due;
        bool isSent = false;
        bool isDone = false;  // mustn't go out again
    };

    void OnPaint();
    void OnText() { m_text.ShowLength(); }
    void OnAdvertisement() { m_text.FollowMark(); }
    void ClearText();
    void OnCell(GridCell cell);
    void List(const DueMessage& due);
    void Show(std::size_t row);
    void KeepShown();
    void Remove(std::size_t row);
    void Send();
    void SendNext();
    void TakeLate(const RecipientResult& result);
    void OnSent(const SendOutcome& outcome);
    void SetState(std::size_t row, const CString& state);

    const Occasion m_occasion;
    std::vector<Row> m_rows;  // as those of the list
    std::size_t m_shown = 0;
    std::size_t m_sending = 0, m_end = 0;  // of the rows that were there when the user pressed the button
    MessageField m_text;
    AttachedPictures m_pictures;
    PointsLabel m_points;
    SendRun m_run;
};
