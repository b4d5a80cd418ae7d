/*
 * Keeps a company's numbers with their names and assigns users to the chosen number. The numbers
 * stand in a grid whose names can be typed over; m_names holds the names as the server has them,
 * so a rename is a difference between it and m_numbers. Save sends renames and moved users
 * together, and KeepAsSaved takes over the names that were accepted. Adding and deleting go to the
 * server without waiting for Save and end in a reload, so the user is asked first if anything is
 * unsaved.
 */
#include "stats/organisation/CESstatsDirect.h"

#include "common/formatting.h"
#include "stats/organisation/GroupInput.h"
#include "transactions/callgroups.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"
#include "uibase/messagebox/messages.h"

using namespace tr6913;

namespace {

using C = CESstatsDirect;

constexpr const char *lists = "1", *saves = "2", *deletes = "3", *unchosen = "대표번호 등록 리스트";
// Column 0 is the ticks that MemberList puts first.
enum Column { NumberColumn = 1, NameColumn, AddColumn };

const DialogForm& Form() {
    using namespace tr6914::user;
    static const GridForm users = C::MemberList({{.head = "사용자명", .rate = 35, .field = name, .sort = ColumnSort::Texts},
                                                 {.head = "사용자ID", .rate = 30, .field = id, .sort = ColumnSort::Texts},
                                                 {.head = "내선번호", .rate = 28, .field = extension, .sort = ColumnSort::Texts}});
    GridForm numberList = C::MemberList(
        {{.head = "대표번호", .rate = 40, .field = number::number, .type = FieldPhoneNumber, .sort = ColumnSort::Texts},
         {.head = "대표번호명",
          .rate = 40,
          .kind = ColumnKind::Edit,
          .field = number::name,
          .sort = ColumnSort::Texts,
          .longest = number::name.width},
         {.head = "+", .rate = 13}});
    // The hint of MemberList tells the user to choose at the left, which is where this list
    // stands.
    numberList.firstText = "";
    numberList.emptyText = "+를 눌러 대표번호를 추가하세요.";
    static const DialogForm form = C::Form({"대표번호 관리", "대표번호 정보", "설정 회선정보", "대표번호 미등록 리스트", unchosen},
                                           460, Becomes<CGridworkMng>(numberList), users, users,
                                           {{C::DeleteButton, 591, 436, 42, 15, Becomes<CESFlatButton>("삭제")}});
    return form;
}

}  // namespace

const MessageTable& CESstatsDirect::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_GRID_CELLCLICK, Groups, &C::OnNumber)
                                          .On(WM_GRID_HEADCLICK, Groups, &C::OnNumbersHead)
                                          .On(WM_GRID_EDITEND, Groups, &C::OnNameTyped)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &C::Delete);
    return table;
}

CESstatsDirect::CESstatsDirect()
    : AssignmentDialog(::Form(),
                       {.listed = tr6914::users,
                        .next = tr6914::next,
                        .key = tr6914::user::key,
                        .group = tr6914::user::number,
                        .saved = tr6914::saved,
                        .moved = KeyedRows::Place::First},
                       "소속된 인원이 존재합니다."),
      m_numbers(number::id, numbers.rowLength) {}

// The numbers

TrRequest CESstatsDirect::NumbersRequest(const char* mode) const {
    return CallGroupsRequest(6913, length, m_user.companyId.Text(), mode, m_hWnd);
}

void CESstatsDirect::LoadGroups() {
    m_numbers.ShowIn(List());
    m_numbers.Clear();
    // Cleared with m_numbers, as IsRenamed compares the two.
    m_names.clear();
    GridworkSetHeadFlatButton(List(), 0, AddColumn);
    TrRequest request = NumbersRequest(lists);
    request.Text(isOne, "0");
    m_question.Ask(request);
}

