#include "stats/options/popupform.h"

#include "stats/options/CESStatsOptionPopup.h"
#include "uibase/dialog/finished.h"

namespace {

using C = CESStatsOptionPopup;

constexpr COLORREF line = RGB(204, 203, 204);
constexpr int width = 328, left = 14, field = 84, row = 19;

FinishedControl Note(const char* text) {
    return TextLabel(text);
}

FinishedControl BeforeList() {
    return TextLabel("(기본값 설정:").With(LabelSetAlign, DT_RIGHT | DT_VCENTER | DT_SINGLELINE);
}

FinishedControl TypeList() {
    return Combo();
}

}  // namespace

const DialogForm& PopupOptionsForm() {
    constexpr int popup = 16, direction = 92, moment = 130, missed = 168, minutes = 244;
    static const DialogForm form(
        "상담유형 환경설정", width, 309,
        {
            {1011, left, popup, 66, 15, "상담유형 팝업"},
            {C::Asks, field, popup, 36, 15, Radio("사용")},
            {C::KeepsUsual, field + 40, popup, 50, 15, Radio("사용안함")},
            {4110, field + 92, popup, 58, 15, BeforeList()},
            {C::UsualType, field + 152, popup, 74, 15, TypeList()},
            {4112, field + 228, popup, 8, 15, Note(")")},
            {4097, left, popup + row, 300, 15, Note(" * 통화에 대한 상담유형을 저장할 수 있는 팝업을 출력합니다.")},
            {4096, left, popup + 2 * row, 300, 15, Note(" * 사용안함 선택시 모든전화에 대하여 기본값이 저장됩니다.")},
            {1005, 10, direction - 12, width - 20, 1, ThinLine(line)},

            {4062, left, direction, 66, 15, "발송구분"},
            {C::Outgoing, field, direction, 60, 15, Radio("전화발신시")},
            {C::Incoming, field + 66, direction, 60, 15, Radio("전화수신시")},
            {C::BothDirections, field + 132, direction, 60, 15, Radio("발신+수신")},
            {1031, 10, moment - 12, width - 20, 1, ThinLine(line)},

            {4066, left, moment, 66, 15, "전화수신"},
            {C::WhenRinging, field, moment, 60, 15, Radio("벨울릴때")},
            {C::WhenAnswered, field + 66, moment, 60, 15, Radio("통화연결후")},
            {C::WhenOver, field + 132, moment, 60, 15, Radio("통화종료후")},
            {4034, 10, missed - 12, width - 20, 1, ThinLine(line)},

            {4071, left, missed, 66, 15, "부재시 팝업"},
            {C::AsksForMissed, field, missed, 36, 15, Radio("사용")},
            {C::KeepsMissed, field + 40, missed, 50, 15, Radio("사용안함")},
            {4113, field + 92, missed, 58, 15, BeforeList()},
            {C::MissedType, field + 152, missed, 74, 15, TypeList()},
            {4114, field + 228, missed, 8, 15, Note(")")},
            {4081, left, missed + row, 300, 15, Note(" * 수/발신 부재 발생 시 팝업을 출력합니다.")},
            {4080, left, missed + 2 * row, 300, 15, Note(" * 사용안함 선택시 부재전화에 대하여 기본값이 저장됩니다.")},
            {4043, 10, minutes - 12, width - 20, 1, ThinLine(line)},

            {4074, left, minutes, 66, 15, "지속시간"},
            {C::Minutes, field, minutes, 30, 15,
             TextField().With(EditSetLimitText, 5).With(EditSetModifyStyle, 0, ES_NUMBER).With(EditSetWindowText, "5", 1)},
            {4077, field + 34, minutes, 12, 15, Note("분")},
            {4076, field + 50, minutes, 120, 15, Note("(입력값 1~30, 초기값:5)")},

            {C::SaveButton, width - 95, 284, 42, 15, Becomes<CESFlatButton>("저장")},
            {C::CancelButton, width - 50, 284, 40, 15, Becomes<CESFlatButton>("취소")},
        });
    return form;
}
