#include "phonedlg/blf/sharing/CESBLFShare.h"

#include "common/keys.h"
#include "phonedlg/blf/sharing/shareform.h"
#include "store/process.h"
#include "store/records.h"
#include "transactions/busylamps.h"
#include "transactions/lines.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"

#include <algorithm>
#include <utility>

using namespace sharing;

const MessageTable& CESBLFShare::Messages() const {
    using C = CESBLFShare;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 9004, &C::OnCompanyLines)
                                          .On(WM_SERVER_REPLY, 3040, &C::OnPartners)
                                          .On(WM_SERVER_REPLY, 3041, &C::OnSharedLines)
                                          .On(WM_GRID_CELLCLICK, CompanyLines, &C::OnLineClick)
                                          .On(WM_GRID_CELLCLICK, Partners, &C::OnPartnerClick)
                                          .On(WM_BUTTON_CLICK, ShareButton, &C::Share)
                                          .On(WM_BUTTON_CLICK, UnshareButton, &C::Unshare)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Finish)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::SearchCompanies)
                                          .On(WM_EDIT_ENTER, CompanySearch::Searched, &C::SearchCompanies)
                                          .On(WM_SERVER_REPLY, 3042, &C::OnFoundCompanies)
                                          .On(WM_GRID_SCROLLEND, CompanySearch::Companies, &C::OnLastCompany)
                                          .On(WM_GRID_CELLCLICK, CompanySearch::Companies, &C::OnCompanyClick)
                                          .On(WM_BUTTON_CLICK, AddPartnerButton, &C::AddPartner)
                                          .On(WM_BUTTON_CLICK, DeletePartnerButton, &C::DeletePartner);
    return table;
}

CESBLFShare::CESBLFShare(CWnd* parent, bool isOperator)
    : CESBaseDlgEx(Form(isOperator), parent),
      m_isOperator(isOperator),
      m_search(
          *this,
          [](const FoundCompany& company) {
              return std::vector<CString>{company.name, FormattedField(company.number, FieldPhoneNumber)};
          },
          CompanySearch::SharingCompanies) {}

BOOL CESBLFShare::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CenterWindow(GetParent());
    for (const int list : {CompanyLines, Partners, SharedLines}) {
        GridworkSetHeadCellMerge(List(list), 0, 0, 0, List(list).ColumnCount() - 1);
        Empty(list);
    }
    if (!m_isOperator) ChooseCompany({.id = GetCompanyID()});
    return TRUE;
}

void CESBLFShare::SetTitle(int list, const char* format, std::size_t count) {
    GridworkSetTitleData(List(list), 0, 0, CString::Formatted(format, static_cast<int>(count)));
    GridworkRedrawItems(List(list));
}

void CESBLFShare::Empty(int list) {
    GridworkDeleteAllItem(List(list));
    SetTitle(list,
             list == CompanyLines ? "공유가능 회선 정보"
             : list == Partners   ? "공유중인 회사 리스트"
                                  : "공유중인 회선 리스트",
             0);
}

// The company and its lines

void CESBLFShare::ChooseCompany(const FoundCompany& company) {
    m_company = company;
    m_partnerId = "";
    m_lines.clear();
    m_partners.clear();
    m_shared.clear();
    for (const int list : {CompanyLines, Partners, SharedLines}) Empty(list);
    if (m_company.id.IsEmpty()) return;
    m_linesQuestion.Ask(CompanyLinesRequest(m_user.userKey.Text(), m_company.id, m_hWnd));
    AskForPartners();
}

void CESBLFShare::OnCompanyLines(const TrReply& reply) {
    if (!m_linesQuestion.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr9004::reply::lines)) {
        if (m_isOperator && row.Meaning(tr9004::line::use) == Usage::Off) continue;
        const _ESBLFList& line = m_lines.emplace_back(ReadCompanyLine(row));
        AddListedItem(List(CompanyLines), static_cast<int>(m_lines.size()) - 1,
                      {line.name.Text(), line.userId.Text(), line.extension.Text()});
    }
    SetTitle(CompanyLines, "공유가능 회선 정보 [ %2d 회선]", m_lines.size());
    if (reply.HasMore(tr9004::next)) m_linesQuestion.AskForMore(tr9004::next, reply);
}

