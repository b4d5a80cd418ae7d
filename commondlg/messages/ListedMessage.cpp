#include "commondlg/messages/ListedMessage.h"

#include "transactions/messages.h"

using namespace tr3024;

ListedMessage::ListedMessage(const TrRow& row)
    : key(row.Text(message::key)),
      customerKey(row.Text(message::customerKey)),
      name(row.Text(message::customerName)),
      recipient(row.Text(message::recipient)),
      sender(row.Text(message::sender)),
      text(row.Text(message::text)),
      isWhole(row.Text(message::hasMore) != "1" && row.Meaning(message::kind) != SentAs::Mms),
      isWaiting(row.Meaning(message::status) == MessageState::Waits),
      isFromMobile(row.Meaning(message::phoneKind) == SendingPhone::Mobile) {}

void ListedMessage::Complete(const TrReply& whole) {
    constexpr int mostImages = 3;
    text = whole.Text(tr3019::reply::text);
    const int count = std::min(whole.Number(tr3019::reply::imageCount), mostImages);
    images.clear();
    for (int i = 0; i < count; ++i)
        images.push_back(whole.Text(tr3019::reply::firstImage.InGroup(i, tr3019::reply::firstImage.width)));
    isWhole = true;
}
