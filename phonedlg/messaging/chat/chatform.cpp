#include "phonedlg/messaging/chat/chatform.h"

#include "phonedlg/messaging/MessageField.h"
#include "transactions/messages.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/shown.h"

namespace chatform {
namespace {

GridForm ContactsForm() {
    const auto day = [](const TrRow& row) {
        const CString moment = row.Text(tr3035::contact::writtenAt);
        return GridValue(moment.Mid(4, 2) + "/" + moment.Mid(6, 2));
    };
    return {.columns = {{.rate = 20, .value = day},
                        {.rate = 42, .value = NumberIn(tr3035::contact::number)},
                        {.rate = 38, .align = ColumnAlign::Left, .value = NameIn(tr3035::contact::name)}},
            .rows = 8,
            .headRows = 0,
            .bodyLines = BottomLine,
            .frame = AllLines};
}

}  // namespace

const DialogForm& Form() {
    static const DialogForm form(
        "문자 채팅", 513, 357,
        {
            {4060, 7, 8, 34, 13, "고객 정보"},
            {Peer, 43, 8, 164, 13, TextLabel().With(LabelSetBorderStyle, LineLabelBorder)},
            {OlderButton, 216, 7, 74, 15, Becomes<CESFlatButton>("이전 메세지 보기")},
            {Number, 7, 26, 110, 15, TextField().With(EditSetLimitText, 20).With(EditSetInitailText, "연락처(숫자만)")},
            {AddButton, 120, 26, 28, 15, Becomes<CESFlatButton>("추가")},
            {SearchButton, 151, 26, 56, 15, Becomes<CESFlatButton>("수신자 검색")},
            {GroupButton, 216, 26, 74, 15, Becomes<CESFlatButton>("단체 문자")},
            {Balloons, 7, 46, 283, 224, ""},

            {IsAdvertisement, 7, 275, 62, 13, Button(CheckButton, "광고규정삽입")},
            {Counter, 72, 275, 100, 13, "", true},
            {Points, 190, 275, 100, 13, RightText("0 Point")},
            {Text, 8, 291, 281, 58, MessageTextField()},
            {TextFrame, 7, 290, 283, 60, "", true},
            {4067, 298, 275, 34, 15, "발신번호"},
            {Sender, 334, 275, 172, 15, Combo()},
            {TemplateButton, 298, 298, 66, 15, Becomes<CESFlatButton>("템플릿")},
            {ClearTextButton, 298, 316, 66, 15, Becomes<CESFlatButton>("다시쓰기")},
            {SendButton, 370, 298, 136, 52, Becomes<CESFlatButton>("전송")},

            {4107, 298, 172, 90, 13, "첨부된 이미지 목록"},
            {RemovePicturesButton, 396, 171, 50, 15, Becomes<CESFlatButton>("전체 삭제")},
            {AttachButton, 450, 171, 56, 15, Becomes<CESFlatButton>("이미지 첨부")},
            {Pictures, 298, 190, 208, 80, ""},
            {4108, 298, 8, 90, 13, "최근 발송 연락처"},
            {Contacts, 298, 26, 208, 138, Becomes<CGridworkMng>(ContactsForm())},
        });
    return form;
}

}  // namespace chatform
