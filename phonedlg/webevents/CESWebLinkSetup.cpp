#include "phonedlg/webevents/CESWebLinkSetup.h"

#include "phonedlg/frame/phonecontrols.h"
#include "platform/controls/standard.h"
#include "store/automatic.h"
#include "store/process.h"
#include "store/recordcodes.h"
#include "transactions/weblinks.h"
#include "uibase/dialog/finished.h"

namespace {

enum Item {
    SaveButton = 4029,
    DeleteButton,
    ByGet = 4115,
    ByPost,
    InBrowser,
    InNewWindow,
    Height,
    Width = 4122,
    Y = 4124,
    X = 4127,
    Address = 4129,
    Example = 4143,
    TopLeft = 4145,
    TopRight,
    Centre,
    BottomLeft,
    BottomRight,
    OwnPlace,
    InKeptWindow = 4152,
    DataOnly
};
constexpr COLORREF blue = RGB(12, 19, 197), red = RGB(219, 24, 22);
constexpr int left = 10, field = 64;

FinishedControl Coloured(const char* text, COLORREF colour) {
    return TextLabel(text).With(LabelSetLabelTextColor, colour, 0);
}

FinishedControl Number() {
    return TextField().With(EditSetLimitText, tr3033::width.width).With(EditSetModifyStyle, 0, ES_NUMBER);
}

const DialogForm& Form() {
    static const DialogForm form = [] {
        FormRow row(6, 19);
        std::vector<FormControl> controls{
            {4113, left, row, 300, 13, "웹연동 환경설정을 저장합니다."},
            {4112, left, row += 20, 50, 15, "전송방식"},
            {ByGet, field, row, 50, 15, Button(RadioButton, "GET")},
            {ByPost, 118, row, 50, 15, Button(RadioButton, "POST")},
            {4131, field, row += 17, 266, 12, Coloured("GET  : URL에 파라메타를 포함하여 Data를 전송하는 방식", blue)},
            {4132, field, row += 13, 266, 12, Coloured("POST : URL과 별도의 Form에 Data를 전송하는 방식", blue)},
            {4144, field, row += 13, 266, 12, Coloured(" * POST방식은 WINDOW에서만 동작합니다.", red)},
            {4114, left, ++row, 50, 15, "플랫폼"},
            {InBrowser, field, row, 42, 15, Button(RadioButton, "WEB")},
            {InNewWindow, 108, row, 76, 15, Button(RadioButton, "WINDOW(새창)")},
            {InKeptWindow, 188, row, 76, 15, Button(RadioButton, "WINDOW(유지)")},
            {DataOnly, 268, row, 50, 15, Button(RadioButton, "Data")},
            {4120, left, ++row, 50, 15, "크기"},
            {4121, field, row, 30, 15, "Width"},
            {Width, 96, row, 44, 15, Number()},
            {4123, 152, row, 30, 15, "Height"},
            {Height, 184, row, 44, 15, Number()},
            {4125, left, ++row, 50, 15, "위치"},
            {4126, field, row, 30, 15, "Xpos"},
            {X, 96, row, 44, 15, Number()},
            {4128, 152, row, 30, 15, "Ypos"},
            {Y, 184, row, 44, 15, Number()},
            {OwnPlace, field, ++row, 200, 15, Button(RadioButton, "사용자지정 (POPUP 크기,위치 자동저장)")},
            {TopLeft, field, ++row, 50, 15, Button(RadioButton, "좌측상단")},
            {TopRight, 116, row, 50, 15, Button(RadioButton, "우측상단")},
            {Centre, 168, row, 50, 15, Button(RadioButton, "화면중앙")},
            {BottomLeft, 220, row, 50, 15, Button(RadioButton, "좌측하단")},
            {BottomRight, 272, row, 50, 15, Button(RadioButton, "우측하단")},
            {4133, left, row += 24, 50, 13, "전송데이터"},
            {4134, field, row, 170, 13, "전화수신번호 (010XXXXXXXX)"},
            {4135, 240, row, 60, 13, Coloured("telno", blue)},
            {4136, field, row += 14, 170, 13, "전화발생시간 (YYYYMMDDHHMMSS)"},
            {4137, 240, row, 60, 13, Coloured("teltime", blue)},
            {4138, field, row += 14, 170, 13, "고객사 대표번호 (1661XXXX)"},
            {4139, 240, row, 60, 13, Coloured("gen", blue)},
            {4140, field, row += 14, 170, 13, "사용자아이디(0705057XXXX)"},
            {4141, 240, row, 60, 13, Coloured("userid", blue)},
            {4130, left, row += 20, 50, 15, "URL"},
            {Address, field, row, 266, 15, TextField().With(EditSetLimitText, tr3033::url.width)},
            {4142, left, row += 22, 50, 13, Coloured("[URL/Data]", blue)},
            {Example, field, row, 266, 66, TextBlock()},
            {SaveButton, 126, row += 72, 42, 15, Becomes<CESFlatButton>("저장")},
            {DeleteButton, 172, row, 42, 15, Becomes<CESFlatButton>("삭제")},
        };
        return DialogForm("웹연동 환경설정", 340, row + 22, std::move(controls));
    }();
    return form;
}

// The settings of a user who has never had any.
void FillUp(_ESWebLinkInfo& link) {
    const auto set = [](auto& field, auto usual) {
        if (field.Text().Trim().IsEmpty()) field = usual;
    };
    const bool isNew = link.url.Text().Trim().IsEmpty();
    set(link.method, LinkMethod::Get);
    set(link.platform, LinkPlatform::NewWindow);
    set(link.position, LinkPosition::TopLeft);
    set(link.width, isNew ? "500" : "0");
    set(link.height, isNew ? "300" : "0");
    set(link.x, "0");
    set(link.y, "0");
}

}  // namespace

