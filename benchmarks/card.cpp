#include "benchmarks/baresocket.h"
#include "benchmarks/measure.h"
#include "common/days.h"
#include "commondlg/customers/cardform.h"
#include "commondlg/customers/CESAddUserDlg.h"
#include "commondlg/customers/historyform.h"
#include "controls/combo/Dropsel.h"
#include "grid/Gridwork.h"
#include "platform/window/application.h"
#include "tests/support/LoggedInUser.h"
#include "transactions/calls.h"
#include "transactions/counselling.h"
#include "transactions/customers.h"
#include "transactions/lines.h"
#include "transactions/TrReply.h"
#include "transactions/TrRequest.h"
#include "uibase/dialog/opendialogs.h"

#include <QApplication>
#include <QCheckBox>
#include <QComboBox>
#include <QDateEdit>
#include <QGridLayout>
#include <QGroupBox>
#include <QLabel>
#include <QLineEdit>
#include <QPlainTextEdit>
#include <QPushButton>
#include <QTableWidget>
#include <QTabWidget>

#include <unistd.h>

// The card of a known customer, from the request to the painted window with its data, beside a plain Qt dialog with as many fields,
// lists and rows, which is filled from the same records.

namespace {

constexpr const char* customer = "00000000001";
constexpr int rounds = 30;

int Rows(const CWnd& card, int page, int list) {
    return GridworkGetRowCount(card.GetDlgItem(page)->GetDlgItem(list));
}

void OpenCard() {
    auto* card = OpenDialog<CESAddUserDlg>(LoggedInUser::id, customer, "");
    CWnd* colleagues = card->GetDlgItem(card::CallPlace)->GetDlgItem(4093);
    const auto isFilled = [&] {
        return card->GetDlgItem(card::SaveButton)->IsWindowEnabled() && Rows(*card, card::HistoryPlace, history::Calls) > 0 &&
               Rows(*card, card::NumbersPlace, 4079) > 0 && ComboGetCount(colleagues) > 0;
    };
    for (MSG message; !isFilled() && GetMessage(&message);) RouteMessage(message);
    DeliverAll();
    CloseOpenDialogs();
}

// What the card asks for, one after another.
class PlainLink {
public:
    explicit PlainLink(const char* port) : m_socket(ConnectBare(port)) {
        GetUserInfo(m_user);
        Ask(LoginRequest(LoggedInUser::id));
    }
    ~PlainLink() { close(m_socket); }

