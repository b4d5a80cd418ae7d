#include "uibase/requests/CompanySearch.h"

#include "common/keys.h"
#include "store/users.h"
#include "transactions/busylamps.h"
#include "transactions/companies.h"
#include "uibase/dialog/finished.h"

namespace {

constexpr const char *byDay = "2", *byId = "5";
constexpr struct {
    char code;
    const char* name;
} kinds[] = {{'1', "회사명"}, {'2', "등록일"}, {'3', "대표번호"}, {'4', "회선번호"},
             {'5', "회사ID"}, {'6', "대표자"}, {'7', "담당자"}};

}  // namespace

FinishedControl CompanySearch::KindChoice(std::string_view codes) {
    FinishedControl choice = Combo();
    for (const auto& [code, name] : kinds)
        if (codes.find(code) != codes.npos) choice.With(ComboAddString, name, CString(std::string(1, code)), "");
    return choice.With(ComboSetCurSel, 0);
}

FinishedControl CompanySearch::SearchedField() {
    return TextField().With(EditSetLimitText, 200).With(EditSetInitailText, kinds[0].name);
}

std::vector<FormControl> CompanySearch::Controls(int x, int y, int cx, std::string_view codes) {
    constexpr int label = 42, between = 12, row = 17;
    const int date = (cx - label - between) / 2;
    const FinishedControl day = Becomes<CESCalendar>("9999/99/99").With(ComboEnableWindow, 0);
    return {
        {4049, x, y, label - 2, 15, RightText("검색구분")},
        {Kind, x + label, y, cx - label, 15, KindChoice(codes)},
        {Searched, x, y + row, cx, 15, SearchedField()},
        {4053, x, y + 2 * row, label - 2, 15, RightText("등록일")},
        {From, x + label, y + 2 * row, date, 15, day},
        {4055, x + label + date, y + 2 * row, between, 15,
         TextLabel("~").With(LabelSetAlign, DT_CENTER | DT_VCENTER | DT_SINGLELINE)},
        {To, x + cx - date, y + 2 * row, date, 15, day},
    };
}

CString CompanySearch::KindCode() const {
    CString code;
    ComboGetCurHideData(Control(Kind), &code);
    return code.Trim();
}

CString CompanySearch::Typed() const {
    return m_window.TypedText(Searched).Trim();
}

void CompanySearch::ChooseKind() {
    const bool isByDay = KindCode() == byDay;
    CString name;
    ComboGetCurData(Control(Kind), &name);
    m_window.PutText(Searched, "");
    EditSetInitailText(Control(Searched), isByDay ? CString() : name.Trim());
    EditSetEnableEdit(Control(Searched), !isByDay);
    for (const int day : {From, To}) m_window.EnableControl(day, isByDay);
}

bool CompanySearch::Begin(const CString& address) {
    const CString kind = KindCode();
    if (kind == byId && Typed().IsEmpty()) {
        m_window.Tell("회사ID를 입력해주세요.");
        return false;
    }
    m_found.clear();
    Show();
    const _ESUserInfo user = CurrentUser();
    TrRequest request(m_transaction, m_transaction == AllCompanies ? tr9003::length : tr3042::length, m_window.m_hWnd);
    request.Text(tr9003::userKey, user.userKey.Text()).Text(tr9003::kind, kind);
    if (kind == byDay) {
        CString from, to;
        ComboGetWindowTextFormal(Control(From), &from);
        ComboGetWindowTextFormal(Control(To), &to);
        request.Text(tr9003::from, from).Text(tr9003::to, to);
    } else {
        request.Text(tr9003::searched, Typed());
    }
    if (m_transaction == SharingCompanies) request.Text(tr3042::connectionAddress, address);
    return m_question.Ask(request);
}

void CompanySearch::Take(const TrReply& reply, const CString& leftOut) {
    if (!m_question.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(m_transaction == AllCompanies ? tr9003::reply::companies : tr3042::reply::companies)) {
        using namespace tr9003::company;
        if (SameKey(row.Text(id), leftOut)) continue;
        m_found.push_back({.id = row.Text(id),
                           .name = row.Text(name),
                           .number = row.Text(number),
                           .registered = row.Text(registeredDate) + row.Text(registeredTime),
                           .address = row.Text(tr3042::company::connectionAddress)});
    }
    m_question.KeepMore(tr9003::next, reply);
    GridworkSetEmptyText(Control(Companies), "찾는 회사가 없습니다.");
    Show();
}

void CompanySearch::GoOn() {
    m_question.GoOn();
}

const FoundCompany* CompanySearch::At(int row) const {
    CString item;
    if (row < 0 || row >= GridworkGetRowCount(Control(Companies))) return nullptr;
    GridworkGetBodyHideItem(Control(Companies), row, &item);
    return &m_found[std::atoi(item)];
}

// Rows that are shown already keep their places, so that the user reads on.
void CompanySearch::Show() {
    CWnd* list = Control(Companies);
    if (m_found.empty()) GridworkDeleteAllItem(list);
    for (int row = 0; row < static_cast<int>(m_found.size()); ++row) {
        if (row >= GridworkGetRowCount(list)) {
            GridworkAddBodyText(list, CString::Formatted("%d", row + 1), -1, 0);
            GridworkSetBodyHideItem(list, row, CString::Formatted("%d", row));
        }
        const std::vector<CString> texts = m_textsOf(*At(row));
        for (int col = 0; col < static_cast<int>(texts.size()); ++col) GridworkSetBodyText(list, row, col + 1, texts[col], -1, 0);
    }
    GridworkRedrawItems(list);
}
