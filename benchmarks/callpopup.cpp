#include "benchmarks/baresocket.h"
#include "benchmarks/measure.h"
#include "benchmarks/paintwatch.h"
#include "platform/window/application.h"
#include "platform/window/CWnd.h"
#include "serverlink/Wirelink.h"
#include "store/Ledgerbase.h"
#include "telephony/Lineport.h"
#include "tests/support/messages.h"
#include "tests/support/ScriptedServer.h"
#include "transactions/events.h"
#include "transactions/TrRecord.h"
#include "transactions/TrReply.h"

#include <QLabel>
#include <QPushButton>
#include <QSocketNotifier>

#include <unistd.h>

// From a pushed call to its painted pop-up, beside a plain window that shows the same texts when its socket has something to read.

namespace {

constexpr const char* user = "0215881001";

class MainWindow : public CWnd {
public:
    MainWindow() { CreateEx(0, "", "", WS_POPUP, CRect(), nullptr); }

private:
    const MessageTable& Messages() const override {
        static const MessageTable table = MessageTable().On(WM_SERVER_REPLY, trevent::call, &MainWindow::OnCall);
        return table;
    }
    void OnCall(const TrReply& event) { ShowAlertCalling(event); }
};

class PlainPopup : public QWidget {
public:
    PlainPopup() : QWidget(nullptr, Qt::ToolTip | Qt::FramelessWindowHint) {
        resize(342, 206);
        Write({14, 4, 200, 28}, "전화가 왔습니다");
        Write({290, 4, 40, 28}, "601");
        Write({74, 46, 250, 28}, "010-1234-5678");
        int x = 14;
        for (const char* text : {"받기", "끊기", "문자", "고객"})
            (new QPushButton(text, this))->setGeometry(std::exchange(x, x + 80), 164, 74, 28);
    }

private:
    void Write(const QRect& place, const char* text) { (new QLabel(text, this))->setGeometry(place); }
};

void KnowUser() {
    ESPATHSetExecPath(INSTALLATION);
    _ESUserInfo info;
    info.userId = user;
    info.lineNumber = "601";
    SetUserInfo(info);
    LoadUserEnvInfo(user, "");
}

TrRecord Event(int number, const char* phase) {
    TrRecord call(trevent::call, tr0901::length);
    call.Text(tr0901::phase, phase).Text(tr0901::userId, user).Text(tr0901::otherNumber, "01012345678");
    call.Number(tr0901::callKey, number).Text(tr0901::dialled, "0").Number(tr0901::customerCount, 0);
    return call;
}

void RingOnDemand(ScriptedServer::Connection& client) {
    for (int number = 1; client.Receive(1).size() == 1; ++number) {
        TrRecord call = Event(number, "R");
        client.Send({call.Record(), static_cast<std::size_t>(call.Length())});
    }
}

int Measure() {
    KnowUser();
    MainWindow window;
    SetMainFrame(&window);
    PaintWatch watch;
    ScriptedServer server(RingOnDemand), bareServer(RingOnDemand);
    MTServerConnect(user, window.m_hWnd, "127.0.0.1", server.Port());
    const int bare = ConnectBare(bareServer.Port());
    std::unique_ptr<PlainPopup> popup;
    QSocketNotifier notifier(bare, QSocketNotifier::Read);
    QObject::connect(&notifier, &QSocketNotifier::activated, [&] {
        char record[tr0901::length];
        recv(bare, record, sizeof record, MSG_WAITALL);
        popup = std::make_unique<PlainPopup>();
        popup->show();
    });

    std::vector<double> ours, plain;
    char begin[] = "0";
    for (int round = 0; round < 1000; ++round) {
        watch.wakesOurLoop = true;
        ours.push_back(Seconds([&] {
            MTServerSend(user, begin, 1);
            watch.WaitInOurLoop();
        }));
        for (const char* phase : {"L", "O"}) ShowAlertCalling(TrReply(Event(round + 1, phase).Record()));
        DeliverAll();
        watch.HasPainted();
        watch.wakesOurLoop = false;
        plain.push_back(Seconds([&] {
            send(bare, begin, 1, 0);
            watch.WaitInQts();
        }));
        popup.reset();
        DeliverAll();
        watch.HasPainted();
    }
    SetMainFrame(nullptr);
    ServerDisConnectAll();
    close(bare);
    return Report("call-popup", {Median(ours), Median(plain)}, 1, "Qt") ? 0 : 1;
}

}  // namespace

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) { return Measure(); });
}
