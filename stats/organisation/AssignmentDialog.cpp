/*
 * Runs a window in which records are moved between a list of free ones and the members of a chosen
 * group. A derived class fills the groups and calls ShowMembers, which loads the members first and
 * the free records after them; m_saved keeps the keys that the server has in the group. The arrows
 * change the two lists and send nothing. Moves finds what differs from m_saved, SendMoves packs
 * that into requests, and the answer brings m_saved up to date.
 */
#include "stats/organisation/AssignmentDialog.h"

#include "store/process.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/unsaved.h"

const MessageTable& AssignmentDialog::Table() {
    using C = AssignmentDialog;
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_SERVER_REPLY, &C::OnReply)
                                          .On(WM_BUTTON_CLICK, JoinButton, &C::Join)
                                          .On(WM_BUTTON_CLICK, LeaveButton, &C::Leave)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, EndButton, &C::CloseDialog);
    return table;
}

AssignmentDialog::AssignmentDialog(const DialogForm& form, const MemberRecords& records, const char* notEmpty)
    : CESBaseDlgEx(form),
      m_free(records.key, records.listed.rowLength),
      m_members(records.key, records.listed.rowLength),
      m_records(records),
      m_notEmpty(notEmpty) {
    m_caption = {.height = 40, .border = 2, .points = 11, .separator = true};
}

BOOL AssignmentDialog::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CenterWindow(GetMainFrame());
    m_free.ShowIn(Control<CGridworkMng>(Free));
    m_members.ShowIn(Control<CGridworkMng>(Members));
    AllowChanges(false);
    LoadGroups();
    return TRUE;
}

void AssignmentDialog::OnReply(const TrReply& reply) {
    // A reply that m_loading awaits but doesn't accept is dropped here, so it can't be mistaken
    // for one about groups.
    if (m_loading.Awaits(reply)) {
        if (m_loading.Accepts(reply)) OnMembers(reply);
    } else {
        OnGroups(reply);
    }
}

// The lists

void AssignmentDialog::AllowChanges(bool allow) {
    for (const int button : {JoinButton, LeaveButton}) EnableControl(button, allow);
}

// Empties m_saved together with both lists. If it kept its keys, Moves would compare the next rows
// with the members of another group.
void AssignmentDialog::ShowNoMembers(const CString& caption) {
    PutText(MembersCaption, caption);
    m_free.Clear();
    m_members.Clear();
    m_saved.clear();
    m_loading.End();
    m_mayChange = false;
    AllowChanges(false);
}

void AssignmentDialog::ShowMembers(const CString& caption, bool mayChange) {
    m_saving.Leave();
    ShowNoMembers(caption);
    // ShowNoMembers has just set this to false, so it must come after. The arrows stay off until
    // OnMembers has the last page of both lists.
    m_mayChange = mayChange;
    m_loadsChosen = true;
    m_loading.Ask(MembersRequest(true));
}

void AssignmentDialog::OnMembers(const TrReply& reply) {
    std::vector<TrRow> rows = reply.Rows(m_records.listed);
    // Drops a row without a group while the members load, and a row with a group while the free
    // ones load. A request for the free ones names no group, so the rows are divided here.
    std::erase_if(rows, [this](const TrRow& row) { return row.Text(m_records.group).IsEmpty() == m_loadsChosen; });
    if (m_loadsChosen)
        for (const TrRow& row : rows) m_saved.insert(row.Text(m_records.key));
    (m_loadsChosen ? m_members : m_free).Add(rows);
    if (reply.HasMore(m_records.next)) {
        m_loading.AskForMore(m_records.next, reply);
    } else if (m_loadsChosen) {
        m_loadsChosen = false;
        m_loading.Ask(MembersRequest(false));
    } else {
        AllowChanges(m_mayChange);
    }
}

void AssignmentDialog::Join() {
    if (!m_free.MoveTickedTo(m_members, m_records.moved)) Tell("선택된 항목이 없습니다.");
}

void AssignmentDialog::Leave() {
    if (!m_members.MoveTickedTo(m_free, m_records.moved)) Tell("선택된 항목이 없습니다.");
}

// What is saved

std::vector<std::pair<const KeptRow*, bool>> AssignmentDialog::Moves() const {
    // A row has moved when its list and m_saved disagree. With "7" in m_saved and its row in
    // m_free, contains gives true against false, so it's returned as leaving; moved back, it isn't
    // returned. Those leaving come before those joining.
    std::vector<std::pair<const KeptRow*, bool>> moves;
    for (const bool isOfChosen : {false, true}) {
        const KeyedRows& rows = isOfChosen ? m_members : m_free;
        for (int row = 0; row < rows.Count(); ++row)
            if (m_saved.contains(rows.At(row)->Text(m_records.key)) != isOfChosen) moves.emplace_back(rows.At(row), isOfChosen);
    }
    return moves;
}

bool AssignmentDialog::HasUnsaved() const {
    return !Moves().empty();
}

bool AssignmentDialog::MayLoseMoves() const {
    return Moves().empty() || MayGoOn();
}

bool AssignmentDialog::MayGoOn() const {
    return ConfirmsLoss(*this, "저장하지 않은 내용이 있습니다.\r\n저장하지 않고 계속하시겠습니까?");
}