void CESBLFShare::OnLineClick(GridCell cell) {
    CGridworkMng& list = List(CompanyLines);
    if (ListedItem(list, cell.row) < 0) return;
    if (cell.column != 0) GridworkSetBodyCheckBox(list, cell.row, 0, !GridworkGetBodyIsChecked(list, cell.row, 0), 0);
    TickHeadAsAll(list);
}

// With whom it shares

void CESBLFShare::AskForPartners() {
    m_loadedPartners.clear();
    m_partnersQuestion.Ask(PartnersRequest("1"));
}

TrRequest CESBLFShare::PartnersRequest(const char* mode) const {
    TrRequest request(3040, tr3040::length, m_hWnd);
    request.Begin(tr3040::next).Text(tr3040::mode, mode).Text(tr3040::companyId, m_company.id).Text(tr3040::subject, "1");
    request.Number(tr3040::records.count, 0);
    return request;
}

void CESBLFShare::OnPartners(const TrReply& reply) {
    if (!m_partnersQuestion.Accepts(reply)) return;
    using namespace tr3040::record;
    for (const TrRow& row : reply.Rows(tr3040::records))
        m_loadedPartners.push_back(
            {row.Text(key), row.Text(partnerId), row.Text(partnerName), row.Text(partnerNumber), row.Text(sharedLines)});
    if (reply.HasMore(tr3040::next)) {
        m_partnersQuestion.AskForMore(tr3040::next, reply);
        return;
    }
    m_partners = std::exchange(m_loadedPartners, {});
    ShowPartners();
}

void CESBLFShare::ShowPartners() {
    Empty(Partners);
    for (int i = 0; i < static_cast<int>(m_partners.size()); ++i) {
        const Partner& partner = m_partners[i];
        AddListedItem(List(Partners), i, {partner.name, FormattedField(partner.number, FieldPhoneNumber), partner.lines});
    }
    SetTitle(Partners, "공유중인 회사 리스트 [ %2d 개]", m_partners.size());
    const auto shown = std::ranges::find_if(m_partners, HasKey(m_partnerId), &Partner::companyId);
    ShowPartner(shown == m_partners.end() ? none : static_cast<int>(shown - m_partners.begin()));
}

void CESBLFShare::OnPartnerClick(GridCell cell) {
    if (const int partner = ListedItem(List(Partners), cell.row); partner >= 0) ShowPartner(partner);
}

// The partner whose shared lines are shown is the ticked one.
void CESBLFShare::ShowPartner(int partner) {
    CGridworkMng& list = List(Partners);
    for (int row = 0; row < GridworkGetRowCount(list); ++row)
        GridworkSetBodyCheckBox(list, row, 0, ListedItem(list, row) == partner, 0);
    GridworkRedrawItems(list);
    m_shared.clear();
    Empty(SharedLines);
    m_partnerId = partner == none ? CString() : m_partners[partner].companyId;
    if (partner != none) m_sharedQuestion.Ask(LinesRequest("1"));
}

TrRequest CESBLFShare::LinesRequest(const char* mode) const {
    TrRequest request(3041, tr3041::length, m_hWnd);
    request.Text(tr3041::mode, mode).Text(tr3041::companyId, m_company.id).Text(tr3041::partnerId, m_partnerId);
    return request;
}

void CESBLFShare::OnSharedLines(const TrReply& reply) {
    if (!m_sharedQuestion.Accepts(reply)) return;
    for (const TrRow& row : reply.Rows(tr3041::reply::lines)) {
        const SharedLine& shared = m_shared.emplace_back(row.Text(tr3041::reply::line::key), ReadSharedLine(row));
        AddListedItem(List(SharedLines), static_cast<int>(m_shared.size()) - 1,
                      {shared.line.name.Text(), shared.line.userId.Text()});
    }
    SetTitle(SharedLines, "공유중인 회선 리스트 [ %2d 회선]", m_shared.size());
    if (reply.HasMore(tr3041::next)) m_sharedQuestion.AskForMore(tr3041::next, reply);
}
