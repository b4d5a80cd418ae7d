#include "phonedlg/messaging/CESFindTemplateDlg.h"

#include "common/CMyPopup.h"
#include "common/keys.h"
#include "common/RowAt.h"
#include "phonedlg/messaging/beside.h"
#include "phonedlg/messaging/CESMakeTemplateDlg.h"
#include "phonedlg/messaging/messagetext.h"
#include "store/records.h"
#include "transactions/messages.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

namespace {

enum Item { Title = 4008, SearchButton = 4053, MakeButton = 4063, Templates = 4050 };
enum Column { Kind, TitleColumn, Text };

GridForm ListForm() {
    return {.columns = {{.head = "유형", .rate = 12},
                        {.head = "제목", .rate = 22},
                        {.head = "내용", .rate = 66, .align = ColumnAlign::Left}},
            .rows = 20,
            .headLines = BottomLine,
            .frame = TopLine,
            .headBack = ESGDIGetColor(65),
            .emptyText = "찾은 템플릿이 없습니다."};
}

const DialogForm& Form() {
    static const DialogForm form("템플릿 검색", 296, 379,
                                 {
                                     {4064, 8, 11, 61, 15, RightText("템플릿 제목 :")},
                                     {Title, 74, 11, 86, 15, TextField()},
                                     {SearchButton, 161, 11, 16, 15, IconButton("btn_Search", "검색")},
                                     {MakeButton, 221, 11, 64, 15, Becomes<CESFlatButton>("템플릿 만들기")},
                                     {Templates, 0, 31, 296, 348, Becomes<CGridworkMng>(ListForm())},
                                 });
    return form;
}

}  // namespace

const MessageTable& CESFindTemplateDlg::Messages() const {
    using C = CESFindTemplateDlg;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_EDIT_ENTER, Title, &C::Search)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                          .On(WM_BUTTON_CLICK, MakeButton, &C::Make)
                                          .On(WM_GRID_CELLCLICK, Templates, &C::OnClick)
                                          .On(WM_GRID_RCLICK, Templates, &C::OnRightClick)
                                          .On(WM_SERVER_REPLY, 3003, &C::OnTemplates);
    return table;
}

CESFindTemplateDlg::CESFindTemplateDlg(CWnd* owner, const _ESUserInfo& author, Use use)
    : CESBaseDlgEx(Form(), owner), m_owner(owner), m_author(author), m_use(std::move(use)) {}

BOOL CESFindTemplateDlg::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    Search();
    GetDlgItem(Title)->SetFocus();
    return FALSE;
}

void CESFindTemplateDlg::Search() {
    GridworkDeleteAllItem(GetDlgItem(Templates));
    GridworkRedrawItems(GetDlgItem(Templates));
    m_templates.clear();
    m_blocks.Clear();
    m_searched = TypedText(Title);
    m_search.Ask(SearchRequest(), m_author.userId.Text());
}

TrRequest CESFindTemplateDlg::SearchRequest() const {
    TrRequest request(3003, tr3003::length, m_hWnd);
    request.Text(tr3003::companyId, m_author.companyId.Text()).Text(tr3003::userId, m_author.userId.Text());
    return request.Text(tr3003::title, m_searched), request;
}

void CESFindTemplateDlg::OnTemplates(const TrReply& reply) {
    if (!m_search.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr3003::templates)) {
        m_templates.push_back(ReadTemplate(row));
        ShowRow(GridworkAddBodyText(GetDlgItem(Templates), "", 0, 0));
    }
    Control<CGridworkMng>(Templates).Redraw();
    constexpr NextBlock next{tr3003::replysNextKey, NextBlock::More::IfOne};
    if (!reply.HasMore(next)) return;
    if (!m_blocks.Take(next, reply)) return Tell(listIsIncomplete);
    TrRequest request = SearchRequest();
    request.Text(trheader::followUp, "1").Text(tr3003::nextKey, reply.Text(tr3003::replysNextKey));
    m_search.Ask(request, m_author.userId.Text());
}

void CESFindTemplateDlg::ShowRow(int row) {
    const MessageTemplate& shown = m_templates[row];
    CString text = shown.text;
    text.Remove('\r');
    text.Replace('\n', ' ');
    const CString cells[] = {NameOf(KindOf(shown.text, !shown.pictures.empty())), shown.title, text};
    for (const int column : {Kind, TitleColumn, Text})
        GridworkSetBodyText(GetDlgItem(Templates), row, column, cells[column], -1, 0);
    GridworkSetBodyCellToolTip(GetDlgItem(Templates), row, Text, shown.text);
}

void CESFindTemplateDlg::OnClick(GridCell cell) {
    if (const MessageTemplate* clicked = RowAt(m_templates, cell.row)) m_use(*clicked);
}

void CESFindTemplateDlg::OnRightClick(GridCell cell) {
    const MessageTemplate* clicked = RowAt(m_templates, cell.row);
    if (!clicked) return;
    enum { ChangeIt = 1, DeleteIt };
    const MessageTemplate meant = *clicked;  // the list may come anew meanwhile
    CMyPopup menu;
    menu.CreatePopup();
    menu.AppendItem("수정", ChangeIt);
    menu.AppendItem("삭제", DeleteIt);
    const CPoint pointer = GetCursorPos();
    const int chosen = menu.TrackPopup(pointer.x, pointer.y, this);
    if (chosen == ChangeIt) Change(meant);
    if (chosen == DeleteIt) Delete(meant.key);
}

void CESFindTemplateDlg::Change(const MessageTemplate& meant) {
    CESMakeTemplateDlg editor(this, m_author, meant);
    editor.DoModal();
    if (!IsWindow(m_hWnd)) return;
    const auto changed = std::ranges::find_if(m_templates, HasKey(meant.key), &MessageTemplate::key);
    if (changed == m_templates.end()) return;
    *changed = editor.Saved();
    ShowRow(static_cast<int>(changed - m_templates.begin()));
    GridworkRedrawItems(GetDlgItem(Templates));
}

void CESFindTemplateDlg::Delete(const CString& key) {
    m_deleting.Send({DeleteRequest(key, m_author)}, [this, key](SaveEnd end, const SavedRequests&) {
        if (end == SaveEnd::Done) Remove(key);
    });
}

void CESFindTemplateDlg::Remove(const CString& key) {
    const auto deleted = std::ranges::find_if(m_templates, HasKey(key), &MessageTemplate::key);
    if (deleted == m_templates.end()) return;
    GridworkDeleteItem(GetDlgItem(Templates), static_cast<int>(deleted - m_templates.begin()), 1, 1);
    m_templates.erase(deleted);
}

void CESFindTemplateDlg::Make() {
    OpenBeside<CESMakeTemplateDlg>(*m_owner, m_author);
    CloseDialog();
}
