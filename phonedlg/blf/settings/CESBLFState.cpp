#include "phonedlg/blf/settings/CESBLFState.h"

#include "common/keys.h"
#include "store/process.h"
#include "transactions/busylamps.h"
#include "transactions/longlists.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"
#include "uibase/messagebox/unsaved.h"
#include "uibase/requests/AbsenceReasons.h"

#include <algorithm>
#include <cstdlib>

namespace {

enum Item { Reasons = 4043, SaveButton = 4029 };
enum Column { Name = 2, Icon = 3, Unused = 4 };

GridForm ListForm() {
    return {.columns = {{.rate = 8, .kind = ColumnKind::Check, .ticksAll = true},
                        {.head = "No", .rate = 10},
                        {.head = "상태정보 명", .rate = 44, .kind = ColumnKind::Edit, .longest = tr3040::record::name.width},
                        {.head = "아이콘", .rate = 18},
                        {.head = "미사용 여부", .rate = 20, .kind = ColumnKind::Check}},
            .rows = 11,
            .frame = AllLines,
            .headBack = RGB(229, 243, 247)};
}

const DialogForm& Form() {
    static const DialogForm form("미르담 자리비움 상태 설정", 300, 254,
                                 {
                                     {4046, 10, 8, 200, 15, TextLabel("[자리비움 상태정보]").With(LabelSetFontBold, 1)},
                                     {Reasons, 10, 26, 280, 198, Becomes<CGridworkMng>(ListForm())},
                                     {SaveButton, 240, 231, 50, 15, Becomes<CESFlatButton>("저 장")},
                                 });
    return form;
}

}  // namespace

const MessageTable& CESBLFState::Messages() const {
    using C = CESBLFState;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_GRID_CELLCLICK, Reasons, &C::OnCell)
                                          .On(WM_GRID_EDITEND, Reasons, &C::OnNameTyped)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save);
    return table;
}

CESBLFState::CESBLFState(CWnd* parent) : CESBaseDlgEx(Form(), parent) {}

BOOL CESBLFState::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CenterWindow(GetParent());
    Load(HoldReason::Loads);
    return TRUE;
}

CGridworkMng& CESBLFState::List() const {
    return Control<CGridworkMng>(Reasons);
}

TrRequest CESBLFState::Request(const char* mode) const {
    TrRequest request(3040, tr3040::length, nullptr);
    request.Text(tr3040::mode, mode).Text(tr3040::companyId, GetCompanyID()).Text(tr3040::subject, "2");
    request.Number(tr3040::records.count, 0);
    return request;
}

void CESBLFState::Load(HoldReason reason) {
    const auto take = [this](const std::vector<TrReply>& blocks) { Take(blocks); };
    m_saving.Look(Request("1"), tr3040::next, take, reason);
}

// By their keys, as two reasons may have the same code; a reason that isn't saved yet has no key.
bool CESBLFState::Reason::IsSame(const Reason& other) const {
    return key.IsEmpty() || other.key.IsEmpty() ? std::atoi(code) == std::atoi(other.code) : SameKey(key, other.key);
}

// Shows the reasons as the server has them now, but for what the user has changed.
void CESBLFState::Take(const std::vector<TrReply>& blocks) {
    std::vector<Reason> loaded;
    for (const TrReply& block : blocks)
        for (const TrRow& row : block.Rows(tr3040::records)) {
            using namespace tr3040::record;
            const bool unused = row.Text(isUnused) == "1";
            loaded.push_back(
                {row.Text(key), row.Text(code), row.Text(name), std::atoi(row.Text(icon)), unused, row.Text(name), unused});
        }
    if (loaded.empty())
        for (const AbsenceReason& usual : UsualAbsenceReasons())
            loaded.push_back({.code = CString::Formatted("%d", usual.number),
                              .name = usual.name,
                              .icon = usual.number,
                              .savedName = usual.name});
    for (Reason& now : loaded) {
        const auto shown = std::ranges::find_if(m_reasons, [&](const Reason& reason) { return reason.IsSame(now); });
        if (shown == m_reasons.end()) continue;
        if (shown->name != shown->savedName) now.name = shown->name;
        if (shown->isUnused != shown->wasUnused) now.isUnused = shown->isUnused;
        now.isChosen = shown->isChosen;
    }
    m_reasons = std::move(loaded);
    m_isLoaded = true;
    Show();
}

