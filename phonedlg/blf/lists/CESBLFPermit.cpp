/*
 * Lets the user choose which lines the busy-lamp panel shows, by moving them between a list of
 * permitted lines and one of blocked lines. Company lines are loaded first, then the saved choice,
 * and ShowLists combines the two; partner companies load beside this. Every line lives once loaded
 * in m_lines, and the lists hold indices into it, called items. Lines are only appended there, so
 * an item stays valid while the dialog is open. SaveRequest and WhenSaved read the result from
 * m_list.
 */
#include "phonedlg/blf/lists/CESBLFPermit.h"

#include "common/keys.h"
#include "phonedlg/blf/lists/permitform.h"
#include "phonedlg/Callbench.h"
#include "store/numbers.h"
#include "store/options/lamps.h"
#include "store/users.h"
#include "transactions/busylamps.h"
#include "transactions/lines.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"

#include <algorithm>

using namespace permittedlines;

namespace {

// With the own lamp added, the panel has 10, 20 or 50 lamps. Other flags leave no room for a line.
int MostLines() {  // beside the lamp of the user's own line
    switch (GetBLFUseFlag(GetMainID())) {
        case 1: return 9;
        case 2: return 19;
        case 3: return 49;
        default: return 0;
    }
}

}  // namespace

const MessageTable& CESBLFPermit::Messages() const {
    using C = CESBLFPermit;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9004, &C::OnCompanyLines)
                                          .On(WM_SERVER_REPLY, 9207, &C::OnSavedLines)
                                          .On(WM_SERVER_REPLY, 3043, &C::OnPartners)
                                          .On(WM_SERVER_REPLY, 3041, &C::OnSharedLines)
                                          .On(WM_COMBO_SELECT, Company, &C::OnCompanyChosen)
                                          .On(WM_GRID_CELLCLICK, BlockedLines, &C::OnTicked)
                                          .On(WM_GRID_HEADCLICK, BlockedLines, &C::OnTicked)
                                          .On(WM_BUTTON_CLICK, PermitButton, &C::Permit);
    return table;
}

CESBLFPermit::CESBLFPermit(CWnd* parent, const CString& targetId)
    : OrderedListDialog(Form(), parent, MostLines()), m_targetId(targetId) {}

BOOL CESBLFPermit::OnInitDialog() {
    OrderedListDialog::OnInitDialog();
    ComboAddString(GetDlgItem(Company), "본사", m_user.companyId.Text(), "");
    // The own company is chosen from the start, so ShowsOwnCompany holds while the first lists
    // load.
    ComboSetCurSel(GetDlgItem(Company), 0);

    m_loading.Ask(CompanyLinesRequest(m_user.userKey.Text(), m_user.companyId.Text(), m_hWnd));
    TrRequest partners(3043, tr3043::length, m_hWnd);
    partners.Begin(tr3043::next).Text(tr3043::companyId, m_user.companyId.Text()).Text(tr3043::kind, "1");
    // Partners have a loader of their own, so their blocks may arrive between those of the two
    // lists that m_loading fetches in turn.
    m_partners.Ask(partners);
    return TRUE;
}

// Loading

void CESBLFPermit::OnCompanyLines(const TrReply& reply) {
    if (!m_loading.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr9004::reply::lines)) {
        // A line skipped here can't be offered, and ShowLists also drops it from the saved choice,
        // because it finds no colleague for it.
        if (row.Text(tr9004::line::isHiddenInStatistics) == "1" || row.Meaning(tr9004::line::use) == Usage::Off) continue;
        // The size before push_back is the index that the new line gets.
        m_colleagues.push_back(static_cast<int>(m_lines.size()));
        m_lines.push_back(ReadCompanyLine(row));
    }
    if (reply.HasMore(tr9004::next)) {
        m_loading.AskForMore(tr9004::next, reply);
        return;
    }
    // Asked for only after the last block of company lines, since ShowLists matches the saved
    // lines against the complete m_colleagues.
    TrRequest saved(9207, tr9207::length, m_hWnd);
    saved.Begin(tr9207::next)
        .Text(tr9207::companyId, m_user.companyId.Text())
        .Text(tr9207::userKey, m_user.userKey.Text())
        .Text(tr9207::kind, "1");
    m_loading.Ask(saved);
}

void CESBLFPermit::OnSavedLines(const TrReply& reply) {
    if (!m_loading.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr9207::lines)) m_saved.push_back(ReadLampLine(row));
    if (reply.HasMore(tr9207::next))
        m_loading.AskForMore(tr9207::next, reply);
    else
        ShowLists();
}

