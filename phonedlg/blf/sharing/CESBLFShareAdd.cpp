#include "phonedlg/blf/sharing/CESBLFShareAdd.h"

#include "common/keys.h"
#include "phonedlg/blf/sharing/shareform.h"
#include "transactions/busylamps.h"
#include "uibase/dialog/finished.h"

#include <algorithm>

namespace {

enum Item { AddButton = 4064, EndButton = 4010 };
constexpr const char *isPartner = "공유중", *isElsewhere = "도메인다름";

std::vector<FormControl> Controls() {
    std::vector<FormControl> controls = {{4057, 10, 6, 100, 15, TextLabel("[회사검색]").With(LabelSetFontBold, 1)}};
    for (const FormControl& control : sharing::SearchControls(10, 24, 330, 196,
                                                              {.columns = {{.head = "No", .rate = 8},
                                                                           Sorted("회사ID", 19),
                                                                           Sorted("회사명", 35),
                                                                           Sorted("대표번호", 22),
                                                                           {.head = "사용여부", .rate = 16}},
                                                              .rows = 10,
                                                              .frame = AllLines,
                                                              .headBack = RGB(229, 243, 247)}))
        controls.push_back(control);
    controls.push_back({AddButton, 236, 226, 50, 15, Becomes<CESFlatButton>("추가")});
    controls.push_back({EndButton, 290, 226, 50, 15, Becomes<CESFlatButton>("종료")});
    return controls;
}

const DialogForm& Form() {
    static const DialogForm form("공유 회사 추가", 350, 248, Controls());
    return form;
}

}  // namespace

const MessageTable& CESBLFShareAdd::Messages() const {
    using C = CESBLFShareAdd;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, sharing::SearchButton, &C::Search)
                                          .On(WM_EDIT_ENTER, CompanySearch::Searched, &C::Search)
                                          .On(WM_SERVER_REPLY, 3042, &C::OnFoundCompanies)
                                          .On(WM_GRID_SCROLLEND, CompanySearch::Companies, &C::OnLastCompany)
                                          .On(WM_BUTTON_CLICK, AddButton, &C::Add)
                                          .On(WM_BUTTON_CLICK, EndButton, &C::CloseDialog);
    return table;
}

CESBLFShareAdd::CESBLFShareAdd(CWnd* parent, FoundCompany company, std::vector<CString> partnerIds)
    : CESBaseDlgEx(Form(), parent),
      m_company(std::move(company)),
      m_partnerIds(std::move(partnerIds)),
      m_search(
          *this,
          [this](const FoundCompany& found) {
              return std::vector<CString>{found.id, found.name, FormattedField(found.number, FieldPhoneNumber), StateOf(found)};
          },
          CompanySearch::SharingCompanies) {}

BOOL CESBLFShareAdd::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CenterWindow(GetParent());
    return TRUE;
}

CString CESBLFShareAdd::StateOf(const FoundCompany& company) const {
    if (std::ranges::any_of(m_partnerIds, HasKey(company.id))) return isPartner;
    return company.address == m_company.address ? "" : isElsewhere;
}

void CESBLFShareAdd::Add() {
    const FoundCompany* chosen = m_search.At(GridworkGetBodyFocusRow(GetDlgItem(CompanySearch::Companies)));
    if (!chosen) return;
    if (const CString state = StateOf(*chosen); !state.IsEmpty()) {
        Tell(state == isPartner ? "공유중인 회사입니다." : "동일한 도메인이 아닙니다.");
        return;
    }
    TrRequest request(3040, tr3040::length, nullptr);
    request.Begin(tr3040::next).Text(tr3040::mode, "2").Text(tr3040::companyId, m_company.id).Text(tr3040::subject, "1");
    request.AddRow(tr3040::records)
        .Text(tr3040::record::label, "멀티회사")
        .Text(tr3040::record::partnerId, chosen->id)
        .Text(tr3040::record::zero, "0");
    m_adding.Send({request}, [this, id = chosen->id](SaveEnd end, const SavedRequests&) {
        if (end == SaveEnd::Done) OnAdded(id);
    });
}

void CESBLFShareAdd::OnAdded(const CString& companyId) {
    m_partnerIds.push_back(companyId);
    m_search.Show();
    Tell("추가되었습니다.");
}
