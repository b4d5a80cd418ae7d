#include "recordings/list/CRecordListDlg.h"

#include "common/formatting.h"
#include "store/users.h"
#include "uibase/dialog/CTracklineMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/shown.h"
#include "uibase/lists/listeditems.h"

#include <algorithm>
#include <set>

using namespace recordinglist;

const MessageTable& CRecordListDlg::Messages() const {
    using C = CRecordListDlg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, &C::OnButton)
                                          .On(WM_COMBO_SELECT, &C::OnDateChosen)
                                          .On(WM_COMBO_SELECT, Direction, &C::Search)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                          .On(WM_EDIT_ENTER, Extension, &C::Search)
                                          .On(WM_EDIT_ENTER, Number, &C::Search)
                                          .On(WM_SERVER_REPLY, 2021, &C::OnCustomers)
                                          .On(WM_GRID_CELLCLICK, Recordings, &C::Select)
                                          .On(WM_GRID_FOCUSROW, Recordings, &C::Select)
                                          .On(WM_GRID_DBLCLK, Recordings, &C::PlayRow)
                                          .On(WM_BUTTON_CLICK, CEasyPlayer::PlayButton, &C::Play)
                                          .On(WM_BUTTON_CLICK, CEasyPlayer::PauseButton, &C::PauseOrGoOn)
                                          .On(WM_BUTTON_CLICK, CEasyPlayer::StopButton, &C::Stop)
                                          .On(WM_TRACK_MOVE, &C::OnTrackMove)
                                          .On(WM_TRACK_DROP, &C::OnTrackDrop);
    return table;
}

CRecordListDlg::CRecordListDlg(RecordedBy recorder)
    : CESBaseDlgEx(KindOf(recorder).form), m_recorder(recorder), m_kind(KindOf(recorder)) {
    m_title = m_kind.form.title;
    m_caption.border = 2;
}

CGridworkMng& CRecordListDlg::List() const {
    return Control<CGridworkMng>(Recordings);
}

BOOL CRecordListDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    Search();
    return TRUE;
}

void CRecordListDlg::OnButton(WPARAM button, LPARAM) {
    if (m_period.Press(button)) Search();
}

void CRecordListDlg::OnDateChosen(WPARAM date, LPARAM) {
    m_period.Pick(date);
}

void CRecordListDlg::Search() {
    const Period period = m_period.Read();
    std::set<CString> folders;
    for (const CString& line : AllUserIds()) folders.insert(RecordingFolder(line));
    m_errands.Run(
        [=, recorder = m_recorder](const StopSignal& stop) {
            std::vector<Recording> recordings;
            for (const CString& folder : folders)
                std::ranges::move(RecordingsOf(folder, period.from, period.to, recorder, stop), std::back_inserter(recordings));
            return recordings;
        },
        [this, search = ++m_search](std::vector<Recording> recordings) {
            if (search == m_search) Show(std::move(recordings));
        });
}

bool CRecordListDlg::IsWanted(const Recording& recording) const {
    const CString extension = TypedText(Extension).Trim(), number = TypedText(Number).Trim();
    if (recording.number.Find(number) < 0) return false;
    if (m_recorder == RecordedBy::Site) return extension.IsEmpty() || std::atoi(extension) == std::atoi(recording.extension);
    const CString direction = Control<CDropselMng>(Direction).GetCurHideData();
    const bool isOtherWay = !recording.direction.IsEmpty() && !direction.IsEmpty() && recording.direction != direction;
    return recording.extension.Find(extension) >= 0 && !isOtherWay;
}

void CRecordListDlg::Show(std::vector<Recording> recordings) {
    std::erase_if(recordings, [this](const Recording& recording) { return !IsWanted(recording); });
    std::ranges::sort(recordings, [](const Recording& one, const Recording& other) { return one.moment < other.moment; });
    m_recordings = std::move(recordings);
    GridworkDeleteAllItem(List());
    std::set<CString> numbers;
    for (int item = 0; item < static_cast<int>(m_recordings.size()); ++item) {
        const Recording& recording = m_recordings[item];
        numbers.insert(recording.number);
        const int row = GridworkAddBodyText(List(), TextOf(m_kind.columns.front(), recording), -1, 0);
        GridworkSetBodyHideItem(List(), row, CString::Formatted("%d", item));
        for (int col = 1; col < static_cast<int>(m_kind.columns.size()); ++col)
            GridworkSetBodyText(List(), row, col, TextOf(m_kind.columns[col], recording), -1, 0);
    }
    GridworkSetBodyReSort(List());
    MarkPlayed();
    ShowCustomers();
    PutText(Count, CString::Formatted("%d 건", static_cast<int>(m_recordings.size())));
    if (m_kind.namesCustomers) m_customers.Ask({numbers.begin(), numbers.end()});
}

void CRecordListDlg::MarkPlayed() {
    for (int row = 0; row < GridworkGetRowCount(List()); ++row)
        if (m_recordings[ListedItem(List(), row)].name == m_toPlay) GridworkSetBodyFocusRow(List(), row);
}

void CRecordListDlg::OnCustomers(const TrReply& reply) {
    if (m_customers.Take(reply)) ShowCustomers();
}

void CRecordListDlg::ShowCustomers() {
    const int col = static_cast<int>(std::ranges::find(m_kind.columns, Column::Customer) - m_kind.columns.begin());
    for (int row = 0; row < GridworkGetRowCount(List()); ++row) {
        const CString& number = m_recordings[ListedItem(List(), row)].number;
        const CString name = m_customers.Of(number);
        CString shown = ShownName(name);
        if (name == number) FormatPhoneNumber(shown);  // of someone without a name
        if (!name.IsEmpty()) GridworkSetBodyText(List(), row, col, shown, -1, 0);
    }
    List().Redraw();
}

void CRecordListDlg::Select(GridCell cell) {
    const int item = ListedItem(List(), cell.row);
    if (item < 0) return;
    const Recording& recording = m_recordings[item];
    m_player.Select(recording.path, ShownFile(recording), recording.milliseconds);
}

void CRecordListDlg::PlayRow(GridCell cell) {
    Select(cell);
    Play();
}

void CRecordListDlg::PlayOnly(const Recording& recording) {
    m_toPlay = recording.name;
    m_period.Show({recording.moment.Left(8), recording.moment.Left(8)});
    Search();
    m_player.Select(recording.path, ShownFile(recording), recording.milliseconds);
    Play();
}
