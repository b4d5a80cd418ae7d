#include "phonedlg/blf/lists/CESDialPermit.h"

#include "common/formatting.h"
#include "phonedlg/blf/lists/dialform.h"
#include "phonedlg/Callbench.h"
#include "phonedlg/messaging/SendRun.h"
#include "store/options/lamps.h"
#include "transactions/busylamps.h"
#include "transactions/customers.h"
#include "uibase/dialog/CGlidebarMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/shown.h"
#include "uibase/lists/listeditems.h"

#include <algorithm>

using namespace speeddial;

namespace {

int MostKeys(const CString& userId) {
    switch (GetDialUseFlag(userId)) {
        case 1: return 10;
        case 2: return 20;
        case 3: return 50;
        default: return 0;
    }
}

bool IsWhole(const _ESDialList& key) {
    return !key.name.Text().IsEmpty() && !key.number.Text().IsEmpty();
}

}  // namespace

const MessageTable& CESDialPermit::Messages() const {
    using C = CESDialPermit;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_COMBO_SELECT, Group, &C::Search)
                                          .On(WM_EDIT_ENTER, Searched, &C::Search)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                          .On(WM_PAGER_SELECT, Pages, &C::AskForPage)
                                          .On(WM_SERVER_REPLY, 2013, &C::OnCustomers)
                                          .On(WM_BUTTON_CLICK, AddRowsButton, &C::AddRows)
                                          .On(WM_BUTTON_CLICK, TakeCustomersButton, &C::TakeTicked)
                                          .On(WM_BUTTON_CLICK, TakeTypedButton, &C::TakeTicked);
    return table;
}

CESDialPermit::CESDialPermit(CWnd* parent, const CString& targetId)
    : OrderedListDialog(Form(), parent, MostKeys(targetId)), m_targetId(targetId) {}

BOOL CESDialPermit::OnInitDialog() {
    OrderedListDialog::OnInitDialog();
    ComboSettingGroup(1, GetDlgItem(Group));
    ComboSetCurSel(GetDlgItem(Group), 0);
    SliderSetPageCount(GetDlgItem(Pages), customersOnPage);
    Load();
    return TRUE;
}

// The saved keys

TrRequest CESDialPermit::KeysRequest(const char* mode) const {
    TrRequest request(9208, tr9208::length, nullptr);
    request.Text(tr9208::mode, mode).Text(tr9208::companyId, m_user.companyId.Text());
    request.Text(tr9208::userKey, m_user.userKey.Text()).Text(tr9208::kind, "2");
    return request;
}

// The server may refuse a user who has no keys yet.
void CESDialPermit::Load() {
    const auto show = [this](const std::vector<TrReply>& blocks) {
        std::vector<OrderedList::Place> places;
        for (const TrReply& block : blocks)
            for (const TrRow& row : block.Rows(tr9208::keys)) {
                places.push_back({.number = row.Number(tr9208::key::position), .item = static_cast<int>(m_keys.size())});
                m_keys.push_back(ReadSpeedDialKey(row));
            }
        ShowSaved(places);
    };
    const bool hasSome = GetDialUseCnt(m_user.userId.Text()) > 0;
    m_loading.Look(KeysRequest("1"), tr9208::next, show, HoldReason::Loads, hasSome ? Saving::Tells : Saving::IsBlank);
}

std::vector<CString> CESDialPermit::TextsOf(int item) const {
    return {ShownName(Key(item).name.Text()), ShownNumber(Key(item).number.Text())};
}

TrRequest CESDialPermit::SaveRequest(bool withList) const {
    TrRequest request = KeysRequest(withList ? "2" : "3");
    if (!withList) return request;
    for (const OrderedList::Place& place : m_list.Places()) {
        if (place.item == OrderedList::none) continue;
        const _ESDialList& key = Key(place.item);
        request.AddRow(tr9208::keys)
            .Text(tr9208::key::name, key.name.Text())
            .Text(tr9208::key::number, PlainNumber(key.number.Text()))
            .Text(tr9208::key::customerKey, key.customerKey.Text())
            .Text(tr9208::key::position, CString::Formatted("%d", place.number));
    }
    return request;
}

