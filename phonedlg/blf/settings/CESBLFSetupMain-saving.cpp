// How the settings come from the server and go there.

#include "phonedlg/blf/panel.h"
#include "phonedlg/blf/settings/CESBLFSetupMain.h"
#include "transactions/busylamps.h"
#include "uibase/dialog/CPagerowMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/requests/LampOptions.h"

#include <algorithm>
#include <cstdlib>

using namespace lampsettings;

namespace {

void Keep(const TrRow& saved) {
    if (saved.Number(trheader::code) == 3040)
        SetBLFEmptyTime(GetMainID(), saved.Rows(tr3040::records).front().Number(tr3040::record::minutes));
    else if (saved.Text(tr3039::subject) == "2")
        KeepCommonLampOptions(saved);
    else if (saved.Text(tr3039::subject) == "6")
        SetDialPopupFlag(GetMainID(), static_cast<short>(saved.Number(tr3039::keyMenu)));
}

}  // namespace

void CESBLFSetupMain::Load(std::deque<TrRequest> requests) {
    m_toLoad = std::move(requests);
    m_loading.Ask(m_toLoad.front(), GetMainID());
}

void CESBLFSetupMain::OnReply(const TrReply& reply) {
    if (!m_loading.Accepts(reply)) return;
    m_toLoad.pop_front();
    Show(reply);
    if (!m_toLoad.empty()) return void(m_loading.Ask(m_toLoad.front(), GetMainID()));
    m_isLoaded = true;
    ButtonEnableWindow(GetDlgItem(SaveButton), 1);
}

void CESBLFSetupMain::Show(const TrReply& reply) {
    if (reply.Code() == 3040) return ShowMinutes(reply);
    const CString subject = reply.Text(tr3039::subject);
    if (subject == "2") {
        KeepCommonLampOptions(reply);
        ShowLampPanelOptions();
        ShowCommon();
    } else if (subject == "5") {
        ShowShape(reply);
    } else if (subject == "6") {
        const int menu = std::clamp(std::atoi(reply.Text(tr3039::keyMenu)), 0, 2);
        m_chosen.keyMenu = CString::Formatted("%d", menu);
        SetDialPopupFlag(GetMainID(), static_cast<short>(menu));
        m_choices.Show(m_chosen);
    }
}

void CESBLFSetupMain::ShowCommon() {
    m_chosen.firstPage = CString::Formatted("%d", std::clamp(GetBLFScreen(), 0, 2));
    m_chosen.click = CString::Formatted("%d", std::clamp(GetBLFClickAction(), 0, 2));
    m_choices.Show(m_chosen);
    ButtonSetCurrentState(GetDlgItem(OnTop), GetBLFAlwaysOnTop() == 1);
    const int values[links] = {GetPopupToBLF(), GetPopupToBLFAll(), GetClickPeltaToBLF(), GetClickBLFToPelta(), GetClickToClose()};
    for (int i = 0; i < links; ++i) ButtonSetCurrentState(GetDlgItem(FirstLink + i), values[i] == 1);
}

void CESBLFSetupMain::ShowShape(const TrReply& reply) {
    m_chosen.shape = CString::Formatted("%d", std::clamp(std::atoi(reply.Text(tr3039::barFormat)), 0, 2));
    m_choices.Show(m_chosen);
    EditSetWindowText(GetDlgItem(LampsInRow), reply.Text(tr3039::lampsInRow), 1);
    AllowShape();
}

void CESBLFSetupMain::ShowMinutes(const TrReply& reply) {
    constexpr int usual = 5;
    const std::vector<TrRow> records = reply.Rows(tr3040::records);
    if (!records.empty()) m_minutesKey = records.front().Text(tr3040::record::key);
    SetBLFEmptyTime(GetMainID(), records.empty() ? usual : std::atoi(records.front().Text(tr3040::record::minutes)));
    EditSetWindowText(GetDlgItem(Minutes), CString::Formatted("%d", GetBLFEmptyTime(GetMainID())), 1);
}

// Saving

void CESBLFSetupMain::Save(const std::deque<TrRequest>& requests, const char* whenDone) {
    m_whenDone = whenDone;
    m_saving.Ask(requests, GetMainID(), [requests] {
        for (const TrRequest& saved : requests) Keep(saved.Row());
        ShowLampPanelOptions();
    });
}

