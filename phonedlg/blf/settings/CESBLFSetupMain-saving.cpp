// How the settings come from the server and go there.

#include "phonedlg/blf/panel.h"
#include "phonedlg/blf/settings/CESBLFSetupMain.h"
#include "phonedlg/blf/settings/settingsform.h"
#include "store/options/lamps.h"
#include "store/process.h"
#include "store/users.h"
#include "transactions/busylamps.h"
#include "uibase/dialog/CPagerowMng.h"
#include "uibase/dialog/finished.h"

#include <algorithm>
#include <cstdlib>

using namespace lampsettings;

namespace {

void Keep(const TrRow& saved) {
    if (saved.Text(tr3039::subject) == "2") LampOptions::Read(saved).Keep();
    if (saved.Text(tr3039::subject) == "6") SetDialPopupFlag(GetMainID(), static_cast<short>(saved.Number(tr3039::keyMenu)));
}

}  // namespace

// The server may refuse a user who has never saved any options. What it refuses stays as the store has it.
void CESBLFSetupMain::Load(std::deque<TrRequest> requests) {
    const TrRequest next = requests.front();
    requests.pop_front();
    const auto take = [this, requests](const TrReply& reply) {
        if (!reply.Failed()) Show(reply);
        if (!requests.empty()) return Load(requests);
        m_isLoaded = true;
        m_settled = Written();
        EnableControl(SaveButton, true);
    };
    const bool isCompanys = next.Row().Number(trheader::code) == 3040;
    m_saving.Look(next, take, HoldReason::Loads, isCompanys ? Saving::Tells : Saving::IsBlank);
}

void CESBLFSetupMain::Show(const TrReply& reply) {
    if (reply.Code() == 3040) return ShowMinutes(reply);
    const CString subject = reply.Text(tr3039::subject);
    if (subject == "2") {
        const LampOptions common = LampOptions::Read(reply);
        common.Keep();
        ShowLampPanelOptions();
        ShowCommon(common);
    } else if (subject == "5") {
        ShowShape(reply);
    } else if (subject == "6") {
        const int menu = std::clamp(std::atoi(reply.Text(tr3039::keyMenu)), 0, 2);
        m_chosen.keyMenu = CString::Formatted("%d", menu);
        SetDialPopupFlag(GetMainID(), static_cast<short>(menu));
        m_choices.Show(m_chosen);
    }
}

void CESBLFSetupMain::ShowCommon(const LampOptions& common) {
    m_chosen = {common, m_chosen.shape, m_chosen.keyMenu};
    m_choices.Show(m_chosen);
    ButtonSetCurrentState(GetDlgItem(OnTop), common.isOnTop);
    int link = FirstLink;
    for (const bool isOn : common.links) ButtonSetCurrentState(GetDlgItem(link++), isOn);
}

void CESBLFSetupMain::ShowShape(const TrReply& reply) {
    m_chosen.shape = CString::Formatted("%d", std::clamp(std::atoi(reply.Text(tr3039::barFormat)), 0, 2));
    m_choices.Show(m_chosen);
    PutText(LampsInRow, reply.Text(tr3039::lampsInRow));
    AllowShape();
}

void CESBLFSetupMain::ShowMinutes(const TrReply& reply) {
    constexpr int usual = 5;
    const std::vector<TrRow> records = reply.Rows(tr3040::records);
    SetBLFEmptyTime(GetMainID(), records.empty() ? usual : std::atoi(records.front().Text(tr3040::record::minutes)));
    PutText(Minutes, CString::Formatted("%d", GetBLFEmptyTime(GetMainID())));
}

// Saving

void CESBLFSetupMain::Save(const std::deque<TrRequest>& requests, std::function<void()> then) {
    const Tab tab = TabGetCurrentTab(GetDlgItem(Tabs)) == KeysTab ? KeysTab : LinesTab;
    const auto hear = [this, then, tab, sent = Written()](SaveEnd end, const SavedRequests&) {
        if (end != SaveEnd::Done) return;
        for (const Tab saved : {LinesTab, tab}) m_settled[saved] = sent[saved];
        then();
    };
    m_saving.Send(requests, hear, [requests] {
        for (const TrRequest& saved : requests) Keep(saved.Row());
        ShowLampPanelOptions();
    });
}

