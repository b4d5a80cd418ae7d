#include "phonedlg/dialling/NumberSearchDialog.h"

#include "store/process.h"
#include "transactions/lines.h"
#include "uibase/dialog/shown.h"

namespace {

enum Item { ByNumber = 4002, ByName, Mobiles, Extensions, OtherNumbers, NumberKinds };

CString DigitsOf(const CString& text) {
    CString digits;
    for (int i = 0; i < text.GetLength(); ++i)
        if (text[i] >= '0' && text[i] <= '9') digits += text[i];
    return digits;
}

}  // namespace

PhoneForm NumberSearchDialog::Form(const char* title, std::vector<FormControl> buttons) {
    std::vector<FormControl> lines = {
        {ByNumber, 10, 12, 60, 15, Button(RadioButton, "번호검색").With(ButtonSetCurrentState, 1)},
        {ByName, 81, 12, 60, 15, Button(RadioButton, "이름검색")},
        {NumberKinds, 4, 28, 210, 24, GroupBox("")},
        {Mobiles, 10, 34, 60, 15, Button(CheckButton, "핸드폰").With(ButtonSetCurrentState, 1)},
        {Extensions, 81, 34, 60, 15, Button(CheckButton, "내선번호")},
        {OtherNumbers, 148, 34, 60, 15, Button(CheckButton, "일반번호")},
        NumberField(53, "검색어를 입력하세요"),
        FoundList(77, 94, 5, {.value = NameIn(tr2014::found::name)}, {.value = NumberIn(tr2014::found::number)}),
    };
    for (const FormControl& button : buttons) lines.push_back(button);
    return {title, std::move(lines)};
}

const MessageTable& NumberSearchDialog::Table() {
    static const MessageTable table = MessageTable::After(DialPadDialog::Table())
                                          .On(WM_BUTTON_CLICK, ByNumber, &NumberSearchDialog::ChooseKind)
                                          .On(WM_BUTTON_CLICK, ByName, &NumberSearchDialog::ChooseKind)
                                          .On(WM_EDIT_SEARCH, Number, &NumberSearchDialog::OnFindButton)
                                          .On(WM_EDIT_CHANGE, Number, &NumberSearchDialog::OnNumberChange)
                                          .On(WM_SERVER_REPLY, 2014, &NumberSearchDialog::OnNumbers);
    return table;
}

bool NumberSearchDialog::IsChecked(int id) const {
    return ButtonGetCurrentState(GetDlgItem(id)) != 0;
}

void NumberSearchDialog::ChooseKind(WPARAM kind, LPARAM) {
    ChooseRadioButton(*this, {ByNumber, ByName}, static_cast<int>(kind));
    SetNumber("");
}

void NumberSearchDialog::OnFindButton() {
    if (IsChecked(ByNumber)) SetNumber(DigitsOf(Typed()));
    Search();
}

bool NumberSearchDialog::CheckService() {
    if (!IsUseZlqAPI()) ShowMessageTapewise(m_service, m_hWnd, "", MB_OK);
    return IsUseZlqAPI();
}

void NumberSearchDialog::OnNumberChange() {
    if (!Typed().IsEmpty() && !CheckService()) SetNumber("");
}

// The beginning of a mobile number alone reaches nobody.
bool NumberSearchDialog::CanBeCalled(const CString& number) {
    return !number.IsEmpty() && !(HasMobilePrefix(number) && number.GetLength() <= 4);
}

void NumberSearchDialog::Search() {
    const CString searched = Typed();
    if (searched.IsEmpty()) return ShowMessageFreeBox("검색 조건을 입력하세요", MB_OK);
    ClearFound();
    TrRequest request(2014, tr2014::length, m_hWnd);
    request.Text(tr2014::companyId, m_user.companyId.Text()).Text(tr2014::kind, IsChecked(ByNumber) ? "1" : "2");
    request.Number(tr2014::mobiles, IsChecked(Mobiles)).Number(tr2014::extensions, IsChecked(Extensions));
    if (IsChecked(OtherNumbers)) request.Text(tr2014::otherNumbers, "1");
    request.Text(tr2014::searched, searched);
    m_question.Ask(request, m_userId);
}

void NumberSearchDialog::OnNumbers(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    AddFound(reply.Rows(tr2014::numbers), tr2014::found::number);
    if (reply.HasMore(tr2014::next)) m_question.AskForMore(tr2014::next, reply);
}
