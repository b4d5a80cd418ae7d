/*
 * Measure opens a panel of 200 lamps and a grid of 200 buttons, then changes one lamp at a time on
 * each and waits for PaintWatch to see the paint. The panel learns of a change as the program
 * does, from an event record given to its page, whereas the buttons are set directly. Pending work
 * is delivered outside the clock after each change, so that one side's leftovers do not fall into
 * the other's time.
 */
#include "benchmarks/measure.h"
#include "benchmarks/paintwatch.h"
#include "phonedlg/blf/CESBLFSubScrMain.h"
#include "platform/window/application.h"
#include "store/Ledgerbase.h"
#include "tests/support/messages.h"
#include "transactions/events.h"
#include "transactions/lines.h"
#include "transactions/TrRecord.h"
#include "transactions/TrReply.h"

#include <QGridLayout>
#include <QPainter>
#include <QToolButton>

// From a colleague's line that changes to its painted lamp, beside a grid of as many plain buttons whose icon and text are set.

namespace {

constexpr int lamps = 200, rows = 5, width = 80, height = 108;
constexpr const char* company = "00000000100";
constexpr const char* states[] = {"11", "12"};

CString LineOf(int lamp) {
    return CString::Formatted("02158%05d", lamp);
}

class Panel : public CWnd {
public:
    Panel() {
        // 200 lamps in 5 lines make a window of 3200 by 540. The clip style keeps the frame from
        // painting over the page inside it.
        CreateEx(0, "", "", WS_POPUP | WS_VISIBLE | WS_CLIPCHILDREN, CRect(0, 0, lamps / rows * width, rows * height), nullptr);
        page.Open(*this, {.window = GetClientRect().Size(), .band = {}, .page = GetClientRect(), .lampsInLine = rows});
        page.Fill(PlaceLines(Lines(), "", lamps));
        page.ShowWindow(SW_SHOW);
    }

    CESBLFSubScrMain page{PanelShape::Window, lamps};

private:
    // Builds the lines as four blocks of 50 rows, the second with lamps 50 to 99. The number of
    // lamps must stay a multiple of 50, or the last block would run past it.
    static std::vector<TrReply> Lines() {
        std::vector<TrReply> blocks;
        for (int first = 0; first < lamps; first += 50) {
            TrRecord block(9207, tr9207::lines.first);
            for (int lamp = first; lamp < first + 50; ++lamp) {
                TrWriter line = block.AddRow(tr9207::lines);
                line.Text(tr9207::line::userId, LineOf(lamp)).Number(tr9207::line::userKey, lamp + 1);
                line.Text(tr9207::line::name, "김하늘").Number(tr9207::line::extension, lamp);
                // No lamp starts in one of the two states that Measure sends, so even the first
                // event for a lamp changes it.
                line.Text(tr9207::line::state, "00").Number(tr9207::line::order, lamp);
            }
            block.Text(tr9207::userKey, "00000000001");
            blocks.push_back(TrReply(TrReply(block.Record())));
        }
        return blocks;
    }
};

TrRecord Change(int lamp, const char* state) {
    TrRecord event(trevent::otherLineChanged, tr0901::length);
    // The user id has to come from LineOf, as in Lines, for the event to name a lamp on the panel.
    // Right keeps the last digits of the company's number where the field is narrower.
    event.Text(tr0901::companyId, CString(company).Right(tr0901::companyId.width)).Text(tr0901::userId, LineOf(lamp));
    // The comma makes the filled event the return value, whatever the chain of calls before it
    // gives back.
    return event.Text(tr0901::state, state).Text(tr0901::status, "00000"), event;
}

class PlainGrid : public QWidget {
public:
    PlainGrid() {
        auto* grid = new QGridLayout(this);
        for (int lamp = 0; lamp < lamps; ++lamp) {
            auto* button = new QToolButton(this);
            button->setToolButtonStyle(Qt::ToolButtonTextUnderIcon);
            button->setIconSize({52, 52});
            // Fills downwards: lamp 7 stands in row 2 of column 1.
            grid->addWidget(button, lamp % rows, lamp / rows);
            m_buttons.push_back(button);
            // The icons are members with initialisers, so they are loaded before this body uses
            // them.
            Change(lamp, 0);
        }
        show();
    }
    void Change(int lamp, int state) {
        m_buttons[lamp]->setIcon(m_icons[state]);
        m_buttons[lamp]->setText(state ? "김하늘\n통화중" : "김하늘\n수신중");
    }

private:
    static QIcon Icon(const char* name) { return QIcon(QString(INSTALLATION) + "/Image/" + name); }
    const QIcon m_icons[2] = {Icon("blf_call_in_d.bmp"), Icon("blf_call_ing_in_d.bmp")};
    std::vector<QToolButton*> m_buttons;
};

int Measure() {
    ESPATHSetExecPath(INSTALLATION);
    SetCompanyID(company, 11);
    Panel panel;
    // The panel is a local object, so it is taken back as main frame before the function ends and
    // destroys it.
    SetMainFrame(&panel);
    PlainGrid grid;
    DeliverAll();
    PaintWatch watch;
    std::vector<double> ours, plain;
    for (int round = 0; round < 10 * lamps; ++round) {
        // One sweep over all lamps per state, ten sweeps in all: round 250 is lamp 50 with state
        // 1. A lamp therefore never gets the state it already has.
        const int lamp = round % lamps, state = round / lamps % 2;
        TrRecord event = Change(lamp, states[state]);
        // Set only while the panel is being timed; the Qt half waits in Qt's own loop and has it
        // switched off.
        watch.wakesOurLoop = true;
        ours.push_back(Seconds([&] {
            panel.page.Take(TrReply(event.Record()));
            watch.WaitInOurLoop();
        }));
        DeliverAll();
        watch.HasPainted();
        watch.wakesOurLoop = false;
        plain.push_back(Seconds([&] {
            // The buttons start with state 0, so the first sweep has to set 1. With the plain
            // state it would set what they already show.
            grid.Change(lamp, 1 - state);
            watch.WaitInQts();
        }));
        DeliverAll();
        watch.HasPainted();
    }
    SetMainFrame(nullptr);
    return Report("lamp-change", {Median(ours), Median(plain)}, 0.5, "Qt") ? 0 : 1;
}

}  // namespace

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) { return Measure(); });
}