const MessageTable& CESWebLinkSetup::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_EDIT_CHANGE, Address, &CESWebLinkSetup::ShowExample)
                                          .On(WM_BUTTON_CLICK, &CESWebLinkSetup::OnButton)
                                          .On(WM_BUTTON_CLICK, SaveButton, &CESWebLinkSetup::Save)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &CESWebLinkSetup::Delete);
    return table;
}

CESWebLinkSetup::CESWebLinkSetup()
    : CESBaseDlgEx(Form()),
      m_choices(*this,
                {{&_ESWebLinkInfo::method, LinkMethod::Get, {ByGet, ByPost}},
                 {&_ESWebLinkInfo::platform, LinkPlatform::Browser, {InBrowser, InNewWindow, InKeptWindow, DataOnly}},
                 {&_ESWebLinkInfo::position, LinkPosition::Own, {OwnPlace, TopLeft, TopRight, Centre, BottomLeft, BottomRight}}}) {}

BOOL CESWebLinkSetup::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    GetWebLinkInfo(m_user.userId.Text(), m_link);
    m_link.userId = m_user.userId.Text();
    m_link.companyNumber = GetCompanyNum();
    Show();
    m_saving.Look(
        Request("1"), [this](const TrReply& now) { TakeSettings(now); }, HoldReason::Loads, Saving::IsBlank);
    return TRUE;
}

// The server refuses a user who has never had any settings; he begins with the usual ones.
void CESWebLinkSetup::TakeSettings(const TrReply& now) {
    if (!now.Failed()) m_link = ReadWebLink(now, GetCompanyNum());
    m_link.userId = m_user.userId.Text();  // an empty record names nobody
    m_isLoaded = true;
    Show();
}

void CESWebLinkSetup::ShowState() {
    SetTitle(CString(Form().title) + (m_link.state == Usage::InUse ? " (사용중)" : " (미사용중)"));
}

void CESWebLinkSetup::Show() {
    ShowState();
    FillUp(m_link);
    const auto show = [this](int id, const CString& text) { PutText(id, text); };
    show(Width, m_link.width.Text());
    show(Height, m_link.height.Text());
    show(X, m_link.x.Text());
    show(Y, m_link.y.Text());
    show(Address, m_link.url.Text());
    m_choices.Show(m_link);
    Allow();
    ShowExample();
    m_settled = WrittenBytes();
}

void CESWebLinkSetup::Allow() {
    const bool hasWindow = m_link.platform != LinkPlatform::Browser;
    for (const int id : {Width, Height, X, Y}) EditSetEnableEdit(GetDlgItem(id), hasWindow);
    EnableControl(ByPost, hasWindow);
    for (const int id : {SaveButton, DeleteButton}) EnableControl(id, m_isLoaded);
}

void CESWebLinkSetup::ShowExample() {
    constexpr const char* values = "telno=010XXXXXXXX&teltime=\r\nYYYYMMDDHHMMSS&gen=1661XXXX&userid=0705057XXXX";
    const CString url = TypedText(Address).Trim();
    const char* const between = m_link.method == LinkMethod::Post ? "\r\n\r\n[POSTDATA]\r\n" : url.Find('?') < 0 ? "?" : "&";
    PutText(Example, "[URL]\r\n" + url + between + values);
}

void CESWebLinkSetup::OnButton(WPARAM id, LPARAM) {
    m_choices.Press(static_cast<int>(id), m_link);
    if (m_link.platform == LinkPlatform::Browser) m_choices.Press(ByGet, m_link);
    Allow();
    ShowExample();
}

_ESWebLinkInfo CESWebLinkSetup::Typed() const {
    _ESWebLinkInfo link = m_link;
    link.width = TypedText(Width).Trim();
    link.height = TypedText(Height).Trim();
    link.x = TypedText(X).Trim();
    link.y = TypedText(Y).Trim();
    link.url = TypedText(Address).Trim();
    return link;
}

TrRequest CESWebLinkSetup::Written() const {
    TrRequest request = Request("2");
    request.Text(tr3033::userId, m_user.userId.Text());
    return WriteWebLink(request, Typed()), request;
}

std::string CESWebLinkSetup::WrittenBytes() const {
    return std::string(Written().Row().Bytes({trheader::size, tr3033::length - trheader::size}));
}

bool CESWebLinkSetup::HasUnsaved() const {
    return m_isLoaded && WrittenBytes() != m_settled;
}

void CESWebLinkSetup::Save() {
    if (TypedText(Address).Trim().IsEmpty()) {
        Tell("URL값이 입력되지 않았습니다.");
        GotoDlgCtrl(GetDlgItem(Address));
        return;
    }
    _ESWebLinkInfo saved = Typed();
    saved.state = Usage::InUse;
    Send(Written(), saved);
}

void CESWebLinkSetup::Delete() {
    if (m_link.state == Usage::Off) return Tell("저장 완료");
    _ESWebLinkInfo deleted;
    GetWebLinkInfo(m_user.userId.Text(), deleted);
    deleted.state = Usage::Off;
    Send(Request("3"), deleted);
}

void CESWebLinkSetup::Send(const TrRequest& request, const _ESWebLinkInfo& kept) {
    const auto hear = [this, state = kept.state, sent = WrittenBytes()](SaveEnd end, const SavedRequests&) {
        if (end != SaveEnd::Done) return;
        m_link.state = state;
        m_settled = sent;
        ShowState();
        Tell("저장 완료");
    };
    m_saving.Send({request}, hear, [kept, userId = m_user.userId.Text()] { SetWebLinkInfo(userId, kept); });
}
