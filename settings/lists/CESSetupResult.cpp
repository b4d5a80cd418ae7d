#include "settings/lists/CESSetupResult.h"

#include "settings/lists/CESStatsResultName.h"
#include "settings/lists/listpage.h"
#include "store/options/lists.h"
#include "transactions/counselling.h"
#include "uibase/messagebox/messages.h"
#include "uibase/requests/UserOptions.h"

#include <algorithm>

using namespace tr6918;

namespace {

constexpr int name = 3, add = 4;
constexpr const char* usualName = "상담유형";
constexpr COLORREF blue = RGB(12, 19, 197);

const DialogForm& Form() {
    using C = CESSetupResult;
    static const DialogForm form = ListPage(C::Types,
                                            {.columns = {{.rate = 5, .kind = ColumnKind::Check, .ticksAll = true},
                                                         {.head = "SeqID"},
                                                         {.head = "상담관리코드", .rate = 20, .field = type::code},
                                                         {.head = "상담관리명",
                                                          .rate = 66,
                                                          .align = ColumnAlign::Left,
                                                          .kind = ColumnKind::Edit,
                                                          .field = type::name,
                                                          .longest = 100},
                                                         {.head = "+", .rate = 9}},
                                             .rows = 13,
                                             .emptyText = "[+]를 누르면 상담유형을 추가할 수 있습니다."},
                                            true,
                                            {{4107, 4, 4, 66, 15, TextLabel("상담유형명 변경")},
                                             {C::NameButton, 74, 4, 42, 15, Becomes<CESFlatButton>("설정")},
                                             {4108, 132, 4, 64, 15, TextLabel("현재 상담유형명:")},
                                             {C::CurrentName, 198, 4, 200, 15, TextLabel().With(LabelSetLabelTextColor, blue, 0)}});
    return form;
}

bool IsUsed(const KeptRow& kept) {
    return kept.Text(type::isUsed) == "1";
}

void Keep(const std::vector<const KeptRow*>& saved, bool, const CString&) {
    std::vector<_ESResultMng> kept;
    for (const KeptRow* each : saved)
        if (IsUsed(*each)) kept.push_back(ReadCounsellingType(each->Row()));
    KeepForAllLines(SetResultMngList, kept);
}

}  // namespace

const MessageTable& CESSetupResult::Messages() const {
    using C = CESSetupResult;
    static const MessageTable table =
        MessageTable::After(Table()).On(WM_SERVER_REPLY, 6921, &C::OnName).On(WM_BUTTON_CLICK, NameButton, &C::ChangeName);
    return table;
}

CESSetupResult::CESSetupResult()
    : EditedListDialog(Form(), {.item = Types,
                                .rows = types,
                                .next = next,
                                .key = type::sequence,
                                .texts = {{name, type::name}},
                                .keep = Keep,
                                .addColumn = add,
                                .saved = "저장되었습니다.",
                                .deleted = "삭제되었습니다."}) {}

BOOL CESSetupResult::OnInitDialog() {
    EditedListDialog::OnInitDialog();
    ShowName("");
    EnableControl(NameButton, false);
    m_naming.Ask(CounsellingNameRequest(m_user, m_hWnd));
    return TRUE;
}

TrRequest CESSetupResult::ListRequest() const {
    return CounsellingTypesRequest(m_user.companyId.Text(), m_hWnd);
}

std::deque<TrRequest> CESSetupResult::Requests(const char* mode, const Records& types) const {
    TrRequest request(6918, tr6918::length, m_hWnd);
    request.Text(companyId, m_user.companyId.Text()).Text(tr6918::mode, mode);
    return InBlocks(request, savedTypes, types, [](TrWriter row, const KeptRow& kept) {
        row.Text(type::sequence, kept.Text(type::sequence)).Text(type::group, "7");
        row.Text(type::code, kept.Text(type::code)).Text(type::name, kept.Text(type::name));
    });
}

std::deque<TrRequest> CESSetupResult::SaveRequests(const Records& types) const {
    Records named = types;
    std::erase_if(named, [](const KeptRow* kept) { return kept->Text(type::name).IsEmpty(); });
    return Requests("2", named);
}

std::deque<TrRequest> CESSetupResult::DeleteRequests(const Records& types) const {
    return Requests("3", types);
}

void CESSetupResult::BeginNew(KeptRow& added) const {
    int highest = m_highestCode;
    for (const KeptRow* other : AllRecords()) highest = std::max(highest, other->Number(type::code));
    added.Set(type::code, CString::Formatted("%d", highest + 1));
}

const char* CESSetupResult::WhyNotTyped(int, const CString& text) const {
    return text.GetLength() > type::name.width ? "최대 문자길이를 초과하였습니다." : nullptr;
}

const char* CESSetupResult::WhyNotSaved(const Records& types) const {
    const auto isNameless = [](const KeptRow* kept) { return kept->Text(type::name).IsEmpty(); };
    return std::ranges::all_of(types, isNameless) ? "상담관리명을 입력해 주세요." : nullptr;
}

bool CESSetupResult::MayDelete(Records&) {
    return Confirms(*this, "선택 코드를 삭제하시겠습니까?");
}

bool CESSetupResult::IsListed(const KeptRow& kept) const {
    return IsUsed(kept);
}

void CESSetupResult::OnLoaded(const Records& saved) {
    for (const KeptRow* each : saved) m_highestCode = std::max(m_highestCode, each->Number(type::code));
}

// What it is called

void CESSetupResult::OnName(const TrReply& reply) {
    if (!m_naming.IsAnswer(reply)) return;
    const bool hasName = !reply.Failed() && reply.Number(tr6921::reply::count) > 0;
    m_nameId = hasName ? reply.Text(tr6921::reply::id) : CString();
    ShowName(hasName ? reply.Text(tr6921::reply::name) : CString());
    EnableControl(NameButton, !reply.Failed());
}

void CESSetupResult::ShowName(const CString& name) {
    PutText(CurrentName, name.IsEmpty() ? CString(usualName) : name);
}

void CESSetupResult::ChangeName() {
    CESStatsResultName editor(this, m_nameId);
    const bool isSaved = editor.DoModal() == IDOK;
    m_naming.Ask(CounsellingNameRequest(m_user, m_hWnd));  // a first name has its key now
    if (isSaved) Tell("저장되었습니다.");
}
