// How the codes are fetched and saved.

#include "commondlg/counselling/CESCounselKind.h"

#include "transactions/counselling.h"

namespace {

constexpr const char *keeps = "1", *deletes = "2";

}  // namespace

CString CESCounselKind::ParentOf(int level) const {
    return level == 0 ? CString() : m_lists[static_cast<std::size_t>(level) - 1].ChosenId().TrimLeft('0');
}

void CESCounselKind::Load(int level) {
    m_steps.clear();
    m_latest.End();
    m_question.End();
    for (int below = level; below < levels; ++below) m_lists[below].Clear();
    m_parents[level] = ParentOf(level);
    if (level > 0 && m_parents[level].IsEmpty()) return;  // a new code has none below it
    AskForCodes(level);
}

TrRequest CESCounselKind::CodesRequest(int level) const {
    const bool hasLevels = m_family == Classification;
    TrRequest request(hasLevels ? 9304 : 9302, hasLevels ? tr9304::length : tr9302::length, m_hWnd);
    if (hasLevels)
        request.Number(tr9304::isSaving, !m_steps.empty())
            .Number(tr9304::level, level)
            .Text(tr9304::companyId, m_user.companyId.Text())
            .Text(tr9304::parent, m_parents[level]);
    else
        request.Number(tr9302::list, m_family + 1).Text(tr9302::companyId, m_user.companyId.Text());
    return request;
}

void CESCounselKind::AskForCodes(int level) {
    m_loading = level;
    m_latest.Read(CodesRequest(level), [this](const TrReply& reply) { OnCodes(reply); });
}

void CESCounselKind::OnCodes(const TrReply& reply) {
    CodeList& list = m_lists[m_loading];
    list.Show(reply.Rows(m_family == Classification ? tr9304::codes : tr9302::codes));
    if (!m_steps.empty())
        FinishStep();
    else if (m_family == Classification && m_loading + 1 < levels && !list.IsEmpty())
        Load(m_loading + 1);
}

// What is deleted goes first, from the lowest level up; then new codes get their ids from the highest level down, since those
// below them need these.
void CESCounselKind::Save() {
    for (const CodeList& list : m_lists)
        if (!list.AllAreNamed()) return Refuse("코드명이 등록되지 않았습니다.");
    if (!m_question.MayChange()) return;
    m_steps.clear();
    m_isPartGone = false;
    for (int level = levels - 1; level >= 0; --level)
        if (m_lists[level].HasDeleted()) m_steps.emplace_back(level, Step::Delete);
    for (int level = 0; level < levels; ++level) {
        const CodeList& list = m_lists[level];
        if (!list.IsChanged()) continue;
        if (!list.IsEmpty()) m_steps.emplace_back(level, Step::Save);
        m_steps.emplace_back(level, Step::Reload);
    }
    if (!m_steps.empty()) TakeStep();
}

void CESCounselKind::TakeStep() {
    const auto [level, step] = m_steps.front();
    if (step != Step::Delete) m_parents[level] = ParentOf(level);
    if (step == Step::Reload)
        AskForCodes(level);
    else if (step == Step::Delete)
        m_question.Change(SaveRequest(level, step));
    else
        m_latest.Read(CodesRequest(level), [this, level](const TrReply& now) { SaveMerged(level, now); });
}

void CESCounselKind::SaveMerged(int level, const TrReply& now) {
    const std::vector<TrRow> codes = now.Rows(m_family == Classification ? tr9304::codes : tr9302::codes);
    if (!m_lists[level].Merge(codes)) m_isPartGone = true;
    m_question.Change(SaveRequest(level, Step::Save));
}

TrRequest CESCounselKind::SaveRequest(int level, Step step) const {
    const CodeList& list = m_lists[level];
    const bool hasLevels = m_family == Classification;
    TrRequest request(hasLevels ? 9303 : 9301, hasLevels ? tr9303::length : tr9301::length, m_hWnd);
    const char* mode = step == Step::Delete ? deletes : keeps;
    if (hasLevels) {
        request.Text(tr9303::mode, mode).Text(tr9303::companyId, m_user.companyId.Text());
        request.Number(tr9303::level, level).Text(tr9303::parent, m_parents[level]);
    } else {
        request.Text(tr9301::mode, mode).Text(tr9301::companyId, m_user.companyId.Text()).Number(tr9301::list, m_family + 1);
    }
    const RowBlock& rows = hasLevels ? tr9303::codes : tr9301::codes;
    if (step == Step::Delete)
        list.WriteDeleted(request, rows);
    else
        list.Write(request, rows);
    return request;
}

// After a refusal what was typed stays, to be saved again.
void CESCounselKind::OnSaved(const TrReply& reply) {
    if (!m_question.Awaits(reply)) return;
    if (!m_question.Accepts(reply)) return m_steps.clear();
    if (m_steps.front().second == Step::Delete) m_lists[m_steps.front().first].ForgetDeleted();
    FinishStep();
}

void CESCounselKind::FinishStep() {
    m_steps.pop_front();
    if (!m_steps.empty()) return TakeStep();
    Mention(m_isPartGone ? "저장 완료\n다른 사용자가 삭제한 코드는 제외되었습니다." : "저장 완료");
}
