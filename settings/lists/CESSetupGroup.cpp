#include "settings/lists/CESSetupGroup.h"

#include "settings/lists/listpage.h"
#include "store/options/lists.h"
#include "store/process.h"
#include "transactions/customers.h"
#include "uibase/dialog/mainwindow.h"
#include "uibase/messagebox/messages.h"
#include "uibase/requests/UserOptions.h"

#include <algorithm>

using namespace tr2001;

namespace {

constexpr int tick = 0, name = 2, add = 4;

const DialogForm& Form() {
    static const DialogForm form =
        ListPage(CESSetupGroup::Groups,
                 {.columns = {{.rate = 5, .kind = ColumnKind::Check},
                              {.head = "그룹코드", .rate = 23, .field = group::code},
                              {.head = "그룹명",
                               .rate = 43,
                               .align = ColumnAlign::Left,
                               .kind = ColumnKind::Edit,
                               .field = group::name,
                               .longest = group::name.width},
                              {.head = "고객수", .rate = 23, .field = group::customers, .type = FieldNumber},
                              {.head = "+", .rate = 6}},
                  .rows = 13,
                  .emptyText = "[+]를 누르면 그룹을 추가할 수 있습니다."},
                 true);
    return form;
}

void Keep(const std::vector<const KeptRow*>& saved, bool hasChanged, const CString&) {
    if (!hasChanged) return;
    std::vector<_ESGroupMng> groups;
    for (const KeptRow* group : saved) groups.push_back(ReadCustomerGroup(group->Row()));
    KeepForAllLines(SetGroupMngList, groups);
    constexpr WPARAM otherGroups = 2;
    if (CWnd* main = GetMainFrame()) main->SendMessage(WM_SUBSCREEN_REFRESH, otherGroups);
}

}  // namespace

CESSetupGroup::CESSetupGroup()
    : EditedListDialog(Form(), {.item = Groups,
                                .rows = groups,
                                .next = next,
                                .key = group::code,
                                .texts = {{name, group::name}},
                                .keep = Keep,
                                .addColumn = add,
                                .keepsNew = false,
                                .deleted = ""}) {}

TrRequest CESSetupGroup::ListRequest() const {
    return CustomerGroupsRequest(m_user, m_hWnd);
}

std::deque<TrRequest> CESSetupGroup::SaveRequests(const Records& groups) const {
    TrRequest request(2002, tr2002::length, m_hWnd);
    request.Text(trheader::more, "0").Text(tr2002::companyId, m_user.companyId.Text()).Text(tr2002::userId, m_user.userId.Text());
    return InBlocks(request, tr2002::groups, groups, [](TrWriter row, const KeptRow& group) {
        row.Text(tr2002::group::code, group.Text(group::code)).Text(tr2002::group::name, group.Text(group::name));
    });
}

std::deque<TrRequest> CESSetupGroup::DeleteRequests(const Records& groups) const {
    TrRequest request(2003, tr2002::length, m_hWnd);
    request.Text(trheader::more, "0").Text(tr2002::companyId, m_user.companyId.Text()).Text(tr2002::userId, m_user.userId.Text());
    return InBlocks(request, tr2003::groups, groups,
                    [](TrWriter row, const KeptRow& group) { row.Text(tr2002::group::code, group.Text(group::code)); });
}

void CESSetupGroup::BeginNew(KeptRow& group) const {
    int last = 0;
    for (const KeptRow* other : AllRecords()) last = std::max(last, other->Number(group::code));
    group.Set(group::code, CString::Formatted("%d", last + 1));
}

const char* CESSetupGroup::WhyNotSaved(const Records& groups) const {
    const auto isNameless = [](const KeptRow* group) { return group->Text(group::name).IsEmpty(); };
    return std::ranges::any_of(groups, isNameless) ? "그룹명을 입력해 주세요." : nullptr;
}

// Groups with customers stay.
bool CESSetupGroup::MayDelete(Records& groups) {
    if (!Confirms(*this, "선택 그룹을 삭제하시겠습니까?")) return false;
    const int staying =
        static_cast<int>(std::erase_if(groups, [](const KeptRow* group) { return group->Number(group::customers) > 0; }));
    if (staying == 0) return true;
    if (groups.empty()) {
        Tell(CString::Formatted("%d건은 고객수가 존재하여 삭제 할수 없습니다.", staying));
        return false;
    }
    return Confirms(
        *this, CString::Formatted("고객이 있는 %d건의 그룹은 삭제가 불가능합니다\r\n나머지 %d개 그룹을 삭제하시겠습니까?", staying,
                                  static_cast<int>(groups.size())));
}

void CESSetupGroup::OnShown(int row, const KeptRow& group) {
    GridworkSetBodyCellEnable(List(), row, tick, group.Number(group::code) > 0);
}
