// What the window changes. The server takes each change at once, and the lists are loaded anew after it.

#include "common/keys.h"
#include "phonedlg/blf/sharing/CESBLFShare.h"
#include "phonedlg/blf/sharing/CESBLFShareAdd.h"
#include "phonedlg/blf/sharing/shareform.h"
#include "transactions/busylamps.h"
#include "transactions/longlists.h"
#include "transactions/merging.h"
#include "uibase/lists/listeditems.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>

using namespace sharing;

void CESBLFShare::Change(std::deque<TrRequest> requests, const char* whenDone) {
    m_changes.Send(std::move(requests), [this, whenDone](SaveEnd end, const SavedRequests&) {
        if (end == SaveEnd::Late) return;
        AskForPartners();
        if (end == SaveEnd::Done) Tell(whenDone);
    });
}

bool CESBLFShare::HasChosenPartner() {
    if (m_sharedQuestion.IsWaiting()) return false;
    if (m_partners.empty()) return Tell("공유중인 회사가 없습니다."), false;
    if (m_partnerId.IsEmpty()) return Tell("공유회사를 선택하세요."), false;
    return true;
}

// A colleague may have shared some of them meanwhile.
void CESBLFShare::Share() {
    if (!HasChosenPartner()) return;
    std::vector<CString> ticked;
    for (const int row : TickedRows(List(CompanyLines)))
        ticked.push_back(m_lines[ListedItem(List(CompanyLines), row)].userKey.Text());
    m_changes.Look(LinesRequest("1"), tr3041::next, [this, ticked](const std::vector<TrReply>& blocks) {
        std::vector<CString> added = ticked;
        for (const TrRow& shared : AllRows(blocks, tr3041::reply::lines))
            std::erase_if(added, HasKey(shared.Text(tr3041::reply::line::userKey)));
        if (added.empty()) return Tell("추가 회선이 없습니다.");
        const auto fill = [&](TrWriter row, int index) { row.Text(tr3041::line::userKey, added[index]); };
        const int count = static_cast<int>(added.size());
        Change(InSeveralRequests(LinesRequest("2"), tr3041::lines, tr3041::nextRow, count, fill), "추가되었습니다.");
    });
}

void CESBLFShare::Unshare() {
    if (!HasChosenPartner()) return;
    const std::vector<int> rows = TickedRows(List(SharedLines));
    if (rows.empty()) return Tell("선택된 회선이 없습니다.");
    const auto fill = [&](TrWriter row, int index) {
        const SharedLine& shared = m_shared[ListedItem(List(SharedLines), rows[index])];
        row.Text(tr3041::line::key, shared.key).Text(tr3041::line::userKey, shared.line.userKey.Text());
    };
    const int count = static_cast<int>(rows.size());
    Change(InSeveralRequests(LinesRequest("3"), tr3041::lines, tr3041::nextRow, count, fill), "삭제되었습니다.");
}

void CESBLFShare::Finish() {
    Tell("저장되었습니다.");
    EndDialog(IDOK);
}

// For the operator's staff

void CESBLFShare::SearchCompanies() {
    ChooseCompany({});
    m_search.Begin();
}

void CESBLFShare::OnCompanyClick(GridCell cell) {
    const FoundCompany* company = m_search.At(cell.row);
    if (!company) return;
    PutText(CompanyName, "[회선 정보] - " + company->name);
    ChooseCompany(*company);
}

void CESBLFShare::AddPartner() {
    if (m_company.id.IsEmpty()) {
        Tell("추가할 회사를 선택하세요.");
        GotoDlgCtrl(GetDlgItem(CompanySearch::Searched));
        return;
    }
    std::vector<CString> partners;
    for (const Partner& partner : m_partners) partners.push_back(partner.companyId);
    CESBLFShareAdd(this, m_company, std::move(partners)).DoModal();
    AskForPartners();
}

void CESBLFShare::DeletePartner() {
    const auto chosen = std::ranges::find_if(m_partners, HasKey(m_partnerId), &Partner::companyId);
    if (chosen == m_partners.end()) return Tell("삭제할 회사를 선택하세요.");
    TrRequest request = PartnersRequest("3");
    request.AddRow(tr3040::records)
        .Text(tr3040::record::key, chosen->key)
        .Text(tr3040::record::label, "멀티회사")
        .Text(tr3040::record::partnerId, chosen->companyId)
        .Text(tr3040::record::zero, "0");
    if (!Confirms(*this, "1개의 회사를 삭제하시겠습니까??")) return;
    Change({request}, "삭제되었습니다.");
}
