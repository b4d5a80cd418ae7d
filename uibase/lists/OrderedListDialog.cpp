#include "uibase/lists/OrderedListDialog.h"

#include "uibase/dialog/finished.h"

const MessageTable& OrderedListDialog::Table() {
    using C = OrderedListDialog;
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_GRID_CELLCLICK, Ordered, &C::OnCell)
                                          .On(WM_GRID_HEADCLICK, Ordered, &C::OnHead)
                                          .On(WM_GRID_EDITEND, Ordered, &C::OnNumberTyped)
                                          .On(WM_BUTTON_CLICK, RemoveButton, &C::RemoveTicked)
                                          .On(WM_BUTTON_CLICK, AddPlaceButton, &C::AddPlace)
                                          .On(WM_BUTTON_CLICK, RenumberButton, &C::Renumber)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, EndButton, &C::CloseDialog);
    return table;
}

OrderedListDialog::OrderedListDialog(const DialogForm& form, CWnd* parent, int most) : CESBaseDlgEx(form, parent), m_most(most) {
    m_caption.height = 40;
    m_caption.border = 2;
    m_caption.points = 11;
    m_caption.separator = true;
}

BOOL OrderedListDialog::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CenterWindow(GetParent());
    m_list.ShowIn(Control<CGridworkMng>(Ordered), m_most, [this](int item) { return TextsOf(item); });
    for (const ListItem button : {SaveButton, AddPlaceButton, RenumberButton}) EnableControl(button, false);
    ShowCount();
    return TRUE;
}

void OrderedListDialog::ShowSaved(const std::vector<OrderedList::Place>& places) {
    m_list.Load(places);
    m_saved = m_list.Places();
    m_isLoaded = true;
    for (const ListItem button : {SaveButton, AddPlaceButton, RenumberButton}) EnableControl(button, true);
    ShowCount();
}

void OrderedListDialog::ShowCount() {
    PutText(Counter, CString::Formatted("회선 : %d/%d", m_list.Count(), m_most));
}

bool OrderedListDialog::HasRoomFor(int more) {
    if (!m_isLoaded) return false;
    if (m_list.Count() + more <= m_most) return true;
    Tell(CString::Formatted("조회 가능 인원이 최대 %d명을 넘을 수 없습니다.", m_most));
    return false;
}

void OrderedListDialog::AddItems(const std::vector<int>& items) {
    m_list.Add(items);
    ShowCount();
}

void OrderedListDialog::OnCell(GridCell cell) {
    const std::vector<int> removed = m_list.OnCell(cell);
    if (!removed.empty()) OnRemoved(removed);
    ShowCount();
}

void OrderedListDialog::OnHead(GridCell head) {
    m_list.OnHead(head);
}

void OrderedListDialog::OnNumberTyped(GridCell cell) {
    m_list.OnNumberTyped(cell);
}

void OrderedListDialog::RemoveTicked() {
    const std::vector<int> removed = m_list.RemoveTicked();
    if (removed.empty()) return Tell("선택된 항목이 없습니다.");
    OnRemoved(removed);
    ShowCount();
}

void OrderedListDialog::AddPlace() {
    if (!HasRoomFor(1)) return;
    m_list.AddEmpty();
    ShowCount();
}

void OrderedListDialog::Renumber() {
    m_list.Renumber();
}

void OrderedListDialog::Save() {
    if (!m_isLoaded) return;
    const auto hear = [this, sent = m_list.Places()](SaveEnd end, const SavedRequests&) {
        if (end != SaveEnd::Done) return;
        m_saved = sent;
        Tell("저장이 완료되었습니다.\r\n회선을 추가/삭제한 경우 Pelta 재실행 바랍니다.");
        if (m_saved == m_list.Places()) CloseDialog();
    };
    m_saving.Send({SaveRequest(false), SaveRequest(true)}, hear, WhenSaved());
}

bool OrderedListDialog::HasUnsaved() const {
    return m_isLoaded && m_saved != m_list.Places();
}
