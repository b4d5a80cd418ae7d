#include "phonedlg/blf/CESBLFSubScrMain.h"

#include "common/keys.h"
#include "phonedlg/blf/lampactions.h"
#include "phonedlg/frame/chosenuser.h"
#include "store/process.h"
#include "store/users.h"
#include "telephony/Lineport.h"
#include "transactions/busylamps.h"
#include "transactions/events.h"
#include "transactions/lines.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>
#include <cstdlib>

namespace {

constexpr TimerId reloadTimer = 300'000;
constexpr UINT reloadEvery = 300'000;

bool IsShown(const _ESBLFList& line) {
    return !line.name.Text().IsEmpty() || !line.status.Text().IsEmpty();
}

}  // namespace

const MessageTable& CESBLFSubScrMain::Table() {
    static const MessageTable table = MessageTable::After(LampPage::Table()).On(WM_TIMER, reloadTimer, &CESBLFSubScrMain::OnTimer);
    return table;
}

CESBLFSubScrMain::CESBLFSubScrMain(PanelShape shape, int lamps)
    : LampPage(Kind::Lines, shape, lamps),
      m_lines(static_cast<std::size_t>(Count())),
      m_faces(static_cast<std::size_t>(Count()), LampFace::Idle) {
    for (int i = 0; i < Count(); ++i) Light(i);
}

void CESBLFSubScrMain::Load(bool tellsErrors) {
    if (Count() > 1) SetTimer(reloadTimer, reloadEvery);
    const _ESUserInfo user = MainUser();
    TrRequest request(9207, tr9207::length, nullptr);
    request.Text(tr9207::companyId, user.companyId.Text()).Text(tr9207::userKey, user.userKey.Text()).Text(tr9207::kind, "1");
    m_list.Ask(request, tr9207::next, GetMainID(), [this, tellsErrors](const std::vector<TrReply>* blocks, const CString& why) {
        if (!blocks) {
            if (tellsErrors) ShowMessage(0, "회선 목록을 불러오지 못했습니다.\n" + why, m_hWnd, "", MB_OK);
            return;
        }
        Fill(PlaceLines(*blocks, GetMainID(), Count()));
        if (onLoaded) onLoaded();
    });
}

void CESBLFSubScrMain::Fill(std::vector<_ESBLFList> lines) {
    m_lines = std::move(lines);
    for (int i = 0; i < Count(); ++i) {
        Light(i);
        Describe(i);
    }
}

void CESBLFSubScrMain::OnTimer() {
    if (IsWindowVisible()) Load(false);
}

void CESBLFSubScrMain::Take(const TrReply& event) {
    if (event.Code() != trevent::otherLineChanged) m_handBack.Keep(event);
    const CString companyId = event.Text(tr0901::companyId);
    const decltype(_ESBLFList::userId) userId(event.Text(tr0901::userId));
    for (int i = 0; i < Count(); ++i) {
        _ESBLFList& line = m_lines[i];
        if (!std::ranges::equal(line.userId.bytes, userId.bytes)) continue;
        const CString shared = line.sharedCompanyId.Text();
        if (!SameKey(companyId, shared.IsEmpty() ? GetCompanyID() : shared)) continue;
        line.state = event.Text(tr0901::state);
        line.status = event.Text(tr0901::status);
        Light(i);
    }
}

void CESBLFSubScrMain::Light(int index) {
    const _ESBLFList& line = m_lines[index];
    const LampCode code = FindLampCode(line.state.Text());
    if (code.face != LampFace::Same) m_faces[index] = code.face;
    Show(index, PictureOf(index), code.code != loggedOut);
}

void CESBLFSubScrMain::Describe(int index) {
    const _ESBLFList& line = m_lines[index];
    const CString name = line.name.Text(), extension = line.extension.Text();
    const bool isPartners = !line.sharedCompanyId.Text().IsEmpty(), hasNumberBelow = Shape() == PanelShape::Window;
    if (name.IsEmpty()) return Name(index, "", "");
    Name(index, hasNumberBelow ? name + "\n" + extension : name,
         CString::Formatted(isPartners ? "%s(%s/타회사)" : "%s(%s)", name.Text().c_str(), extension.Text().c_str()));
}

const CMyImgSet& CESBLFSubScrMain::PictureOf(int index) {
    const _ESBLFList& line = m_lines[index];
    if (!IsShown(line)) return m_pictures["blf_call_empty"];
    const LampFace face = m_faces[index];
    const LampCode code = FindLampCode(line.state.Text());
    const int absence = AbsenceOf(line.status.Text());
    if (face == LampFace::Idle && absence) return m_pictures.OfAbsence(absence);
    if (code.code == loggedOut && absence && absence != awayWithoutReason) return m_pictures.OfAbsence(absence);
    if (code.canAnswer && absence == awayWithoutReason) return m_pictures["blf_call_absence_in"];
    return m_pictures.OfFace(face);
}

// The first lamp tells what the user's main line does; of his other lines the telephony knows it.
_ESBLFList CESBLFSubScrMain::OwnLine(const CString& userId) const {
    _ESBLFList line = m_lines.front();
    if (userId != GetMainID()) line.state = StateOfCall(ZlCallAtHand(userId).phase);
    return line;
}

void CESBLFSubScrMain::Click(int index) {
    const _ESBLFList clicked = m_lines[index];  // m_lines may be filled anew while a question or a menu is open
    const auto actionOf = [&](const CString& userId) {
        const bool isOwn = (index == 0 && userId == GetMainID()) || clicked.userId == userId;
        return isOwn ? ActionOnOwnLamp(OwnLine(userId)) : ActionOnLamp(OwnLine(userId), clicked);
    };
    const std::vector<CString> own = AllUserIds();
    if (std::ranges::all_of(own, [&](const CString& each) { return actionOf(each).deed == LampDeed::Nothing; })) return;
    const std::optional<CString> user = ChooseUser();
    if (!user) return;
    const LampAction action = actionOf(*user);
    const CString call = ZlCallAtHand(*user).callKey;
    if (action.deed == LampDeed::Nothing || Choose({NameOf(action.deed)}) == none) return;
    if (action.deed == LampDeed::HandOver) m_handBack.Offer(*user, call, clicked);
    Do(action, *user, call);
}

std::vector<_ESBLFList> PlaceLines(const std::vector<TrReply>& blocks, const CString& ownId, int places) {
    std::vector<_ESBLFList> placed(static_cast<std::size_t>(places));
    int next = 1;
    for (const TrReply& block : blocks) {
        bool hasPlaces = true;
        for (const TrRow& row : block.Rows(tr9207::lines)) {
            const _ESBLFList line = ReadLampLine(row);
            if (line.sequence == 0 && !SameKey(line.userKey.Text(), block.Text(tr9207::userKey))) hasPlaces = false;
            const int place = hasPlaces ? line.sequence : line.userId == ownId ? 0 : next++;
            if (place >= 0 && place < places) placed[place] = line;
        }
    }
    return placed;
}
