#pragma once

#include "common/callcolours.h"
#include "transactions/TrReply.h"
#include "uibase/alert/AlertWindow.h"

// The pop-up of a message that came in.
class CVOVarezMsgAlarm : private AlertFonts, public AlertWindow {
public:
    // event: 0903, which may come by each of the user's lines. nullptr: the message has its pop-up already.
    static CVOVarezMsgAlarm* Show(const TrReply& event);
    static void CloseAll();
    AlertMatters Matters() const override { return AlertMatters::Message; }

protected:
    void PostNcDestroy() override;

private:
    enum Button { Answer, List, Close };

    explicit CVOVarezMsgAlarm(const TrReply& event);
    COLORREF Colour() const override { return palette::message; }
    CString Title() const override { return "문자가 왔습니다"; }
    CString Subject() const override;
    void DrawContent(CDC& dc, CRect place) const override;
    void Press(int button) override;
    CString AnsweringLine() const;
    void OpenChat() const;

    const TrReply m_event;
    const CMyImgSet m_answer, m_list, m_close;
};