void CESBLFPermit::ShowLists() {
    std::vector<OrderedList::Place> places;
    for (const _ESBLFList& line : m_saved) {
        if (IsOwnLine(line)) continue;
        const auto known =
            std::ranges::find_if(m_colleagues, [&](int item) { return SameKey(Line(item).userKey.Text(), line.userKey.Text()); });
        // A partner's line isn't among the colleagues, so the saved record itself becomes a new
        // item. A colleague's line reuses the item it already has, with the saved sequence as its
        // place.
        if (!line.sharedCompanyId.Text().IsEmpty()) {
            places.push_back({.number = line.sequence, .item = static_cast<int>(m_lines.size())});
            m_lines.push_back(line);
        } else if (known != m_colleagues.end()) {
            places.push_back({.number = line.sequence, .item = *known});
        }
    }
    ShowSaved(places);
    // Depends on ShowSaved: IsPermitted looks at the places in m_list, so colleagues would
    // otherwise appear in both lists.
    m_blocked = UnpermittedColleagues();
    ShowBlocked();
}

// The left list

bool CESBLFPermit::IsPermitted(const _ESBLFList& line) const {
    return std::ranges::any_of(m_list.Places(), [&](const OrderedList::Place& place) {
        // Compares user keys instead of items, because a partner's line gets a new item whenever
        // it is loaded again.
        return place.item != OrderedList::none && SameKey(Line(place.item).userKey.Text(), line.userKey.Text());
    });
}

std::vector<int> CESBLFPermit::UnpermittedColleagues() const {
    std::vector<int> items = m_colleagues;
    std::erase_if(items, [this](int item) { return IsOwnLine(Line(item)) || IsPermitted(Line(item)); });
    return items;
}

void CESBLFPermit::ShowBlocked() {
    CGridworkMng& list = Control<CGridworkMng>(BlockedLines);
    GridworkDeleteAllItem(list);
    for (const int item : m_blocked) AddListedItem(list, item, TextsOf(item));
    list.Redraw();
    PutText(BlockedCount, CString::Formatted("전체회선 수 : %d", static_cast<int>(m_blocked.size())));
    ShowTicked();
}

void CESBLFPermit::ShowTicked() {
    const int ticked = static_cast<int>(TickedRows(Control<CGridworkMng>(BlockedLines)).size());
    PutText(Ticked, ticked ? CString::Formatted("(선택 수: %d)", ticked) : CString());
}

void CESBLFPermit::OnTicked(GridCell) {
    ShowTicked();
}

// Companies that share lines

void CESBLFPermit::OnPartners(const TrReply& reply) {
    if (!m_partners.Accepts(reply)) return;
    for (const TrRow& partner : reply.Rows(tr3043::partners)) {
        ComboAddString(GetDlgItem(Company), partner.Text(tr3043::partner::name), partner.Text(tr3043::partner::id), "");
        // The choice of company is shown as soon as there is a partner to choose; repeating this
        // for further partners changes nothing.
        for (const Item item : {CompanyLabel, Company}) GetDlgItem(item)->ShowWindow(SW_SHOW);
    }
    if (reply.HasMore(tr3043::next)) m_partners.AskForMore(tr3043::next, reply);
}

bool CESBLFPermit::ShowsOwnCompany() const {
    return SameKey(Control<CDropselMng>(Company).GetCurHideData(), m_user.companyId.Text());
}

void CESBLFPermit::OnCompanyChosen() {
    // Ends the question about the company chosen before, whose late blocks would otherwise be
    // added to the new list.
    m_sharedLines.End();
    m_blocked.clear();
    if (ShowsOwnCompany()) m_blocked = UnpermittedColleagues();
    ShowBlocked();
    if (ShowsOwnCompany()) return;
    TrRequest request(3041, tr3041::length, m_hWnd);
    request.Text(tr3041::mode, "1").Text(tr3041::companyId, Control<CDropselMng>(Company).GetCurHideData().Trim());
    request.Text(tr3041::partnerId, m_user.companyId.Text());
    m_sharedLines.Ask(request);
}

void CESBLFPermit::OnSharedLines(const TrReply& reply) {
    if (!m_sharedLines.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr3041::reply::lines)) {
        m_blocked.push_back(static_cast<int>(m_lines.size()));
        m_lines.push_back(ReadSharedLine(row));
        // This mark makes the line a partner's in TextsOf, when it is saved and when it is removed
        // from the permitted lines.
        m_lines.back().sharedCompanyId = reply.Text(tr3041::companyId);
    }
    // Shows the lines so far after each block, so the user needn't wait for the last one.
    ShowBlocked();
    if (reply.HasMore(tr3041::next)) m_sharedLines.AskForMore(tr3041::next, reply);
}

