#include "settings/lists/CESUserItem.h"

#include "common/pixels.h"
#include "store/options/lists.h"
#include "transactions/customers.h"
#include "transactions/merging.h"
#include "uibase/dialog/finished.h"
#include "uibase/requests/UserOptions.h"

using namespace tr3014;

namespace {

enum Column { Label, Name, Used };

CString UsualName(const TrRow& row) {
    return CString::Formatted("고객지정%d", row.Number(field::number));
}

const DialogForm& Form() {
    using C = CESUserItem;
    static const DialogForm form = [] {
        const auto label = [](const TrRow& row) {
            return GridValue(CString::Formatted("사용자 지정%d", row.Number(field::number)));
        };
        const auto name = [](const TrRow& row) {
            const CString own = row.Text(field::name);
            return GridValue(own.IsEmpty() ? UsualName(row) : own);
        };
        const auto isUsed = [](const TrRow& row) { return GridValue::Check(row.Text(field::isUsed) == "1"); };
        GridForm fields{
            .columns =
                {{.head = "구   분", .rate = 43, .value = label},
                 {.head = "지정항목 사용명칭", .rate = 43, .kind = ColumnKind::Edit, .value = name, .longest = field::name.width},
                 {.head = "사용", .rate = 14, .kind = ColumnKind::Check, .value = isUsed}},
            .rows = tr2012::ownValues,
            .frame = AllLines,
            .points = 10};
        return DialogForm("사용자 지정항목 설정", 320, 211,
                          {{C::Fields, 10, 8, 300, 168, Becomes<CGridworkMng>(fields)},
                           {C::SaveButton, 268, 186, 42, 15, Becomes<CESFlatButton>("저장")}});
    }();
    return form;
}

}  // namespace

const MessageTable& CESUserItem::Messages() const {
    using C = CESUserItem;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_GRID_EDITBEGIN, Fields, &C::OnEditBegin)
                                          .On(WM_GRID_EDITEND, Fields, &C::OnTyped)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save);
    return table;
}

CESUserItem::CESUserItem() : CESBaseDlgEx(Form()) {}

BOOL CESUserItem::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    constexpr COLORREF white = RGB(255, 255, 255);
    GridworkSetBodyBackColor(List(), 1, white, white);
    EnableControl(SaveButton, false);
    m_saving.Look(
        Request("0"), [this](const TrReply& now) { Take(now); }, HoldReason::Loads);
    return TRUE;
}

TrRequest CESUserItem::Request(const char* mode) const {
    TrRequest request(3014, length, m_hWnd);
    request.Text(companyId, m_user.companyId.Text()).Text(userId, m_user.userId.Text()).Text(tr3014::mode, mode);
    return request;
}

// Takes what the server has now, except where the user has changed something.
void CESUserItem::Take(const TrReply& now) {
    std::vector<KeptRow> loaded(tr2012::ownValues, KeptRow(savedFields.rowLength));
    for (std::size_t i = 0; i < loaded.size(); ++i)
        loaded[i].Set(field::number, CString::Formatted("%06d", static_cast<int>(i + 1)));
    for (const TrRow& row : now.Rows(reply::fields))
        if (const int number = row.Number(field::number); number >= 1 && number <= tr2012::ownValues)
            loaded[number - 1] = KeptRow(savedFields.rowLength, row);
    for (KeptRow& each : loaded)
        if (each.Text(field::isUsed) != "1") each.Set(field::isUsed, "0");
    const std::vector<KeptRow> typed = Typed();
    m_fields = loaded;
    for (std::size_t i = 0; i < typed.size(); ++i)
        m_fields[i] = Merged(typed[i], m_saved[i], loaded[i], {field::name, field::isUsed});
    m_saved = std::move(loaded);
    KeepForAllLines(SetUserItemList, ReadCustomerFields(now.Rows(reply::fields)));
    Show();
}

void CESUserItem::Show() {
    const int focused = GridworkGetBodyFocusRow(List());
    GridworkDeleteAllItem(List());
    for (const KeptRow& kept : m_fields) List().AddRow(kept.Row());
    GridworkSetBodyFocusRow(List(), focused);
    GridworkRedrawItems(List());
    EnableControl(SaveButton, true);
}

// A field without a name of its own shows the usual one, which is no text to be changed.
void CESUserItem::OnEditBegin(GridCell cell) {
    if (cell.column == Name && m_fields[cell.row].Text(field::name).IsEmpty()) GridworkSetGridEditText(List(), cell.row, Name, "");
}

void CESUserItem::OnTyped(GridCell cell) {
    if (cell.column != Name) return;
    KeptRow& kept = m_fields[cell.row];
    const CString typed = List().GetItemData(cell.row, Name, true).Trim();
    kept.Set(field::name, typed == UsualName(kept.Row()) ? CString() : typed);
    GridworkSetBodyAutoText(List(), cell.row, Name, typed.IsEmpty() ? UsualName(kept.Row()) : typed, -1, 0);
}

std::vector<KeptRow> CESUserItem::Typed() const {
    std::vector<KeptRow> typed = m_fields;
    for (std::size_t i = 0; i < typed.size(); ++i)
        typed[i].Set(field::isUsed, GridworkGetBodyIsChecked(List(), static_cast<int>(i), Used) ? "1" : "0");
    return typed;
}

// A field that was new has its key only when it is read again.
void CESUserItem::Save() {
    if (m_saved.empty()) return;
    m_saving.Look(Request("0"), [this](const TrReply& now) {
        Take(now);
        TrRequest request = Request("1");
        for (const KeptRow& kept : m_fields) request.AddRow(savedFields).Bytes(field::all, kept.Row().Bytes(field::all));
        m_saving.Send({request}, [this](SaveEnd end, const SavedRequests&) {
            if (end != SaveEnd::Done || m_saving.IsBusy()) return;  // late, and the next save looks already
            m_saving.Look(Request("0"), [this](const TrReply& saved) {
                Take(saved);
                Mention("저장 완료");
            });
        });
    });
}

bool CESUserItem::HasUnsaved() const {
    return Typed() != m_saved;
}