void CESBLFSetupMain::OnSaved(SeriesEnd end) {
    if (end != SeriesEnd::Done) return;
    if (m_saving.Asked().Number(trheader::code) == 3040 && m_minutesKey.IsEmpty()) Load({MinutesRequest("1")});  // it has one now
    Tell(m_whenDone);
}

void CESBLFSetupMain::SavePage() {
    if (!m_isLoaded || m_saving.IsWaiting() || !HasLampsInRow()) return;
    if (std::atoi(m_chosen.shape.Text()) != GetBLFBarFlag(GetMainID())) SetBLFPosition("");  // the place of the other shape
    switch (TabGetCurrentTab(GetDlgItem(Tabs))) {
        case KeysTab: return Save({CommonOptions(), ShapeOptions(), KeyOptions()}, "저장되었습니다.");
        case CompanyTab: return Save({CommonOptions(), ShapeOptions(), SaveMinutes()}, "저장되었습니다.");
        default: break;
    }
    TrRequest lines = Options("2", "3");
    lines.Text(tr3039::label, "환경설정(내선현황)");
    Save({CommonOptions(), lines, ShapeOptions()}, "저장이 완료되었습니다.\r\n아이콘 수를 변경한 경우 Pelta 재실행 바랍니다");
}

bool CESBLFSetupMain::HasLampsInRow() {
    if (!IsBar() || TypedNumber(LampsInRow) > 0) return true;
    Tell("아이콘 수를 입력하세요.");
    GetDlgItem(LampsInRow)->SetFocus();
    return false;
}

TrRequest CESBLFSetupMain::Options(const char* mode, const char* subject) const {
    return LampOptionsRequest(m_mainUser, mode, subject, m_hWnd);
}

TrRequest CESBLFSetupMain::CommonOptions() const {
    CString chosenLinks;
    for (int i = 0; i < links; ++i)
        chosenLinks.AppendFormat(i ? "|%d" : "%d", ButtonGetCurrentState(GetDlgItem(FirstLink + i)) != 0);
    TrRequest request = Options("2", "2");
    request.Text(tr3039::label, "환경설정(공통)").Text(tr3039::firstPage, m_chosen.firstPage.Text());
    request.Text(tr3039::clickAction, m_chosen.click.Text());
    request.Text(tr3039::onTop, ButtonGetCurrentState(GetDlgItem(OnTop)) ? "1" : "0");
    request.Text(tr3039::position, GetBLFPosition()).Text(tr3039::links, chosenLinks);
    return request;
}

TrRequest CESBLFSetupMain::ShapeOptions() const {
    TrRequest request = Options("2", "5");
    request.Text(tr3039::label, "Bar형식및1줄아이콘수").Text(tr3039::barFormat, m_chosen.shape.Text());
    request.Text(tr3039::lampsInRow, IsBar() ? CString::Formatted("%d", TypedNumber(LampsInRow)) : CString("0"));
    return request;
}

TrRequest CESBLFSetupMain::KeyOptions() const {
    TrRequest request = Options("2", "6");
    request.Text(tr3039::label, "단축다이얼 팝업메뉴").Text(tr3039::keyMenu, m_chosen.keyMenu.Text());
    return request;
}

TrRequest CESBLFSetupMain::MinutesRequest(const char* mode) const {
    TrRequest request(3040, tr3040::length, m_hWnd);
    request.Begin(tr3040::next)
        .Text(tr3040::mode, mode)
        .Text(tr3040::companyId, m_mainUser.companyId.Text())
        .Text(tr3040::subject, "3");
    request.Number(tr3040::records.count, 0);
    return request;
}

TrRequest CESBLFSetupMain::SaveMinutes() {
    const CString minutes = CString::Formatted("%d", std::clamp(TypedNumber(Minutes), 1, 1440));
    EditSetWindowText(GetDlgItem(Minutes), minutes, 1);
    TrRequest request = MinutesRequest("2");
    request.AddRow(tr3040::records)
        .Text(tr3040::record::key, m_minutesKey)
        .Text(tr3040::record::label, "자리비움시간")
        .Text(tr3040::record::minutes, minutes)
        .Text(tr3040::record::zero, "0");
    return request;
}
