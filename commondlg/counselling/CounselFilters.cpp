#include "commondlg/counselling/CounselFilters.h"

#include "commondlg/counselling/counsellistform.h"
#include "controls/combo/Dropsel.h"
#include "store/records.h"
#include "transactions/counselling.h"
#include "transactions/lines.h"

using namespace counsellist;

namespace {

constexpr int divisions = 1, types = 2, levels = 3;

}  // namespace

void CounselFilters::Load(const _ESUserInfo& user) {
    m_user = user;
    m_users.Ask(CompanyLinesRequest(user.userKey.Text(), user.companyId.Text(), m_dialog.m_hWnd));
    AskForPlainCodes(divisions);
    AskForLevel(0, "");
}

bool CounselFilters::TakeUsers(const TrReply& reply) {
    if (!m_users.Accepts(reply)) return false;
    CWnd* users = m_dialog.GetDlgItem(User);
    for (const TrRow& line : reply.Rows(tr9004::reply::lines))
        ComboAddString(users, line.Text(tr9004::line::name), line.Text(tr9004::line::userKey), "");
    if (reply.HasMore(tr9004::next)) return m_users.AskForMore(tr9004::next, reply), false;
    ComboSetCurSel(users, std::max(0, ComboFindCode(users, m_user.userKey.Text())));
    return true;
}

void CounselFilters::AskForPlainCodes(int list) {
    m_list = list;
    TrRequest request(9302, tr9302::length, m_dialog.m_hWnd);
    request.Number(tr9302::list, list).Text(tr9302::companyId, m_user.companyId.Text());
    m_plainCodes.Ask(request);
}

void CounselFilters::TakePlainCodes(const TrReply& reply) {
    if (!m_plainCodes.Accepts(reply)) return;
    AddCodes(m_list == divisions ? Division : Type, reply.Rows(tr9302::codes));
    if (m_list == divisions) AskForPlainCodes(types);
}

void CounselFilters::AskForLevel(int level, const CString& parent) {
    m_level = level;
    TrRequest request(9304, tr9304::length, m_dialog.m_hWnd);
    request.Number(tr9304::level, level).Text(tr9304::companyId, m_user.companyId.Text()).Text(tr9304::parent, parent);
    m_levelCodes.Ask(request);
}

void CounselFilters::TakeLevel(const TrReply& reply) {
    if (m_levelCodes.Accepts(reply)) AddCodes(FirstLevel + m_level, reply.Rows(tr9304::codes));
}

void CounselFilters::Pick(WPARAM combo) {
    const int level = static_cast<int>(combo) - FirstLevel;
    if (level < 0 || level + 1 >= levels) return;
    m_levelCodes.End();
    for (int below = level + 1; below < levels; ++below) KeepFirst(FirstLevel + below);
    if (const CString code = CodeOf(FirstLevel + level).TrimLeft('0'); !code.IsEmpty()) AskForLevel(level + 1, code);
}

void CounselFilters::AddCodes(int combo, const std::vector<TrRow>& codes) {
    for (const TrRow& code : codes)
        ComboAddString(m_dialog.GetDlgItem(combo), code.Text(counsellingcode::name), code.Text(counsellingcode::id), "");
}

void CounselFilters::KeepFirst(int combo) {
    CWnd* codes = m_dialog.GetDlgItem(combo);
    while (ComboGetCount(codes) > 1) ComboDeleteString(codes, ComboGetCount(codes) - 1);
    ComboSetCurSel(codes, 0);
}

CString CounselFilters::CodeOf(int combo) const {
    CString code;
    ComboGetCurHideData(m_dialog.GetDlgItem(combo), &code);
    return code.Trim();
}

void CounselFilters::WriteTo(TrRequest& search) const {
    search.Text(tr9306::userKey, CodeOf(User)).Text(tr9306::division, CodeOf(Division)).Text(tr9306::type, CodeOf(Type));
    search.Text(tr9306::direction, CodeOf(Direction)).Text(tr9306::searchField, CodeOf(SearchField));
    for (int level = 0; level < levels; ++level) search.Text(tr9306::levels[level], CodeOf(FirstLevel + level));
    search.Text(tr9306::searchText, m_dialog.TypedText(SearchText).Trim());
}

CString CounselFilters::UserName(const CString& key) const {
    CWnd* users = m_dialog.GetDlgItem(User);
    const int found = ComboFindCode(users, key);
    if (found < 0) return key;
    CString name;
    ComboGetSelData(users, &name, found);
    return name;
}