std::vector<CString> CESBLFSetupMain::Written() const {
    const auto text = [this](int field) { return TypedText(field); };
    const LampOptions common = ChosenCommon();
    CString panel = common.firstPage.Text() + common.clickAction.Text() + common.Links() + m_chosen.shape.Text();
    panel += common.isOnTop ? "1" : "0";
    return {panel + text(LampsInRow), m_chosen.keyMenu.Text(), text(Minutes)};
}

bool CESBLFSetupMain::HasUnsaved() const {
    return m_isLoaded && Written() != m_settled;
}

void CESBLFSetupMain::SavePage() {
    if (!m_isLoaded || !HasLampsInRow()) return;
    if (std::atoi(m_chosen.shape.Text()) != GetBLFBarFlag(GetMainID())) SetBLFPosition("");  // it was chosen for the former shape
    switch (TabGetCurrentTab(GetDlgItem(Tabs))) {
        case KeysTab: return Save({CommonOptions(), ShapeOptions(), KeyOptions()}, [this] { Tell("저장되었습니다."); });
        case CompanyTab: return Save({CommonOptions(), ShapeOptions()}, [this] { SaveMinutes(); });
        default: break;
    }
    TrRequest lines = Options("2", "3");
    lines.Text(tr3039::label, "환경설정(내선현황)");
    Save({CommonOptions(), lines, ShapeOptions()},
         [this] { Tell("저장이 완료되었습니다.\r\n아이콘 수를 변경한 경우 Pelta 재실행 바랍니다"); });
}

bool CESBLFSetupMain::HasLampsInRow() {
    if (!IsBar() || TypedNumber(LampsInRow) > 0) return true;
    Tell("아이콘 수를 입력하세요.");
    GotoDlgCtrl(GetDlgItem(LampsInRow));
    return false;
}

TrRequest CESBLFSetupMain::Options(const char* mode, const char* subject) const {
    return LampOptionsRequest(m_mainUser, mode, subject, nullptr);
}

LampOptions CESBLFSetupMain::ChosenCommon() const {
    LampOptions common = m_chosen;
    common.isOnTop = ButtonGetCurrentState(GetDlgItem(OnTop)) != 0;
    int link = FirstLink;
    for (bool& isOn : common.links) isOn = ButtonGetCurrentState(GetDlgItem(link++)) != 0;
    return common;
}

TrRequest CESBLFSetupMain::CommonOptions() const {
    TrRequest request = Options("2", "2");
    ChosenCommon().Write(request);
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
    TrRequest request(3040, tr3040::length, nullptr);
    request.Begin(tr3040::next)
        .Text(tr3040::mode, mode)
        .Text(tr3040::companyId, m_mainUser.companyId.Text())
        .Text(tr3040::subject, "3");
    request.Number(tr3040::records.count, 0);
    return request;
}

// Untouched ones are left as they are: a colleague may have changed them. Asks for the key of the company's record first: saved
// without it, the minutes would become a second record.
void CESBLFSetupMain::SaveMinutes() {
    if (TypedText(Minutes) == m_settled[CompanyTab]) return Tell("저장되었습니다.");
    const int minutes = std::clamp(TypedNumber(Minutes), 1, 1440);
    const CString text = CString::Formatted("%d", minutes);
    PutText(Minutes, text);
    const auto hear = [this, text](SaveEnd end, const SavedRequests&) {
        if (end != SaveEnd::Done) return;
        m_settled[CompanyTab] = text;
        Tell("저장되었습니다.");
    };
    m_companysSaving.Look(MinutesRequest("1"), [=, this](const TrReply& now) {
        const std::vector<TrRow> records = now.Rows(tr3040::records);
        TrRequest request = MinutesRequest("2");
        request.AddRow(tr3040::records)
            .Text(tr3040::record::key, records.empty() ? CString() : records.front().Text(tr3040::record::key))
            .Text(tr3040::record::label, "자리비움시간")
            .Text(tr3040::record::minutes, text)
            .Text(tr3040::record::zero, "0");
        m_companysSaving.Send({request}, hear, [minutes] { SetBLFEmptyTime(GetMainID(), minutes); });
    });
}