// Those in requests that were accepted never go out again, though the next one is refused.
void AssignmentDialog::SendMoves(std::deque<TrRequest> requests) {
    struct Sent {
        CString key;
        bool isOfChosen;
        std::size_t request;
    };
    std::vector<Sent> sent;
    const std::size_t others = requests.size();
    for (const auto& [member, isOfChosen] : Moves()) {
        // The first move starts a request of its own, since the ones passed in may have another
        // layout. The size test also keeps back() from being called on an empty deque.
        if (requests.size() == others || !requests.back().HasRoom(m_records.saved)) requests.push_back(SaveRequest());
        WriteMember(requests.back().AddRow(m_records.saved), *member, isOfChosen);
        sent.emplace_back(member->Text(m_records.key), isOfChosen, requests.size() - 1);
    }
    if (requests.empty()) return Tell("변경된 내용이 없습니다.");
    m_saving.Send(std::move(requests), [this, sent, others](SaveEnd end, const SavedRequests& saved) {
        constexpr const char* done = "저장 완료";
        // With others 1, moves in requests 1 and 2, and two requests accepted, request 0 goes to
        // KeepAsSaved, the keys of request 1 are put into m_saved or taken out, and those of
        // request 2 stay unsaved.
        for (std::size_t i = 0; i < std::min(others, saved.size()); ++i) KeepAsSaved(saved[i].request.Row());
        for (const auto& [key, isOfChosen, request] : sent)
            if (request < saved.size()) isOfChosen ? void(m_saved.insert(key)) : void(m_saved.erase(key));
        if (end == SaveEnd::Done) HasUnsaved() ? Tell(done) : LoadAnew(done);  // the answer was late, and the user has gone on
    });
}

void AssignmentDialog::Send(std::deque<TrRequest> requests, const char* whenDone) {
    m_saving.Send(std::move(requests), LoadsAnew(whenDone));
}

// Also after a refusal, as some of the groups may be gone. The user has agreed to lose what he had changed, but not what he changes
// before a late answer.
Saving::WhenOver AssignmentDialog::LoadsAnew(const char* whenDone) {
    return [this, whenDone, wasLate = false](SaveEnd end, const SavedRequests&) mutable {
        // The callback can run more than once, and wasLate carries over: after Late, a Done may no
        // longer drop changes, so it reloads only when HasUnsaved is false.
        const bool mayLose = end == SaveEnd::Done && !wasLate;
        wasLate = end == SaveEnd::Late;
        if (m_saving.IsUncertain()) return;
        const char* const news = end == SaveEnd::Done ? whenDone : "";
        if (mayLose || !HasUnsaved())
            LoadAnew(news);
        else if (*news)
            Tell(news);
    };
}

void AssignmentDialog::LoadAnew(const char* news) {
    // The window may be closed while the message is up, so the handle is copied first and
    // LoadGroups runs only if the window is still there.
    const HWND window = m_hWnd;
    ShowNoMembers("");
    if (*news) Tell(news);
    if (IsWindow(window)) LoadGroups();
}

// Others may have given a group members since it was shown.
void AssignmentDialog::DeleteIfEmpty(std::deque<TrRequest> membersRequests, std::deque<TrRequest> deletions, const char* whenDone) {
    // Looks at one group at a time and calls itself with the rest. After two replies without rows,
    // the third call sends the deletions; a single row ends it with m_notEmpty, and nothing is
    // deleted.
    if (membersRequests.empty()) return Send(std::move(deletions), whenDone);
    const TrRequest next = membersRequests.front();
    membersRequests.pop_front();
    m_saving.Look(next, [=, this](const TrReply& members) {
        members.Rows(m_records.listed).empty() ? DeleteIfEmpty(membersRequests, deletions, whenDone) : Tell(m_notEmpty);
    });
}

DialogForm AssignmentDialog::Form(const Captions& captions, int height, const FinishedControl& groups, const GridForm& free,
                                  const GridForm& members, const std::vector<FormControl>& others) {
    constexpr int width = 730, left = 206, list = 236, top = 34;
    // For a height of 426, bottom is 394, listHeight 352 and middle 210, so the arrows stand at
    // 188 and 215, about the middle of the lists.
    const int bottom = height - 32, listHeight = bottom - top - 8, middle = top + listHeight / 2;
    std::vector<FormControl> controls = {
        {Groups, 15, 20, 178, bottom - 28, groups},
        {FreeCaption, left + 7, 19, list, 13, TextLabel(captions.free)},
        {Free, left + 7, top, list, listHeight, Becomes<CGridworkMng>(free)},
        {JoinButton, left + 248, middle - 22, 18, 17, IconButton("btn_right", "등록")},
        {LeaveButton, left + 248, middle + 5, 18, 17, IconButton("btn_left", "등록 해제")},
        {MembersCaption, left + 271, 19, list, 13, TextLabel(captions.members)},
        {Members, left + 271, top, list, listHeight, Becomes<CGridworkMng>(members)},
    };
    for (const FormControl& other : others) controls.push_back(other);
    const std::vector<FormControl> last = {
        {SaveButton, width - 94, height - 24, 42, 15, Becomes<CESFlatButton>("저장")},
        {EndButton, width - 49, height - 24, 40, 15, Becomes<CESFlatButton>("종료")},
        {4193, 9, 7, 190, bottom - 7, GroupBox(captions.groups)},
        {4072, left, 7, width - left - 9, bottom - 7, GroupBox(captions.lists)},
    };
    for (const FormControl& control : last) controls.push_back(control);
    return {captions.title, width, height, controls};
}

GridForm AssignmentDialog::MemberList(std::vector<GridColumn> shown) {
    constexpr int ticks = 7;
    // The ticks become column 0, so a caller's own columns count from 1. Rates that add up to 93
    // make 100 with these 7.
    shown.insert(shown.begin(), {.rate = ticks, .kind = ColumnKind::Check, .ticksAll = true});
    return {.columns = std::move(shown),
            .rows = 20,
            .headBack = RGB(229, 243, 247),
            .firstText = "왼쪽에서 하나를 선택하세요.",
            .emptyText = "해당 항목이 없습니다."};
}
