#include "phonedlg/messaging/chat/CChatMsgAry.h"

#include "transactions/messages.h"
#include "uibase/dialog/shown.h"

CString CChatMsgAry::BubbleText() const {
    const CString day = sentAt.Left(4) + "/" + sentAt.Mid(4, 2) + "/" + sentAt.Mid(6, 2);
    CString shown = CString::Formatted("[%s:%s]\n\n%s\n\n[일자:%s %s:%s]", isFromPeer ? "수신자명" : "발송자명",
                                       ShownName(userName).GetString(), text.GetString(), day.GetString(),
                                       sentAt.Mid(8, 2).GetString(), sentAt.Mid(10, 2).GetString());
    shown.Remove('\r');
    return shown;
}

CChatMsgAry ReadChatMessage(const TrRow& row) {
    using namespace tr3034::message;
    return {.key = row.Text(key),
            .isFromPeer = row.Text(isFromPeer) == "1",
            .sentAt = row.Text(sentAt),
            .userName = row.Text(userName),
            .text = row.Text(text),
            .hasMore = row.Text(hasMore) == "1" || row.Meaning(kind) == SentAs::Mms,
            .isOnWebOnly = row.Text(isOnWebOnly) == "1"};
}

bool HasArrived(const TrRow& row) {
    const int result = row.Number(tr3034::message::result);
    return result == 6 || result == 1000;
}
