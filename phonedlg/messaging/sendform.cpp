#include "phonedlg/messaging/sendform.h"

#include "phonedlg/frame/phonecontrols.h"
#include "phonedlg/messaging/MessageField.h"
#include "phonedlg/messaging/RecipientList.h"

namespace sendform {

const PhoneForm& Form() {
    static const PhoneForm form(
        "문자 발송",
        {
            {Text, 5, 20, 206, 74, MessageTextField()},
            {TextFrame, 4, 19, 208, 76, "", true},
            {IsAdvertisement, 4, 3, 62, 13, Button(CheckButton, "광고규정삽입")},
            {UsesPlaceholders, 68, 3, 62, 13,
             Button(CheckButton, "지정항목사용")
                 .With(ButtonSetToolTipMsg, "체크한 후 입력창에 마우스 우측 버튼 클릭 시 지정항목 리스트가 발생합니다.")},
            {Points, 132, 3, 80, 13, RightText("0 Point")},
            {Counter, 4, 98, 84, 13, "", true},
            {ClearTextButton, 90, 98, 40, 13, Becomes<CESFlatButton>("다시쓰기")},
            {TemplateButton, 132, 98, 38, 13, Becomes<CESFlatButton>("템플릿")},
            {FailedButton, 172, 98, 40, 13, Becomes<CESFlatButton>("가져오기")},

            {4107, 4, 116, 90, 13, "첨부된 이미지 목록"},
            {RemovePicturesButton, 118, 116, 42, 13, Becomes<CESFlatButton>("전체 삭제")},
            {AttachButton, 162, 116, 50, 13, Becomes<CESFlatButton>("이미지 첨부")},
            {Pictures, 4, 131, 208, 82, ""},

            {4061, 4, 218, 26, 13, "수신자"},
            {Name, 30, 218, 42, 13, TextField().With(EditSetInitailText, "이름입력")},
            {Number, 74, 218, 64, 13, TextField().With(EditSetLimitText, 20).With(EditSetInitailText, "연락처(숫자만)")},
            {AddButton, 140, 218, 22, 13, Becomes<CESFlatButton>("추가")},
            {SearchButton, 164, 218, 48, 13, Becomes<CESFlatButton>("수신자 검색")},
            {Recipients, 4, 234, 208, 64, Becomes<CGridworkMng>(RecipientList::Form())},
            {RecipientCount, 4, 301, 44, 13, TextLabel("총 0명")},
            {Progress, 50, 301, 118, 13, RightText("")},
            {ClearRecipientsButton, 170, 301, 42, 13, Becomes<CESFlatButton>("전체취소")},

            {IsReserved, 4, 318, 46, 13, Button(CheckButton, "예약 발송")},
            {ReservedTime, 52, 318, 160, 13, TextLabel().With(LabelSetBorderStyle, LineLabelBorder)},
            {4067, 4, 336, 32, 15, "발신번호"},
            {Sender, 38, 336, 66, 15, Combo()},
            {ChatButton, 107, 336, 27, 15, Becomes<CESFlatButton>("채팅").With(ButtonSetToolTipMsg, "첫 번째 수신자와 채팅하기")},
            {SendButton, 137, 336, 75, 15, PictureButton("btn_send_sms")},
        });
    return form;
}

}  // namespace sendform
