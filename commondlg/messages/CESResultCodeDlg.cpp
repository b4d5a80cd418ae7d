#include "commondlg/messages/CESResultCodeDlg.h"

#include "commondlg/lists/caption.h"
#include "transactions/messages.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CGridworkMng.h"

namespace {

enum Item { Codes = 4050, CloseButton = 4076 };

const DialogForm& Form() {
    static const DialogForm form(
        "문자 발신 (일반/예약) 결과 코드표", 382, 272,
        {
            {Codes, 10, 10, 362, 225,
             Becomes<CGridworkMng>(
                 GridForm{.columns = {{.head = "코드", .rate = 15, .field = tr3025::code},
                                      {.head = "코드 내용", .rate = 85, .align = ColumnAlign::Left, .field = tr3025::meaning}},
                          .rows = 15,
                          .bodyLines = BottomLine,
                          .frame = TopLine | BottomLine})},
            {CloseButton, 298, 240, 74, 22, Becomes<CESFlatButton>("확 인")},
        });
    return form;
}

}  // namespace

const MessageTable& CESResultCodeDlg::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 3025, &CESResultCodeDlg::OnCodes)
                                          .On(WM_BUTTON_CLICK, CloseButton, &CESResultCodeDlg::CloseDialog);
    return table;
}

CESResultCodeDlg::CESResultCodeDlg() : CESBaseDlgEx(Form()) {
    m_caption = listCaption;
}

BOOL CESResultCodeDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    m_question.Ask(TrRequest(3025, tr3025::length, m_hWnd));
    return TRUE;
}

void CESResultCodeDlg::OnCodes(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    Control<CGridworkMng>(Codes).AddRows(reply.Rows(tr3025::codes));
    if (reply.HasMore(tr3025::next)) m_question.AskForMore(tr3025::next, reply);
}