void CESBLFState::Show() {
    constexpr int beforeIcons = 33;  // the icons are the grid's pictures 34 to 42
    GridworkDeleteAllItem(List());
    for (int row = 0; row < static_cast<int>(m_reasons.size()); ++row) {
        const Reason& reason = At(row);
        AddListedItem(List(), row, {CString::Formatted("%d", row + 1), reason.name});
        if (reason.icon >= 1 && reason.icon <= 9)
            GridworkSetBodyBitmap(List(), row, Icon, static_cast<short>(beforeIcons + reason.icon));
        GridworkSetBodyCheckBox(List(), row, Unused, reason.isUnused, 0);
        GridworkSetBodyCheckBox(List(), row, 0, reason.IsChanged(), 0);
    }
    List().Redraw();
}

// Rows are ticked when they are changed, since only ticked rows are saved.
void CESBLFState::Tick(int row) {
    GridworkSetBodyCheckBox(List(), row, 0, 1, 0);
    GridworkRedrawItems(List());
}

void CESBLFState::OnCell(GridCell cell) {
    if (cell.column != Unused || ListedItem(List(), cell.row) < 0) return;
    At(cell.row).isUnused = GridworkGetBodyIsChecked(List(), cell.row, Unused) != 0;
    Tick(cell.row);
}

void CESBLFState::OnNameTyped(GridCell cell) {
    if (cell.column != Name || ListedItem(List(), cell.row) < 0) return;
    const CString typed = List().GetItemData(cell.row, Name, true).Trim();
    if (typed == At(cell.row).name) return;
    At(cell.row).name = typed;
    Tick(cell.row);
}

// A company that has saved no reasons yet saves all of the usual ones.
void CESBLFState::Save() {
    if (!m_isLoaded) return;
    const bool savesAll = std::ranges::all_of(m_reasons, [](const Reason& reason) { return reason.key.IsEmpty(); });
    for (int row = 0; row < static_cast<int>(m_reasons.size()); ++row) {
        At(row).isChosen = savesAll || GridworkGetBodyIsChecked(List(), row, 0) != 0;
        if (!At(row).isChosen) continue;
        if (At(row).name.IsEmpty() || At(row).icon == 0) {
            Tell("값을 입력해주세요.");
            return void(GridworkSetBodyEditFocus(List(), row, Name));
        }
    }
    if (std::ranges::none_of(m_reasons, &Reason::isChosen)) return Tell("선택된 항목이 없습니다.");
    m_saving.Look(Request("1"), tr3040::next, [this](const std::vector<TrReply>& blocks) {
        Take(blocks);
        Send();
    });
}

void CESBLFState::Send() {
    std::vector<Reason> sent;
    std::ranges::copy_if(m_reasons, std::back_inserter(sent), &Reason::isChosen);
    const auto fill = [&](TrWriter record, int index) {
        const Reason& reason = sent[index];
        using namespace tr3040::record;
        record.Text(key, reason.key).Text(label, "자리비움상태정보").Text(name, reason.name).Text(code, reason.code);
        record.Text(icon, CString::Formatted("%02d", reason.icon)).Text(isUnused, reason.isUnused ? "1" : "0");
    };
    const auto hear = [this](SaveEnd end, const SavedRequests&) {
        if (end == SaveEnd::Late) return;
        if (!m_saving.IsBusy()) Load(HoldReason::Saves);  // else the next save looks already
        if (end == SaveEnd::Done) Tell("저장되었습니다.");
    };
    m_saving.Send(InSeveralRequests(Request("2"), tr3040::records, tr3040::next.key, static_cast<int>(sent.size()), fill), hear);
}

bool CESBLFState::HasUnsaved() const {
    return std::ranges::any_of(m_reasons, &Reason::IsChanged);
}
