#include "phonedlg/messaging/automatic/rulesform.h"

#include "platform/controls/standard.h"
#include "platform/paint/CDC.h"
#include "uibase/dialog/finished.h"

namespace rulesform {
namespace {

constexpr int step = 17, labelWidth = 44;

}  // namespace

int AddOwner(std::vector<FormControl>& controls, int x, int y) {
    controls.push_back({4060, x, y, 62, 13, "서비스 전화번호 :"});
    controls.push_back({UserId, x + 64, y, 70, 13, RightText("")});
    controls.push_back({OwnerNumber, x + 138, y, 90, 13, TextLabel()});
    return y + step;
}

int AddRules(std::vector<FormControl>& controls, int x, int y) {
    const int left = x + labelWidth;
    controls.push_back({4067, x, y, labelWidth, 13, "발송옵션"});
    controls.push_back({SendsAtOnce, left, y, 46, 13, Button(RadioButton, "자동발송")});
    controls.push_back({AsksFirst, left + 50, y, 54, 13, Button(RadioButton, "확인후 발송")});
    controls.push_back({4070, left + 106, y, 124, 13, "(문자발송화면을 띄워서 확인발송)"});
    y += step;
    controls.push_back({4074, x, y, labelWidth, 13, "요일설정"});
    constexpr const char* names[] = {"월", "화", "수", "목", "금", "토", "일"};
    for (int i = 0; i < 7; ++i) controls.push_back({weekdays[i], left + i * 26, y, 24, 13, Button(CheckButton, names[i])});
    y += step;
    controls.push_back({4082, x, y, labelWidth, 13, "시간설정"});
    controls.push_back({From, left, y - 1, 34, 15, TextField().With(EditSetLimitText, 5)});
    controls.push_back({4084, left + 38, y, 40, 13, "시 부터 ~"});
    controls.push_back({To, left + 80, y - 1, 34, 15, TextField().With(EditSetLimitText, 5)});
    controls.push_back({4035, left + 118, y, 40, 13, "시 까지"});
    y += step;
    controls.push_back({4089, x, y, labelWidth, 13, "일발송량"});
    controls.push_back(
        {DailyLimit, left, y - 1, 34, 15, TextField().With(EditSetLimitText, 3).With(EditSetModifyStyle, 0, ES_NUMBER)});
    controls.push_back({4091, left + 38, y, 120, 13, "건 (하루 발송건수 설정)"});
    return y + step;
}

}  // namespace rulesform
