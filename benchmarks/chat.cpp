/*
 * Measure builds both inputs once, before any timing: the messages as records for the chat dialog,
 * and their bubble texts as QStrings for the list view. Compare then runs OpenChat and
 * OpenPlainList, and each of them builds its window, fills it, delivers what is pending and takes
 * it down again within its own call. The exit code is 0 only when Report returns true.
 */
#include "benchmarks/measure.h"
#include "phonedlg/messaging/chat/CVOVarezChatMsg.h"
#include "platform/window/application.h"
#include "tests/support/LoggedInUser.h"
#include "transactions/events.h"
#include "uibase/dialog/opendialogs.h"

#include <QLabel>
#include <QLineEdit>
#include <QListView>
#include <QPainter>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QStandardItemModel>
#include <QStyledItemDelegate>
#include <QTableWidget>

// A conversation of 500 bubbles, from the click to the painted window, beside a plain Qt dialog with as many controls and a list
// view that draws as many texts in bubbles.

namespace {

constexpr int messages = 500, rounds = 20;
constexpr const char* peer = "01099990001";  // no stored messages

CString TextOf(int message) {
    CString text = CString::Formatted("%d. 주문하신 안경이 준비되었습니다.", message);
    // Message 0 has the first sentence alone, message 3 has three more and message 4 starts over,
    // so neighbouring bubbles differ in height.
    for (int i = 0; i < message % 4; ++i) text += " 오실 때 쓰시던 안경을 가져오세요.";
    // The cut to the width of the record's field lets one string serve the record and the plain
    // list, so both sides show equal text.
    return text.Left(tr0903::text.width);
}

void OpenChat(const std::vector<TrReply>& conversation) {
    auto* chat = OpenDialogQuietly<CVOVarezChatMsg>(LoggedInUser::id, MessageRecipient{"", "", peer});
    for (const TrReply& message : conversation) chat->TellMessage(message);
    // Delivery has to come before the closing, or the painting would fall out of the measured
    // time.
    DeliverAll();
    CloseOpenDialogs();
}

class BubbleDelegate : public QStyledItemDelegate {
    static constexpr int margin = 12, width = 320;

    QSize sizeHint(const QStyleOptionViewItem& option, const QModelIndex& index) const override {
        // The height of 10,000 is only room to wrap in; boundingRect gives back what the text
        // really takes. A text of 300 by 40 makes an item of 324 by 64, and paint takes the same
        // margin off again.
        const QRect text = option.fontMetrics.boundingRect(QRect(0, 0, width, 10'000), Qt::TextWordWrap, index.data().toString());
        return text.size() + QSize(2 * margin, 2 * margin);
    }
    void paint(QPainter* painter, const QStyleOptionViewItem& option, const QModelIndex& index) const override {
        painter->setBrush(QColor(250, 237, 125));
        painter->drawRoundedRect(option.rect.adjusted(2, 2, -2, -2), 6, 6);
        painter->drawText(option.rect.adjusted(margin, margin, -margin, -margin), Qt::TextWordWrap, index.data().toString());
    }
};

void OpenPlainList(const std::vector<QString>& texts) {
    QWidget window;
    window.resize(770, 645);
    QStandardItemModel model;
    for (const QString& text : texts) model.appendRow(new QStandardItem(text));
    BubbleDelegate delegate;
    // The view owns neither its model nor its delegate. Declared after both and after the window,
    // it is destroyed first, so it never points to a dead model and has left the window's children
    // before the window deletes the rest of them.
    QListView list(&window);
    list.setGeometry(10, 75, 424, 430);
    list.setItemDelegate(&delegate);
    list.setModel(&model);
    // Three buttons to a line: button 4 stands at 550, 548. The window deletes them.
    for (int i = 0; i < 11; ++i)
        (new QPushButton("이전 메세지 보기", &window))->setGeometry(450 + i % 3 * 100, 520 + i / 3 * 28, 96, 24);
    for (int i = 0; i < 6; ++i) (new QLabel("고객 정보", &window))->setGeometry(10 + i * 70, 10, 66, 20);
    (new QLineEdit(&window))->setGeometry(10, 40, 160, 24);
    (new QPlainTextEdit(&window))->setGeometry(10, 535, 424, 98);
    (new QTableWidget(11, 3, &window))->setGeometry(447, 42, 312, 290);
    window.show();
    // Where the last row lies depends on the heights of those before it, so the view has to lay
    // out the whole conversation.
    list.scrollToBottom();
    DeliverAll();
}

int Measure() {
    ESPATHSetExecPath(INSTALLATION);
    LoggedInUser user;
    std::vector<TrReply> conversation;
    std::vector<QString> texts;
    for (int i = 0; i < messages; ++i) {
        TrRecord event(trevent::message, tr0903::length);
        event.Text(tr0903::userId, LoggedInUser::id)
            .Text(tr0903::sender, peer)
            .Text(tr0903::text, TextOf(i))
            .Text(tr0903::date, "20240105")
            .Text(tr0903::time, "093000");
        // Each message gets a key of its own: message 0 has 100000, filled up with zeros to 20
        // digits.
        event.Text(tr0903::messageKey, CString::Formatted("%020d", 100'000 + i));
        conversation.emplace_back(TrReply(event.Record()));
        const CChatMsgAry shown{.isFromPeer = true, .sentAt = "20240105093000", .text = TextOf(i)};
        // The list gets what BubbleText makes of the message, already converted, so that neither
        // step counts against Qt.
        texts.push_back(QString::fromUtf8(Utf8FromCp949(shown.BubbleText().Text()).c_str()));
    }
    const Comparison result = Compare(
        rounds, [&] { OpenChat(conversation); }, [&] { OpenPlainList(texts); });
    return Report("chat-open", result, 1, "Qt") ? 0 : 1;
}

}  // namespace

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) { return Measure(); });
}