// From one list to the other

std::vector<CString> CESBLFPermit::TextsOf(int item) const {
    const _ESBLFList& line = Line(item);
    const bool isShared = !line.sharedCompanyId.Text().IsEmpty();
    return {line.name.Text(), line.userId.Text(), isShared ? CString("타회사") : line.extension.Text()};
}

void CESBLFPermit::Permit() {
    CGridworkMng& list = Control<CGridworkMng>(BlockedLines);
    const std::vector<int> rows = TickedRows(list);
    if (rows.empty()) return Tell("선택된 항목이 없습니다.");
    if (!HasRoomFor(static_cast<int>(rows.size()))) return;
    std::vector<int> added;
    for (const int row : rows)
        if (const int item = ListedItem(list, row); !IsPermitted(Line(item))) added.push_back(item);
    // Partner lines are listed even when they are permitted already, so a selection may hold
    // nothing new. Both lists then stay as they are.
    if (added.empty()) return Tell("이미 등록된 항목입니다.");
    // The rows still match the grid, because m_blocked changes here but the grid is refilled only
    // by ShowBlocked at the end.
    for (const int row : rows) std::erase(m_blocked, ListedItem(list, row));
    AddItems(added);
    ShowBlocked();
}

void CESBLFPermit::OnRemoved(const std::vector<int>& items) {
    // While a partner's lines are shown, nothing is put back: OnCompanyChosen works out the
    // blocked colleagues anew when the own company is chosen again.
    if (!ShowsOwnCompany()) return;
    const auto isColleague = [this](int item) { return std::ranges::find(m_colleagues, item) != m_colleagues.end(); };
    std::vector<int> back;
    std::ranges::copy_if(items, std::back_inserter(back), isColleague);
    // Puts the colleagues back at the top, in the order in which they were removed. Partner lines
    // are left out and appear again when their company is chosen.
    m_blocked.insert(m_blocked.begin(), back.begin(), back.end());
    ShowBlocked();
}

// Saving

TrRequest CESBLFPermit::SaveRequest(bool withList) const {
    TrRequest request(9206, tr9206::length, m_hWnd);
    request.Text(tr9206::mode, withList ? "1" : "2").Text(tr9206::companyId, m_user.companyId.Text());
    request.Text(tr9206::userKey, m_user.userKey.Text()).Text(tr9206::kind, "1");
    if (!withList) return request;
    // The user's own line goes first with order 0, ahead of the places; if the list is empty, its
    // order is empty, too.
    request.AddRow(tr9206::lines)
        .Text(tr9206::line::userKey, m_user.userKey.Text())
        .Text(tr9206::line::order, m_list.Count() ? "0" : "");
    for (const OrderedList::Place& place : m_list.Places()) {
        // Empty places send no row, but the others keep their numbers: with places 1 and 3 filled,
        // the orders sent are 1 and 3.
        if (place.item == OrderedList::none) continue;
        const _ESBLFList& line = Line(place.item);
        request.AddRow(tr9206::lines)
            .Text(tr9206::line::userKey, line.userKey.Text())
            .Text(tr9206::line::order, CString::Formatted("%d", place.number))
            .Text(tr9206::line::sharedCompanyId, line.sharedCompanyId.Text());
    }
    return request;
}

std::function<void()> CESBLFPermit::WhenSaved() const {
    // The stored panel settings belong to the signed-in user, so a change to somebody else's lines
    // leaves nothing to do here.
    if (!(m_user.userId == m_targetId)) return nullptr;
    std::vector<_ESBLFList> lines = m_saved;
    // Of the saved lines just the own one is kept, as it has no place in m_list; the permitted
    // lines follow with their present numbers.
    std::erase_if(lines, [this](const _ESBLFList& line) { return !IsOwnLine(line); });
    for (const OrderedList::Place& place : m_list.Places()) {
        if (place.item == OrderedList::none) continue;
        lines.push_back(Line(place.item));
        lines.back().sequence = place.number;
    }
    // Captures copies and not the dialog, so the function can still run after the dialog is gone.
    // The own lamp is the one added: 9 permitted lines make 10 lamps.
    return [lines, userId = m_targetId, lamps = m_list.Count() + 1] {
        SetBLFPermit(userId, lines, 0);
        SetBLFUseCnt(userId, lamps);
        RefreshBLFMain();  // the panel may have loaded its lines after the first of the two requests
    };
}
