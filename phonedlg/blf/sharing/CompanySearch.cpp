#include "phonedlg/blf/sharing/CompanySearch.h"

#include "transactions/busylamps.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"

std::vector<FormControl> CompanySearch::Controls(int x, int y, int cx, int cy, GridForm list) {
    FinishedControl fields = Combo().With(ComboSetEnableEdit, 0);
    constexpr const char* choices[][2] = {{"회사명", "1"}, {"대표번호", "3"}, {"회선번호", "4"},
                                          {"회사ID", "5"}, {"대표자", "6"},   {"담당자", "7"}};
    for (const auto& [name, code] : choices) fields.With(ComboAddString, name, code, "");
    fields.With(ComboSetCurSel, 0);
    return {
        {4049, x, y, 34, 15, TextLabel("검색구분")},
        {Field, x + 36, y, 54, 15, fields},
        {Searched, x + 93, y, cx - 130, 15, TextField().With(EditSetLimitText, 200).With(EditSetInitailText, "회사명")},
        {SearchButton, x + cx - 34, y, 34, 15, Becomes<CESFlatButton>("조회")},
        {Companies, x, y + 18, cx, cy - 18, Becomes<CGridworkMng>(std::move(list))},
    };
}

static CString Typed(const CESBaseDlgEx& window) {
    CString text;
    EditGetEditText(window.GetDlgItem(CompanySearch::Searched), &text);
    return text.Trim();
}

bool CompanySearch::Begin(const CString& address) {
    CString field;
    ComboGetCurHideData(m_window.GetDlgItem(Field), &field);
    if (field.Trim() == "5" && Typed(m_window).IsEmpty()) {
        m_window.Tell("회사ID를 입력해주세요.");
        return false;
    }
    m_found.clear();
    m_lastBlock.reset();
    Show();
    _ESUserInfo user;
    GetUserInfo(user);
    TrRequest request(3042, tr3042::length, m_window.m_hWnd);
    request.Text(tr3042::userKey, user.userKey.Text()).Text(tr3042::searchedField, field);
    request.Text(tr3042::searched, Typed(m_window)).Text(tr3042::connectionAddress, address);
    return m_question.Ask(request);
}

void CompanySearch::Take(const TrReply& reply, const CString& leftOut) {
    if (!m_question.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr3042::reply::companies)) {
        using namespace tr3042::company;
        if (row.Text(id) != leftOut)
            m_found.push_back({row.Text(id), row.Text(name), row.Text(number), row.Text(connectionAddress)});
    }
    if (reply.HasMore(tr3042::next))
        m_lastBlock = reply;
    else
        m_lastBlock.reset();
    Show();
}

void CompanySearch::GoOn() {
    if (m_lastBlock && !m_question.IsWaiting()) m_question.AskForMore(tr3042::next, *m_lastBlock);
}

const FoundCompany* CompanySearch::At(int row) const {
    CString item;
    if (row < 0 || row >= GridworkGetRowCount(List())) return nullptr;
    GridworkGetBodyHideItem(List(), row, &item);
    return &m_found[static_cast<std::size_t>(std::atoi(item))];
}

// Rows that are shown already keep their places, so that the user reads on.
void CompanySearch::Show() {
    CWnd* list = List();
    if (m_found.empty()) GridworkDeleteAllItem(list);
    for (int row = 0; row < static_cast<int>(m_found.size()); ++row) {
        if (row >= GridworkGetRowCount(list)) {
            GridworkAddBodyText(list, CString::Formatted("%d", row + 1), -1, 0);
            GridworkSetBodyHideItem(list, row, CString::Formatted("%d", row));
        }
        const std::vector<CString> texts = m_textsOf(*At(row));
        for (int col = 0; col < static_cast<int>(texts.size()); ++col)
            GridworkSetBodyText(list, row, col + 1, texts[static_cast<std::size_t>(col)], -1, 0);
    }
    GridworkRedrawItems(list);
}
