/*
 * Measure adds 996 users to the test company and then runs ten rounds. In each, ShowLines loads
 * the lines into a new page, and TimedLines, which sees its replies before the page does, keeps
 * them and notes when each came. ShowTable fills a table from those kept replies, so it has to run
 * after ShowLines. The medians of both go to Report.
 */
#include "admin/lines/linesform.h"
#include "admin/lines/LinesPage.h"
#include "benchmarks/measure.h"
#include "platform/window/application.h"
#include "tests/support/LoggedInUser.h"

#include <QApplication>
#include <QTableWidget>

// The lines of a large company, from the last reply to the painted list, beside a plain Qt table with the same texts.

namespace {

constexpr int allLines = 1000, allColumns = 30, rounds = 10;
constexpr const char* company = "00000000100";

double Now() {
    // The steady clock does not jump when the system time is set. Its value means something only
    // as the difference of two calls.
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

class TimedLines : public LinesPage {
public:
    // The base class is built before isComplete gets its false, so the callback can count only
    // once the constructor is through.
    TimedLines() : LinesPage([this] { isComplete = true; }) {}

    bool isComplete = false;
    double lastReply = 0;
    std::vector<TrReply> replies;

protected:
    const MessageTable& Messages() const override {
        // The page's own entries stay in the table, and the handler for 9004 is added to them.
        static const MessageTable table =
            MessageTable::After(LinesPage::Messages()).On(WM_SERVER_REPLY, 9004, &TimedLines::OnReply);
        return table;
    }

private:
    void OnReply(WPARAM code, LPARAM record) {
        replies.emplace_back(reinterpret_cast<const char*>(record));
        replies.back() = TrReply(replies.back());
        // Each reply overwrites the time, so the last one's remains. It is taken before the page
        // handles the reply, so that this work counts too. Without the call that follows, the page
        // would never see its lines and ShowLines would wait for isComplete in vain.
        lastReply = Now();
        (*LinesPage::Messages().Find(WM_SERVER_REPLY, code, record))(*this, WM_SERVER_REPLY, code, record);
    }
};

double ShowLines(std::vector<TrReply>& replies) {
    CWnd frame;
    frame.CreateEx(0, "", "", WS_POPUP, CRect(0, 0, 1200, 600), nullptr);
    auto* lines = new TimedLines;
    lines->Create(&frame);
    lines->ShowWindow(SW_SHOW);
    frame.ShowWindow(SW_SHOW);
    // What creating and showing the empty page left pending is done here, before the lines are
    // asked for, and so stays out of the result.
    DeliverAll();
    lines->ShowLinesOf(company);
    Until([&] { return lines->isComplete; });
    // The page is complete but may still have to paint, so both kinds of pending work are done
    // before the clock is read.
    DeliverAll();
    QCoreApplication::processEvents();
    const double seconds = Now() - lines->lastReply;
    replies = lines->replies;
    return seconds;
}

double ShowTable(const std::vector<TrReply>& replies) {
    QTableWidget table(0, allColumns);
    table.resize(1200, 600);
    table.show();
    QCoreApplication::processEvents();
    return Seconds([&] {
        // The rows must exist first, because setItem puts nothing into a cell outside the table.
        // The row number runs on from one reply to the next.
        table.setRowCount(allLines);
        int row = 0;
        for (const TrReply& reply : replies) {
            for (const TrRow& line : reply.Rows(tr9004::reply::lines)) {
                for (int column = 0; column < allColumns; ++column) {
                    // The columns start over when the fields run out: with 12 fields, column 12
                    // would show the first field again.
                    const Field field =
                        companylines::Columns()[static_cast<std::size_t>(column) % companylines::Columns().size()].field;
                    table.setItem(row, column, new QTableWidgetItem(QString::fromLocal8Bit(line.Text(field).GetString())));
                }
                ++row;
            }
        }
        QCoreApplication::processEvents();
    });
}

int Measure() {
    LoggedInUser user("0215770001", "00000000021", "00000000002");
    user.ChangeCompany([](Company& all) {
        Table& users = all["users"];
        // This has to be a copy, since emplace_back may move the entries and leave a reference to
        // the first one dangling.
        const Entry first = users.entries.front();
        for (int i = 4; i < allLines; ++i) {
            Entry& added = users.entries.emplace_back(first);
            // User 4 gets the key 00000001004 and the id 0215900004, so no two of the added users
            // share either.
            added.Set("key", CString::Formatted("%011d", 1000 + i));
            added.Set("id", CString::Formatted("02159%05d", i));
        }
    });
    std::vector<double> ours, yardstick;
    std::vector<TrReply> replies;
    for (int round = 0; round < rounds; ++round) {
        ours.push_back(ShowLines(replies));
        yardstick.push_back(ShowTable(replies));
    }
    return Report("company-lines", {Median(ours), Median(yardstick)}, 0.5, "QTableWidget") ? 0 : 1;
}

}  // namespace

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) { return Measure(); });
}