void CESstatsDirect::OnGroups(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(numbers)) m_names[row.Text(number::id)] = row.Text(number::name);
    m_numbers.Add(reply.Rows(numbers));
    if (reply.HasMore(next)) return void(m_question.AskForMore(next, reply));
    // After the last page, the number chosen before the reload is looked for and chosen again. If
    // it's gone, m_chosen is emptied and no users are shown.
    for (int row = 0; row < m_numbers.Count(); ++row) {
        if (m_numbers.At(row)->Text(number::number) != m_chosen) continue;
        GridworkSetBodyFocusRow(List(), row);
        return Choose(*m_numbers.At(row));
    }
    m_chosen.Empty();
    ShowNoMembers(unchosen);
}

void CESstatsDirect::OnNumber(GridCell cell) {
    const KeptRow* clicked = m_numbers.At(cell.row);
    // A click on the chosen number would load its users anew and drop the moves.
    if (!clicked || clicked->Text(number::number) == m_chosen) return;
    // Copied, because m_numbers may change while the question is open.
    const KeptRow chosen = *clicked;
    if (MayLoseMoves()) return Choose(chosen);
    // The click may have moved the focus, so it goes back to the number whose users are still
    // shown.
    for (int row = 0; row < m_numbers.Count(); ++row)
        if (m_numbers.At(row)->Text(number::number) == m_chosen) GridworkSetBodyFocusRow(List(), row);
}

void CESstatsDirect::Choose(const KeptRow& number) {
    // Set before ShowMembers, which calls MembersRequest and so reads it.
    m_chosen = number.Text(number::number);
    ShowMembers("[" + FormattedField(m_chosen, FieldPhoneNumber) + "] " + unchosen, true);
}

void CESstatsDirect::OnNumbersHead(GridCell head) {
    if (head.column == AddColumn) Add();
}

void CESstatsDirect::OnNameTyped(GridCell cell) {
    const KeptRow* known = m_numbers.At(cell.row);
    if (!known || cell.column != NameColumn) return;
    KeptRow typed = *known;
    typed.Set(number::name, List().GetItemData(cell.row, NameColumn, true).Trim());
    if (typed == *known) return;
    m_numbers.Put(typed.Row());
    // Save looks at ticked rows alone, so a row is ticked as soon as its name has changed. Without
    // the tick, the new name would stay in the grid and not be sent.
    GridworkSetBodyCheckBox(List(), cell.row, 0, 1, 0);
    GridworkRedrawItems(List());
}

CString CESstatsDirect::FaultOf(const CString& number, const CString& name) const {
    if (number.IsEmpty()) return "대표번호가 누락되었습니다.";
    if (name.IsEmpty()) return "대표번호명이 누락되었습니다.";
    if (number.GetLength() > number::number.width) return "대표번호는 20자리까지 입력할 수 있습니다.";
    for (int row = 0; row < m_numbers.Count(); ++row) {
        if (m_numbers.At(row)->Text(number::number) == number) return "동일한 대표번호가 존재합니다.";
        if (m_numbers.At(row)->Text(number::name) == name) return "동일한 대표번호명이 존재합니다.";
    }
    return "";
}

void CESstatsDirect::Add() {
    if (!MayReload()) return;
    static const DialogForm form = GroupInput::Form("대표번호 추가", {"대표번호", "대표번호명"});
    // PlainNumber is used for the check and again for the request, so what is compared is what is
    // sent.
    GroupInput input(*this, form, [this](const std::vector<CString>& texts) { return FaultOf(PlainNumber(texts[0]), texts[1]); });
    if (input.DoModal() != IDOK) return;
    TrRequest request = NumbersRequest(saves);
    request.AddRow(saved).Text(number::number, PlainNumber(input.texts[0])).Text(number::name, input.texts[1]);
    Send({request}, "저장 완료");
}

std::vector<const KeptRow*> CESstatsDirect::Ticked() const {
    std::vector<const KeptRow*> ticked;
    for (const int row : TickedRows(List())) ticked.push_back(m_numbers.At(row));
    return ticked;
}