    TrReply Ask(TrRequest request) {
        request.Text(trheader::userId, LoggedInUser::id);
        send(m_socket, request.Record(), static_cast<std::size_t>(request.Length()), 0);
        recv(m_socket, m_record, trheader::length.width, MSG_WAITALL);
        const int length = TrRow({m_record, trheader::size}).Number(trheader::length);
        recv(m_socket, m_record + trheader::length.width, static_cast<std::size_t>(length - trheader::length.width), MSG_WAITALL);
        const TrReply reply(m_record);
        return TrReply(reply);
    }
    TrReply Customer() {
        TrRequest request(2012, tr2012::length, nullptr);
        request.Text(tr2012::mode, "1").Text(tr2012::customerKey, customer);
        return Ask(request);
    }
    TrReply Calls() {
        TrRequest request(3005, tr3005::length, nullptr);
        const CString month = WriteDay(GetLocalTime()).Left(6);
        request.From(m_user).Number(tr3005::pageSize, history::pageSize).Number(tr3005::page, 0).Text(tr3005::from, month + "01");
        request.Text(tr3005::to, month + "31").Text(tr3005::direction, "0").Text(tr3005::searchField, "5");
        request.Text(tr3005::searchText, customer).Text(tr3005::phoneKind, "0").Text(tr3005::olderRecords, "0");
        return Ask(request);
    }
    TrReply Numbers() {
        TrRequest request(2016, tr2016::length, nullptr);
        request.Text(tr2016::customerKey, customer).Text(tr2016::mode, "0");
        return Ask(request);
    }
    TrReply Types() { return Ask(TrRequest(6918, tr6918::length, nullptr)); }
    TrReply Users() { return Ask(TrRequest(2004, tr2004::length, nullptr)); }
    TrReply Colleagues() {
        TrRequest request(2010, tr2010::length, nullptr);
        request.Text(tr2010::userId, LoggedInUser::id);
        return Ask(request);
    }

private:
    int m_socket;
    _ESUserInfo m_user;
    char m_record[trheader::longestRecord];
};

QString Shown(const CString& text) {
    return QString::fromUtf8(Utf8FromCp949(text.Text()).c_str());
}

class PlainCard : public QWidget {
public:
    explicit PlainCard(PlainLink& link) : QWidget(nullptr, Qt::Dialog) {
        resize(1045, 873);
        const TrReply data = link.Customer();
        AddFields(data);
        auto* calls = AddList(this, {"구분", "일시", "전화구분", "전화번호", "내선번호", "상담결과", "통화내역"}, 8, 480, 700, 280);
        auto* numbers = AddList(this, {"", "전화번호", "구분"}, 700, 40, 340, 120);
        const TrReply types = link.Types();
        Fill(calls, link.Calls().Rows(tr3005::reply::calls),
             {tr3005::call::state, tr3005::call::date, tr3005::call::time, tr3005::call::number, tr3005::call::userExtension,
              tr3005::call::result, tr3005::call::memo});
        Fill(numbers, link.Numbers().Rows(tr2016::numbers), {{0, 0}, tr2016::number::number, tr2016::number::label});
        auto* colleagues = new QComboBox(this);
        colleagues->setGeometry(110, 20, 150, 26);
        const TrReply users = link.Users();
        for (const TrRow& row : link.Colleagues().Rows(tr2010::colleagues))
            colleagues->addItem(Shown(row.Text(tr2010::colleague::name)));
    }

private:
    void AddFields(const TrReply& data) {
        constexpr Field fields[] = {tr2012::name,  tr2012::mobile,      tr2012::phone,      tr2012::fax,
                                    tr2012::email, tr2012::companyName, tr2012::address1,   tr2012::address2,
                                    tr2012::title, tr2012::address3,    tr2012::department, {4877, 20},
                                    {4897, 20},    {4917, 20},          {4937, 20},         {4957, 20}};
        int place = 0;
        for (const Field& field : fields) {
            (new QLabel("고객 지정", this))->setGeometry(10 + place % 2 * 340, 60 + place / 2 * 30, 60, 26);
            (new QLineEdit(Shown(data.Text(field)), this))->setGeometry(80 + place % 2 * 340, 60 + place / 2 * 30, 240, 26);
            ++place;
        }
        for (int i = 0; i < 30; ++i) (new QPushButton("저장", this))->setGeometry(10 + i % 15 * 60, 320 + i / 15 * 30, 56, 26);
        for (int i = 0; i < 6; ++i) (new QGroupBox("고객정보", this))->setGeometry(5 + i % 3 * 340, 5 + i / 3 * 200, 330, 190);
        for (int i = 0; i < 8; ++i) (new QLabel("등록일", this))->setGeometry(700, 180 + i * 20, 200, 18);
        for (int i = 0; i < 2; ++i) (new QComboBox(this))->setGeometry(80 + i * 340, 400, 240, 26);
        for (int i = 0; i < 2; ++i) (new QDateEdit(this))->setGeometry(80 + i * 340, 430, 120, 26);
        (new QCheckBox("문자 수신거부 고객", this))->setGeometry(700, 400, 200, 26);
        auto* tabs = new QTabBar(this);
        for (const char* tab : {"기업정보(메모)", "통화내역", "상담관리"}) tabs->addTab(tab);
        tabs->setGeometry(5, 450, 1000, 28);
        for (int i = 0; i < 2; ++i)
            (new QPlainTextEdit(Shown(data.Text(tr2012::memo)), this))->setGeometry(720, 480 + i * 150, 310, 140);
    }

    static QTableWidget* AddList(QWidget* parent, const QStringList& heads, int x, int y, int width, int height) {
        auto* list = new QTableWidget(0, static_cast<int>(heads.size()), parent);
        list->setHorizontalHeaderLabels(heads);
        list->setGeometry(x, y, width, height);
        return list;
    }

    static void Fill(QTableWidget* list, const std::vector<TrRow>& rows, const std::vector<Field>& fields) {
        list->setRowCount(static_cast<int>(rows.size()));
        for (int row = 0; row < list->rowCount(); ++row)
            for (int col = 0; col < list->columnCount(); ++col)
                list->setItem(row, col, new QTableWidgetItem(Shown(rows[row].Text(fields[col]))));
    }
};

int Measure() {
    LoggedInUser user;
    user.server.Push({"call", "01012345678", LoggedInUser::id});
    PlainLink link(user.server.Port());
    const Comparison result = Compare(rounds, OpenCard, [&] {
        PlainCard card(link);
        card.show();
        DeliverAll();
    });
    return Report("card-open", result, 1, "Qt") ? 0 : 1;
}

}  // namespace

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) { return Measure(); });
}