std::function<void()> CESDialPermit::WhenSaved() const {
    if (!(m_user.userId == m_targetId)) return nullptr;
    const auto isKey = [](const OrderedList::Place& place) { return place.item != OrderedList::none; };
    const int keys = static_cast<int>(std::ranges::count_if(m_list.Places(), isKey));
    return [userId = m_targetId, keys] {
        SetDialUseCnt(userId, keys);
        RefreshBLFMain();
    };
}

// Customers

void CESDialPermit::Search() {
    SliderSetPageCount(GetDlgItem(Pages), customersOnPage);
    AskForPage();
}

void CESDialPermit::AskForPage() {
    TrRequest request(2013, tr2013::length, m_hWnd);
    request.Text(tr2013::companyId, m_user.companyId.Text());
    request.Text(tr2013::group, Control<CDropselMng>(Group).GetCurHideData().Trim());
    request.Text(tr2013::searched, SearchedText(TypedText(Searched)));
    request.Number(tr2013::pageSize, customersOnPage).Number(tr2013::page, SliderGetCurrentPage(GetDlgItem(Pages)));
    m_search.Ask(request);
}

void CESDialPermit::OnCustomers(const TrReply& reply) {
    if (!m_search.Accepts(reply)) return;
    CGridworkMng& list = Control<CGridworkMng>(Customers);
    GridworkDeleteAllItem(list);
    m_found.clear();
    for (const TrRow& row : reply.Rows(tr2013::reply::customers)) {
        _ESDialList customer;
        customer.name = row.Text(customerrow::name);
        customer.number = row.Text(customerrow::number);
        customer.customerKey = row.Text(customerrow::key);
        AddListedItem(list, static_cast<int>(m_found.size()),
                      {row.Text(customerrow::group), ShownName(customer.name.Text()), ShownNumber(customer.number.Text())});
        m_found.push_back(customer);
    }
    list.Redraw();
    SliderSetTotalCount(GetDlgItem(Pages), reply.Number(tr2013::reply::total));
}

// Numbers typed in

void CESDialPermit::AddRows() {
    CGridworkMng& list = Control<CGridworkMng>(Typed);
    const int rows = static_cast<int>(EditGetNumber(GetDlgItem(NewRows)));
    if (rows <= 0) return;
    for (int i = 0; i < rows; ++i) {
        AddListedItem(list, 0, {});
        GridworkSetBodyCheckBox(list, GridworkGetRowCount(list) - 1, 0, 1, 0);
    }
    GridworkRedrawItems(list);
    GridworkSetBodyEditFocus(list, GridworkGetRowCount(list) - 1, 1);
}

_ESDialList CESDialPermit::TypedKey(int row) const {
    const CGridworkMng& list = Control<CGridworkMng>(Typed);
    _ESDialList key;
    key.name = list.GetItemData(row, 1, true).Trim();
    key.number = PlainNumber(list.GetItemData(row, 2));
    return key;
}

// From the last ticked row to the first, so that the rows above a deleted one keep their numbers.
void CESDialPermit::TakeTicked() {
    CGridworkMng &customers = Control<CGridworkMng>(Customers), &typed = Control<CGridworkMng>(Typed);
    const std::vector<int> customerRows = TickedRows(customers), typedRows = TickedRows(typed);
    if (!HasRoomFor(static_cast<int>(customerRows.size() + typedRows.size()))) return;
    std::vector<int> added;
    const auto take = [&](CGridworkMng& list, int row, const _ESDialList& key) {
        if (!IsWhole(key)) return;
        added.push_back(static_cast<int>(m_keys.size()));
        m_keys.push_back(key);
        GridworkDeleteItem(list, row, 1, 0);
    };
    for (auto row = customerRows.rbegin(); row != customerRows.rend(); ++row)
        take(customers, *row, m_found[ListedItem(customers, *row)]);
    for (auto row = typedRows.rbegin(); row != typedRows.rend(); ++row) take(typed, *row, TypedKey(*row));
    if (added.empty()) return Tell("선택된 항목이 없습니다.");
    for (CGridworkMng* list : {&customers, &typed}) GridworkRedrawItems(*list);
    AddItems(added);
}
