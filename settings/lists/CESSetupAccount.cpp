#include "settings/lists/CESSetupAccount.h"

#include "settings/lines/CESRotatePopup.h"
#include "settings/lists/listpage.h"
#include "store/options/lists.h"
#include "transactions/lines.h"
#include "uibase/lists/codes.h"
#include "uibase/requests/UserOptions.h"

#include <algorithm>

using namespace tr2004;

namespace {

enum Column { Tick, Name, UserId, Extension, Line, Product, HandBack };

GridValue ProductName(const TrRow& row) {
    const CString code = row.Text(user::product), name = NameOf(lineProducts, code);
    return code == "4" ? "Tapewise" : name.IsEmpty() ? code : name;
}

const DialogForm& Form() {
    static const DialogForm form = ListPage(
        CESSetupAccount::Lines,
        {.columns =
             {{.head = "이름", .rate = 6, .kind = ColumnKind::Check},
              {.rate = 17, .align = ColumnAlign::Left, .kind = ColumnKind::Edit, .field = user::name, .longest = user::name.width},
              {.head = "아이디", .rate = 20, .align = ColumnAlign::Left, .field = user::userId},
              {.head = "내선", .rate = 9, .align = ColumnAlign::Left, .field = user::extension},
              {.head = "회선번호", .rate = 14, .field = user::line, .type = FieldPhoneNumber},
              {.head = "상품구분", .rate = 18, .value = ProductName},
              {.head = "돌려주기",
               .rate = 16,
               .kind = ColumnKind::FlatButton,
               .value = [](const TrRow&) { return GridValue("설정"); }}},
         .rows = 12},
        false);
    return form;
}

void Keep(const std::vector<const KeptRow*>& saved, bool hasChanged, const CString&) {
    if (!hasChanged) return;
    std::vector<_ESAccntMng> accounts;
    for (const KeptRow* line : saved) accounts.push_back(ReadCompanyUser(line->Row()));
    KeepForAllLines(SetAccountMngList, accounts);
}

}  // namespace

const MessageTable& CESSetupAccount::Messages() const {
    static const MessageTable table = MessageTable::After(Table()).On(WM_GRID_CELLCLICK, &CESSetupAccount::OnCell);
    return table;
}

CESSetupAccount::CESSetupAccount()
    : EditedListDialog(
          Form(), {.item = Lines, .rows = users, .next = next, .key = user::userKey, .texts = {{Name, user::name}}, .keep = Keep}) {
}

BOOL CESSetupAccount::OnInitDialog() {
    EditedListDialog::OnInitDialog();
    GridworkSetHeadCellMerge(List(), 0, 0, Tick, Name);
    return TRUE;
}

TrRequest CESSetupAccount::ListRequest() const {
    return CompanyUsersRequest(m_user, m_hWnd);
}

std::deque<TrRequest> CESSetupAccount::SaveRequests(const Records& lines) const {
    TrRequest request(2005, tr2005::length, m_hWnd);
    request.Text(trheader::more, "0").Text(tr2005::companyId, m_user.companyId.Text()).Text(tr2005::userId, m_user.userId.Text());
    return InBlocks(request, tr2005::lines, lines,
                    [](TrWriter row, const KeptRow& line) { row.Bytes(tr2005::line, line.Row().Bytes(tr2005::line)); });
}

const char* CESSetupAccount::WhyNotSaved(const Records& lines) const {
    const auto lacks = [](const KeptRow* line) {
        return line->Text(user::name).IsEmpty() || line->Text(user::userId).IsEmpty() || line->Text(user::extension).IsEmpty();
    };
    return std::ranges::any_of(lines, lacks) ? "선택하신 회선정보에 필수항목[이름/아이디/내선]이 입력되지 않았습니다." : nullptr;
}

void CESSetupAccount::OnCell(GridCell cell) {
    const KeptRow* line = RecordAt(cell.row);
    if (line && cell.column == HandBack) CESRotatePopup(this, line->Text(user::userKey), line->Text(user::userId)).DoModal();
}
