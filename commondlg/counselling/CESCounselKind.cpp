#include "commondlg/counselling/CESCounselKind.h"

#include "store/process.h"
#include "transactions/counselling.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/unsaved.h"

namespace {

constexpr int left = 78, column = 180, width = 174;  // of the lists

constexpr const char* hasBelow[] = {"중분류에 데이터가 존재합니다.\n중분류 데이터를 먼저 삭제해 주세요!",
                                    "소분류에 데이터가 존재합니다.\n소분류 데이터를 먼저 삭제해 주세요!"};
const char* const families[] = {"상담구분", "상담유형", "상담분류"};

FinishedControl Title() {
    return TextLabel().With(LabelSetFontBold, 1);
}

const DialogForm& Form() {
    using C = CESCounselKind;
    static const DialogForm form = [] {
        const GridForm kinds{.columns = {{.head = "구분자", .rate = 100}}, .rows = 12, .bodyLines = BottomLine, .frame = AllLines};
        std::vector<FormControl> controls = {{C::Families, 10, 26, 60, 182, Becomes<CGridworkMng>(kinds)}};
        const int titles[] = {C::FirstTitle, C::SecondTitle, C::ThirdTitle};
        for (int level = 0; level < 3; ++level) {
            const int x = left + level * column;
            controls.push_back({titles[level], x, 9, 90, 15, Title()});
            controls.push_back({C::AddButton + level, x + width - 76, 9, 37, 15, Becomes<CESFlatButton>("추가")});
            controls.push_back({C::DeleteButton + level, x + width - 37, 9, 37, 15, Becomes<CESFlatButton>("삭제")});
            controls.push_back({C::FirstCodes + level, x, 26, width, 182, Becomes<CGridworkMng>(CodeList::Form())});
        }
        const int right = left + 2 * column + width;
        controls.push_back({C::SaveButton, right - 87, 214, 42, 15, Becomes<CESFlatButton>("저장")});
        controls.push_back({C::CloseButton, right - 42, 214, 42, 15, Becomes<CESFlatButton>("종료")});
        return DialogForm("상담관리 구분자", right + 10, 239, controls);
    }();
    return form;
}

}  // namespace

const MessageTable& CESCounselKind::Messages() const {
    using C = CESCounselKind;
    static const MessageTable table = [] {
        MessageTable rows = MessageTable::After(Table());
        rows.On(WM_GRID_CELLCLICK, &C::OnCodeClicked)
            .On(WM_GRID_CELLCLICK, Families, &C::OnFamilyChosen)
            .On(WM_GRID_EDITEND, &C::OnNameTyped)
            .On(WM_BUTTON_CLICK, &C::OnCodeButton)
            .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
            .On(WM_BUTTON_CLICK, CloseButton, &C::CloseDialog);
        return rows;
    }();
    return table;
}

CESCounselKind::CESCounselKind(CWnd* parent) : CESBaseDlgEx(Form(), parent) {}

BOOL CESCounselKind::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    for (int level = 0; level < levels; ++level) m_lists.emplace_back(*this, Control<CGridworkMng>(FirstCodes + level));
    const CGridworkMng& list = Control<CGridworkMng>(Families);
    for (const char* family : families) GridworkAddBodyText(list, family, -1, 0);
    GridworkRedrawItems(list);
    GridworkSetBodyFocusRow(list, m_family);
    CenterWindow(GetMainFrame());  // while it is as wide as it can become
    ShowFamily();
    Load(0);
    return TRUE;
}

void CESCounselKind::OnFamilyChosen(GridCell cell) {
    if (cell.row < 0 || cell.row == m_family) return;
    if (!MayLoseChanges(0)) {
        GridworkSetBodyFocusRow(Control<CGridworkMng>(Families), m_family);
        return;
    }
    m_family = static_cast<Family>(cell.row);
    ShowFamily();
    Load(0);
}

