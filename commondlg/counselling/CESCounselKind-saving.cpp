// How the codes are fetched and saved.

#include "commondlg/counselling/CESCounselKind.h"

#include "transactions/counselling.h"

#include <utility>

namespace {

constexpr const char *keeps = "1", *deletes = "2";

}  // namespace

CString CESCounselKind::ParentOf(int level) const {
    return level == 0 ? CString() : m_lists[static_cast<std::size_t>(level) - 1].ChosenId().TrimLeft('0');
}

void CESCounselKind::ClearFrom(int level) {
    for (; level < levels; ++level) m_lists[level].Clear();
}

void CESCounselKind::Load(int level) {
    m_saving.Leave();
    ClearFrom(level);
    m_parents[level] = ParentOf(level);
    if (level > 0 && m_parents[level].IsEmpty()) return;  // a new code has none below it
    const auto show = [this, level](const TrReply& reply) {
        m_lists[level].Show(CodesIn(reply));
        if (m_family == Classification && level + 1 < levels && !m_lists[level].IsEmpty()) Load(level + 1);
    };
    m_saving.Look(CodesRequest(level, m_parents[level], false), show, HoldReason::Loads);
}

TrRequest CESCounselKind::CodesRequest(int level, const CString& parent, bool isSaving) const {
    const bool hasLevels = m_family == Classification;
    TrRequest request(hasLevels ? 9304 : 9302, hasLevels ? tr9304::length : tr9302::length, m_hWnd);
    if (hasLevels)
        request.Number(tr9304::isSaving, isSaving)
            .Number(tr9304::level, level)
            .Text(tr9304::companyId, m_user.companyId.Text())
            .Text(tr9304::parent, parent);
    else
        request.Number(tr9302::list, m_family + 1).Text(tr9302::companyId, m_user.companyId.Text());
    return request;
}

std::vector<TrRow> CESCounselKind::CodesIn(const TrReply& reply) const {
    return reply.Rows(m_family == Classification ? tr9304::codes : tr9302::codes);
}

void CESCounselKind::Save() {
    for (const CodeList& list : m_lists)
        if (!list.AllAreNamed()) return Refuse("코드명이 등록되지 않았습니다.");
    m_isPartGone = false;
    if (HasChanges(0)) SaveNext();
}

// What is deleted goes first, from the lowest level up; then new codes get their ids from the highest level down, since those
// below them need these.
void CESCounselKind::SaveNext() {
    for (int level = levels - 1; level >= 0; --level)
        if (m_lists[level].HasDeleted()) return DeleteCodes(level);
    for (int level = 0; level < levels; ++level)
        if (m_lists[level].IsChanged()) return level == 0 ? SaveCodes(level) : SaveBelow(level);
    if (m_isPartGone) Load(0);
    Mention(m_isPartGone ? "저장 완료\n다른 사용자가 삭제한 코드는 제외되었습니다." : "저장 완료");
}

void CESCounselKind::DeleteCodes(int level) {
    m_saving.Look(CodesRequest(level, m_parents[level], true), [this, level](const TrReply& now) {
        CodeList& list = m_lists[level];
        list.ForgetGone(CodesIn(now));
        if (!list.HasDeleted()) return SaveNext();
        Send(SaveRequest(level, true), [this, &list] {
            list.ForgetDeleted();
            SaveNext();
        });
    });
}

void CESCounselKind::SaveCodes(int level) {
    m_parents[level] = ParentOf(level);
    m_saving.Look(CodesRequest(level, m_parents[level], true), [this, level](const TrReply& now) {
        CodeList& list = m_lists[level];
        if (!list.Merge(CodesIn(now))) m_isPartGone = true;
        if (list.Chosen() < 0) ClearFrom(level + 1);  // what was to stand below it
        const auto load = [this, level] { LoadSaved(level, [this] { SaveNext(); }); };
        list.IsEmpty() ? load() : Send(SaveRequest(level, false), load);
    });
}

// Somebody else may have deleted the one above them.
void CESCounselKind::SaveBelow(int level) {
    LoadSaved(level - 1, [this, level] { m_lists[level].IsChanged() ? SaveCodes(level) : SaveNext(); });
}

void CESCounselKind::LoadSaved(int level, std::function<void()> then) {
    m_saving.Look(CodesRequest(level, m_parents[level], true), [this, level, then = std::move(then)](const TrReply& now) {
        m_lists[level].Show(CodesIn(now));
        if (m_lists[level].Chosen() < 0) {
            m_isPartGone |= HasChanges(level + 1);
            ClearFrom(level + 1);
        }
        then();
    });
}

// After a refusal what was typed stays, to be saved again. Whether a late request was done, the next save finds out.
void CESCounselKind::Send(const TrRequest& request, std::function<void()> whenSaved) {
    const auto hear = [this, whenSaved = std::move(whenSaved), isLate = false](SaveEnd end, const SavedRequests&) mutable {
        if (std::exchange(isLate, end == SaveEnd::Late)) return;
        if (end == SaveEnd::Done) whenSaved();
        if (end == SaveEnd::Failed)
            for (CodeList& list : m_lists) list.RestoreDeleted();
    };
    m_saving.Send({request}, hear);
}

TrRequest CESCounselKind::SaveRequest(int level, bool isDeletion) const {
    const CodeList& list = m_lists[level];
    const char* mode = isDeletion ? deletes : keeps;
    const bool hasLevels = m_family == Classification;
    TrRequest request(hasLevels ? 9303 : 9301, hasLevels ? tr9303::length : tr9301::length, m_hWnd);
    if (hasLevels) {
        request.Text(tr9303::mode, mode).Text(tr9303::companyId, m_user.companyId.Text());
        request.Number(tr9303::level, level).Text(tr9303::parent, m_parents[level]);
    } else {
        request.Text(tr9301::mode, mode).Text(tr9301::companyId, m_user.companyId.Text()).Number(tr9301::list, m_family + 1);
    }
    const RowBlock& rows = hasLevels ? tr9303::codes : tr9301::codes;
    if (isDeletion)
        list.WriteDeleted(request, rows);
    else
        list.Write(request, rows);
    return request;
}
