#include "phonedlg/messaging/automatic/CESMakeAutoMsg.h"

#include "phonedlg/messaging/automatic/rulesform.h"
#include "platform/controls/standard.h"
#include "store/automatic.h"
#include "store/options/messages.h"
#include "store/recordcodes.h"
#include "transactions/automessages.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>
#include <array>
#include <cstdlib>

using namespace rulesform;

namespace {

enum Item {
    Text = 4053,
    Counter = 4054,
    ClearTextButton = 4057,
    RepeatDays = 4087,
    UsesAdvertisement = 4093,
    TextFrame = 4097,
    AttachButton = 4099,
    RemovePicturesButton = 4100,
    IsAdvertisement = 4103,
    Pictures = 4106
};

// Radio buttons that belong together. The record keeps which one is chosen, counted from 0.
using Choice = std::array<int, 3>;
constexpr Choice direction{4063, 4064, 4065}, moment{4098, 4101, 4102}, missedCalls{4072, 4073}, advertisement{4093, 4094};

int Chosen(const CWnd& dialog, const Choice& choice) {
    const auto* chosen = std::ranges::find_if(choice, [&](int id) { return id && ButtonGetCurrentState(dialog.GetDlgItem(id)); });
    return chosen == choice.end() ? 0 : static_cast<int>(chosen - choice.begin());
}

void Choose(const CWnd& dialog, const Choice& choice, int chosen) {
    for (const int id : choice)
        if (id) ButtonSetCurrentState(dialog.GetDlgItem(id), id == choice[std::clamp(chosen, 0, 2)]);
}

std::vector<FormControl> Controls() {
    constexpr int x = 228, left = x + 44, step = 17;
    std::vector<FormControl> controls{
        {IsAdvertisement, 10, 10, 62, 13, Button(CheckButton, "광고규정삽입")},
        {Text, 11, 27, 204, 104, MessageTextField()},
        {TextFrame, 10, 26, 206, 106, "", true},
        {Counter, 10, 136, 120, 13, "", true},
        {ClearTextButton, 172, 136, 44, 15, Becomes<CESFlatButton>("다시쓰기")},
        {4104, 10, 156, 34, 15, "발신번호"},
        {Sender, 46, 156, 170, 15, Combo()},
        {4107, 10, 178, 90, 13, "첨부된 이미지 목록"},
        {RemovePicturesButton, 112, 177, 46, 15, Becomes<CESFlatButton>("전체 삭제")},
        {AttachButton, 162, 177, 54, 15, Becomes<CESFlatButton>("이미지 첨부")},
        {Pictures, 10, 195, 206, 78, ""},
    };
    const auto choose = [&](int label, const char* caption, const Choice& choice, std::array<const char*, 3> names, int width,
                            int y) {
        controls.push_back({label, x, y, 44, 13, caption});
        for (int i = 0; i < 3; ++i)
            if (const auto place = static_cast<std::size_t>(i); choice[place])
                controls.push_back({choice[place], left + i * width, y, width - 2, 13, Button(RadioButton, names[place])});
    };
    int y = AddOwner(controls, x, 10);
    choose(4062, "발송구분", direction, {"전화발신시", "전화수신시", "발신+수신"}, 56, y);
    choose(4066, "전화수신", moment, {"벨울릴때", "통화연결후", "통화종료후"}, 56, y += step);
    choose(4071, "부재발송", missedCalls, {"사용 (부재전화시 문자 자동발송)", "사용안함"}, 136, y += step);
    y = AddRules(controls, x, y + step);
    controls.push_back({4086, x, y, 44, 13, "중복발송"});
    controls.push_back(
        {RepeatDays, left, y - 1, 34, 15, TextField().With(EditSetLimitText, 3).With(EditSetModifyStyle, 0, ES_NUMBER)});
    controls.push_back({4088, left + 38, y, 170, 13, "일 (설정 기간내 동일 번호로 재전송 안함)"});
    choose(4092, "광고표기", advertisement, {"사용", "사용안함"}, 56, y += step);
    controls.push_back({4095, x, y + step, 250, 13, "('광고표기' 의무사항을 위반하였을 경우 과태료 부과 대상입니다.)"});
    controls.push_back({SaveButton, 372, 258, 50, 15, Becomes<CESFlatButton>("저장")});
    controls.push_back({DeleteButton, 426, 258, 50, 15,
                        Becomes<CESFlatButton>("삭제").With(ButtonSetToolTipMsg, "삭제시 문자 자동발송 사용중지")});
    return controls;
}

void KeepSettings(const CString& userId, const TrRow* settings) {
    _ESAutoLetterInfo info;
    info.state = AutoMessages::Off;
    if (settings) info = ReadAutoLetter(*settings);
    SetAutoMsgLastSendNo(userId, info.senderNumber.Text());
    SetAutoLetterInfo(userId, info);
}

const DialogForm& Form() {
    static const DialogForm form("자동문자 서비스 환경설정", 486, 283, Controls());
    return form;
}

}  // namespace

const MessageTable& CESMakeAutoMsg::Messages() const {
    using C = CESMakeAutoMsg;
    static const MessageTable table = [] {
        MessageTable made = MessageTable::After(Table())
                                .On(WM_PAINT, &C::OnPaint)
                                .On(WM_EDIT_CHANGE, Text, &C::OnText)
                                .On(WM_BUTTON_CLICK, IsAdvertisement, &C::OnAdvertisement)
                                .On(WM_BUTTON_CLICK, ClearTextButton, &C::ClearText)
                                .On(WM_BUTTON_CLICK, AttachButton, &C::ChoosePictures)
                                .On(WM_BUTTON_CLICK, RemovePicturesButton, &C::RemovePictures);
        for (const Choice& choice : {direction, moment, missedCalls, advertisement})
            for (const int id : choice)
                if (id) made.On(WM_BUTTON_CLICK, static_cast<WPARAM>(id), &C::ChooseRadio);
        return made;
    }();
    return table;
}

