#include "commondlg/calls/CESCallRecordAll.h"

#include "common/days.h"
#include "common/formatting.h"
#include "commondlg/calls/callhistoryform.h"
#include "store/options/windows.h"
#include "transactions/calls.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/opendialogs.h"
#include "uibase/dialog/shown.h"

using namespace callhistory;

const MessageTable& CESCallRecordAll::Messages() const {
    using C = CESCallRecordAll;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_COMBO_SELECT, SearchField, &C::OnSearchByChosen)
                                          .On(WM_EDIT_ENTER, SearchText, &C::Search)
                                          .On(WM_SERVER_REPLY, 6918, &C::OnTypes)
                                          .On(WM_CALL_RATED, &C::OnRated)
                                          .On(WM_GRID_CELLCLICK, ListGrid, CallButton, &C::CallBack)
                                          .On(WM_GRID_CELLCLICK, ListGrid, MessageButton, &C::WriteMessage)
                                          .On(WM_GRID_CELLCLICK, ListGrid, Recording, &C::Play)
                                          .On(WM_GRID_DBLCLK, ListGrid, Number, &C::CallBack)
                                          .On(WM_GRID_DBLCLK, ListGrid, CustomerName, &C::OpenCard)
                                          .On(WM_GRID_DBLCLK, ListGrid, Result, &C::Rate);
    return table;
}

CESCallRecordAll::CESCallRecordAll(SearchBy searchBy, const CString& text)
    : CESCallListDlg(Form(), Calls()), m_firstSearch(searchBy), m_firstText(text) {}

void CESCallRecordAll::Show(const CString& userId, SearchBy searchBy, const CString& text) {
    auto* window = GetOpenNewScreen(userId) ? nullptr : FirstOpen<CESCallRecordAll>();
    if (!window) {
        OpenDialog<CESCallRecordAll>(searchBy, text);
        return;
    }
    ShowAgain(*window);
    window->ApplySearch(searchBy, text);
}

BOOL CESCallRecordAll::OnInitDialog() {
    CESCallListDlg::OnInitDialog();
    m_types.Load();
    ApplySearch(m_firstSearch, m_firstText);
    return TRUE;
}

void CESCallRecordAll::ApplySearch(SearchBy searchBy, const CString& text) {
    ComboSetCurSel(Control<CDropselMng>(SearchField), static_cast<int>(searchBy));
    m_given = text;
    ShowSearch(searchBy, searchBy == SearchBy::Number ? ShownNumber(text) : text);
    Search();
}

// Of extensions only digits and commas can be typed.
void CESCallRecordAll::ShowSearch(SearchBy searchBy, const CString& text) {
    CWnd* field = GetDlgItem(SearchText);
    EditRemoveValidChar(field);
    constexpr std::string_view ofExtensions = "0123456789,\t\b\x01\x03\x16\x18";  // and the keys that edit them
    if (searchBy == SearchBy::Extensions)
        for (const char character : ofExtensions) EditAddValidChar(field, static_cast<unsigned>(character));
    PutText(SearchText, text);
}

void CESCallRecordAll::OnSearchByChosen() {
    ShowSearch(ChosenSearchBy(), "");
}

CESCallRecordAll::SearchBy CESCallRecordAll::ChosenSearchBy() const {
    return static_cast<SearchBy>(std::max(0, ComboGetCurSel(Control<CDropselMng>(SearchField))));
}

CString CESCallRecordAll::TidiedText() {
    CString text = TypedText(SearchText).Trim();
    if (ChosenSearchBy() == SearchBy::Number) {
        if (text == ShownNumber(m_given)) text = m_given;
        text = PlainNumber(text);
    }
    if (ChosenSearchBy() == SearchBy::Everything) return SearchedText(text);
    if (ChosenSearchBy() != SearchBy::Extensions) return text;
    std::vector<CString> extensions;
    SplitString(text, ",", extensions);
    CString tidied;
    for (const CString& extension : extensions)
        if (!extension.IsEmpty()) tidied += (tidied.IsEmpty() ? "" : ",") + extension;
    PutText(SearchText, tidied);
    return tidied;
}

bool CESCallRecordAll::MayBeSearched(SearchBy searchBy, const CString& text) const {
    const char* problem = nullptr;
    if (searchBy != SearchBy::Everything && text.IsEmpty()) problem = "검색어를 입력해주세요.";
    if (text.GetLength() > tr3005::searchText.width) problem = "검색어가 40byte를 초과하였습니다.";
    if (problem) Tell(problem);
    return !problem;
}

std::optional<TrRequest> CESCallRecordAll::SearchRequest() {
    const CString text = TidiedText();
    if (!MayBeSearched(ChosenSearchBy(), text)) return {};
    const Period period = m_period.Read();
    TrRequest request(3005, tr3005::length, m_hWnd);
    request.From(m_user).Text(tr3005::from, period.from).Text(tr3005::to, period.to).Text(tr3005::searchText, text);
    request.Text(tr3005::direction, Control<CDropselMng>(Direction).GetCurHideData());
    request.Text(tr3005::searchField, Control<CDropselMng>(SearchField).GetCurHideData());
    request.Text(tr3005::phoneKind, Control<CDropselMng>(PhoneKind).GetCurHideData());
    return request;
}

std::vector<GridColumn> CESCallRecordAll::SheetColumns() const {
    std::vector<GridColumn> columns(Columns().begin(), Columns().begin() + CallButton);
    columns[State].head = "통화구분";
    columns[Extension].head = "내선";
    columns[Result].value = [this](const TrRow& row) { return GridValue(m_types.Name(row.Text(tr3005::call::result))); };
    return columns;
}

void CESCallRecordAll::OnPageShown() {
    for (int row = 0; row < CallCount(); ++row) ShowResult(row);
    GridworkRedrawItems(List());
}

void CESCallRecordAll::OnTypes(const TrReply& reply) {
    if (m_types.Take(reply)) OnPageShown();
}

void CESCallRecordAll::ShowResult(int row) {
    const CString code = CallAt(row)->Row().Text(tr3005::call::result);
    GridworkSetBodyText(List(), row, Result, m_types.Name(code), -1, 0);
    GridworkSetBodyCellToolTip(List(), row, Result, code);
}