bool CESstatsDirect::IsRenamed(const KeptRow& number) const {
    const auto loaded = m_names.find(number.Text(number::id));
    // A name typed back to what was loaded is no longer a rename, though its tick stays.
    return loaded != m_names.end() && !(loaded->second == number.Text(number::name));
}

bool CESstatsDirect::HasUnsaved() const {
    // The base calls this too when an answer comes, so typed names also keep a late one from
    // reloading.
    return AssignmentDialog::HasUnsaved() || m_numbers.HasAny([this](const KeptRow& number) { return IsRenamed(number); });
}

// Others may have renamed those that are ticked and not typed in.
void CESstatsDirect::Save() {
    std::deque<TrRequest> requests;
    for (const KeptRow* ticked : Ticked()) {
        // A renamed row without a tick isn't sent. HasUnsaved then stays true after the save, and
        // the base reports success without a reload.
        if (!IsRenamed(*ticked)) continue;
        // One blank name stops the whole save, since no request has gone out yet.
        if (ticked->Text(number::name).IsEmpty()) return Tell("대표번호명이 누락되었습니다.");
        if (requests.empty() || !requests.back().HasRoom(saved)) requests.push_back(NumbersRequest(saves));
        // The row goes out whole, so KeepAsSaved can read id and name from the request at the same
        // places.
        requests.back().AddRow(saved).Bytes({0, numbers.rowLength}, ticked->Row().Bytes({0, numbers.rowLength}));
    }
    SendMoves(std::move(requests));
}

void CESstatsDirect::KeepAsSaved(const TrRow& request) {
    // Takes the names from the request and not from the grid, so one typed while waiting for the
    // answer still counts as renamed.
    for (const TrRow& row : request.Rows(saved)) m_names[row.Text(number::id)] = row.Text(number::name);
}

void CESstatsDirect::Delete() {
    const std::vector<const KeptRow*> ticked = Ticked();
    if (ticked.empty()) return Tell("선택된 항목이 없습니다.");
    std::deque<TrRequest> members, deletions;
    for (const KeptRow* number : ticked) {
        // Each number gets its own request for members, while deletions share one as long as it
        // has room: three numbers can mean three looks and one deletion.
        members.push_back(MembersOf(number->Text(number::number)));
        if (deletions.empty() || !deletions.back().HasRoom(saved)) deletions.push_back(NumbersRequest(deletes));
        deletions.back().AddRow(saved).Bytes({0, numbers.rowLength}, number->Row().Bytes({0, numbers.rowLength}));
    }
    if (MayReload() && Confirms(*this, CString::Formatted("대표번호 %d개를 삭제하시겠습니까?", static_cast<int>(members.size()))))
        DeleteIfEmpty(std::move(members), std::move(deletions), "삭제 완료");
}

// Their users

TrRequest CESstatsDirect::MembersOf(const CString& number) const {
    TrRequest request = CallGroupsRequest(6914, tr6914::length, m_user.companyId.Text(), lists, m_hWnd);
    // An empty number asks for users without tying them to a number; OnMembers then keeps those
    // that have none.
    request.Text(tr6914::isOne, number.IsEmpty() ? "0" : "1").Text(tr6914::number, number);
    return request;
}

TrRequest CESstatsDirect::MembersRequest(bool ofChosen) const {
    return MembersOf(ofChosen ? m_chosen : CString());
}

TrRequest CESstatsDirect::SaveRequest() const {
    return CallGroupsRequest(6914, tr6914::length, m_user.companyId.Text(), saves, m_hWnd);
}

void CESstatsDirect::WriteMember(TrWriter row, const KeptRow& member, bool isOfChosen) const {
    row.Text(tr6914::savedUser::key, member.Text(tr6914::user::key));
    // A user who leaves is sent with the key alone.
    if (isOfChosen) row.Text(tr6914::savedUser::number, m_chosen);
}