CESMakeAutoMsg::CESMakeAutoMsg()
    : AutoMessageSettings(Form(), nullptr, 3029, tr3029::length, KeepSettings),
      m_text(*this, {Text, TextFrame, Counter, IsAdvertisement}, m_user),
      m_pictures(*this, m_user, PictureKind::Automatic, [this] { m_text.SetHasPictures(!m_pictures.IsEmpty()); }) {}

BOOL CESMakeAutoMsg::OnInitDialog() {
    AutoMessageSettings::OnInitDialog();
    m_pictures.ShowIn(Pictures);
    ShowStored();
    return TRUE;
}

void CESMakeAutoMsg::OnPaint() {
    CPaintDC dc(this);
    m_text.Draw(dc);
}

bool CESMakeAutoMsg::IsInUse() const {
    _ESAutoLetterInfo info;
    GetAutoLetterInfo(m_user.userId.Text(), info);
    return info.state == AutoMessages::InUse;
}

void CESMakeAutoMsg::ShowStored() {
    _ESAutoLetterInfo info;
    GetAutoLetterInfo(m_user.userId.Text(), info);
    ShowRules({info.confirm == Confirmation::Needed, info.weekdays.Text(), info.from.Text(), info.to.Text(),
               std::atoi(info.dailyLimit.Text()), info.senderNumber.Text()});
    Choose(*this, direction, std::atoi(info.direction.Text()));
    Choose(*this, moment, std::atoi(info.moment.Text()));
    Choose(*this, missedCalls, std::atoi(info.missedCalls.Text()));
    ChooseRadio(static_cast<WPARAM>(direction[Chosen(*this, direction)]), 0);
    PutText(RepeatDays, std::to_string(std::atoi(info.repeatDays.Text())).c_str());
    Advertise(info.advertisement == Usage::InUse);
    m_text.SetText(info.text.Text());
    m_pictures.Take(PicturesOf(info), PictureKind::Automatic);
}

void CESMakeAutoMsg::ChooseRadio(WPARAM id, LPARAM) {
    const int chosen = static_cast<int>(id);
    for (const Choice& choice : {direction, moment, missedCalls, advertisement})
        if (const auto* place = std::ranges::find(choice, chosen); place != choice.end())
            Choose(*this, choice, static_cast<int>(place - choice.begin()));
    if (std::ranges::find(advertisement, chosen) != advertisement.end()) Advertise(chosen == UsesAdvertisement);
    const bool concernsIncoming = Chosen(*this, direction) != 0;
    for (const Choice& choice : {moment, missedCalls})
        for (const int each : choice)
            if (each) EnableControl(each, concernsIncoming);
}

void CESMakeAutoMsg::OnAdvertisement() {
    Advertise(ButtonGetCurrentState(GetDlgItem(IsAdvertisement)) != 0);
}

void CESMakeAutoMsg::Advertise(bool isAdvertisement) {
    Choose(*this, advertisement, isAdvertisement ? 0 : 1);
    m_text.Advertise(isAdvertisement);
}

void CESMakeAutoMsg::ClearText() {
    m_text.SetText("");
    GetDlgItem(Text)->SetFocus();
}

void CESMakeAutoMsg::Save() {
    const CString fault = m_text.Compose().fault;
    const TrRequest settings = Written();
    const MessagePictures pictures = m_pictures.All();
    if (!Confirms(*this, "자동문자발송 설정을 저장하시겠습니까?")) return;
    if (!fault.IsEmpty()) {
        Tell(fault);
        if (CWnd* const text = GetDlgItem(Text)) text->SetFocus();  // not selected: the next key would erase it
        return;
    }
    m_pictures.Upload(pictures, [this, settings, hold = HoldInput(HoldReason::Saves)](const MessagePictures& uploaded) {
        TrRequest request = settings;
        WritePictures(request, tr3029::imageCount, tr3029::firstImage, uploaded);
        Send(request);
    });
}

TrRequest CESMakeAutoMsg::Written() const {
    const Rules rules = ReadRules();
    TrRequest request = Request("2");
    request.Number(tr3029::direction, Chosen(*this, direction)).Number(tr3029::moment, Chosen(*this, moment));
    request.Text(tr3029::confirm, rules.needsConfirmation ? Confirmation::Needed : Confirmation::NotNeeded);
    request.Number(tr3029::missedCalls, Chosen(*this, missedCalls)).Text(tr3029::weekdays, rules.weekdays);
    request.Text(tr3029::from, rules.from).Text(tr3029::to, rules.to);
    request.Text(tr3029::repeatDays, std::to_string(std::atoi(TypedText(RepeatDays))).c_str());
    request.Text(tr3029::dailyLimit, std::to_string(rules.dailyLimit).c_str());
    request.Number(tr3029::advertisement, Chosen(*this, advertisement)).Text(tr3029::sender, rules.sender);
    request.Text(tr3029::text, m_text.Text());
    WritePictures(request, tr3029::imageCount, tr3029::firstImage, m_pictures.All());
    return request;
}