// Plain families need the first list only; the window is as wide as its lists.
void CESCounselKind::ShowFamily() {
    const bool hasLevels = m_family == Classification;
    const char* titles[] = {hasLevels ? "대분류" : families[m_family], "중분류", "소분류"};
    const int labels[] = {FirstTitle, SecondTitle, ThirdTitle};
    for (int level = 0; level < levels; ++level) {
        PutText(labels[level], titles[level]);
        for (const int id : {labels[level], FirstCodes + level, AddButton + level, DeleteButton + level})
            GetDlgItem(id)->ShowWindow(level == 0 || hasLevels ? SW_SHOW : SW_HIDE);
    }
    const int right = left + (hasLevels ? 2 * column : 0) + width;
    const CRect places = MapDialogRect({right - 87, 214, right - 42, 0}), client = GetClientRect(), frame = GetWindowRect();
    const int wide = MapDialogRect({0, 0, right + 10, 0}).right + frame.Width() - client.Width();
    SetWindowPos(nullptr, 0, 0, wide, frame.Height(), SWP_NOMOVE | SWP_NOZORDER | SWP_NOACTIVATE);
    GetDlgItem(SaveButton)->SetWindowPos(nullptr, places.left, places.top, 0, 0, SWP_NOSIZE | SWP_NOZORDER);
    GetDlgItem(CloseButton)->SetWindowPos(nullptr, places.right, places.top, 0, 0, SWP_NOSIZE | SWP_NOZORDER);
}

void CESCounselKind::OnCodeClicked(WPARAM grid, LPARAM lParam) {
    const int level = static_cast<int>(grid) - FirstCodes;
    const GridCell cell = CellOf(lParam);
    CodeList& list = m_lists[level];
    const bool hasBelow = m_family == Classification && level + 1 < levels;
    if (hasBelow && cell.row != list.Chosen()) {
        if (!MayLoseChanges(level + 1)) return list.Choose(list.Chosen());
        list.Choose(cell.row);
        Load(level + 1);
    }
    list.Choose(cell.row);
    list.Press(cell);
}

void CESCounselKind::OnNameTyped(WPARAM grid, LPARAM cell) {
    m_lists[grid - FirstCodes].TakeName(CellOf(cell).row);
}

void CESCounselKind::OnCodeButton(WPARAM button, LPARAM) {
    const int id = static_cast<int>(button);
    if (id >= AddButton && id < AddButton + levels) Add(id - AddButton);
    if (id >= DeleteButton && id < DeleteButton + levels) Delete(id - DeleteButton);
}

void CESCounselKind::Add(int level) {
    const char* const noneAbove[] = {"", "대분류에 등록된 코드가 없습니다.", "중분류에 등록된 코드가 없습니다."};
    if (level > 0 && m_lists[static_cast<std::size_t>(level) - 1].IsEmpty()) return Refuse(noneAbove[level]);
    if (level + 1 < levels && !MayLoseChanges(level + 1)) return;
    ClearFrom(level + 1);
    m_lists[level].Add();
}

void CESCounselKind::Delete(int level) {
    if (m_family != Classification || level + 1 == levels) return m_lists[level].DeleteTicked();
    if (m_lists[level].IsChosenTicked() && !m_lists[static_cast<std::size_t>(level) + 1].IsEmpty()) return Refuse(hasBelow[level]);
    DeleteUnlessAbove(level, m_lists[level].TickedIds());
}

// What stands below codes that aren't chosen only the server knows.
void CESCounselKind::DeleteUnlessAbove(int level, std::vector<CString> toCheck) {
    if (toCheck.empty()) {
        m_lists[level].DeleteTicked();
        if (!HasChanges(level + 1)) Load(level + 1);  // another one may be chosen now
        return;
    }
    const TrRequest request = CodesRequest(level + 1, toCheck.back().TrimLeft('0'), false);
    toCheck.pop_back();
    const auto goOn = [this, level, toCheck](const TrReply& below) {
        CodesIn(below).empty() ? DeleteUnlessAbove(level, toCheck) : Refuse(hasBelow[level]);
    };
    m_saving.Look(request, goOn, HoldReason::Loads);
}

bool CESCounselKind::HasChanges(int fromLevel) const {
    return std::any_of(m_lists.begin() + fromLevel, m_lists.end(), [](const CodeList& list) { return list.IsChanged(); });
}

bool CESCounselKind::MayLoseChanges(int fromLevel) {
    return !HasChanges(fromLevel) || ConfirmsLoss(*this, "저장하지 않은 코드가 있습니다.\r\n저장하지 않고 계속하시겠습니까?");
}

bool CESCounselKind::HasUnsaved() const {
    return HasChanges(0);
}

void CESCounselKind::Refuse(const char* why) {
    Tell(why);
}
