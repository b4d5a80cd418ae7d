/*
 * Builds the form of the customer's card as one list of controls, group by group from top to
 * bottom. A FormRow passed by reference carries the current height from one group to the next, so
 * Form must add the groups that take it in the order of the window. The user's own items at the
 * right have fixed heights and leave it alone. The typing limits come from the field widths of
 * tr2012, so a change of those widths changes what fits into the card.
 */
#include "commondlg/customers/cardform.h"

#include "drawing/gdi/Paintkit.h"
#include "transactions/customers.h"
#include "uibase/dialog/CPagerowMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/MaskedField.h"

namespace card {
namespace {

constexpr short quietGround = 65;
// Horizontal places for three pairs of label and field: at the left edge, beside it, and the own
// items at the far right.
constexpr int left = 11, leftField = 51, middle = 226, middleField = 262, right = 405, rightField = 469;

FinishedControl FieldFor(Field field) {
    return TextField().With(EditSetLimitText, field.width);
}

FinishedControl NumberField(Field field) {
    return FieldFor(field).With(TakeOnlyNumbers);
}

std::vector<FormControl> CustomerControls(FormRow& row) {
    // Copied before row moves, so the second column starts level with the name at 57 and goes down
    // by itself to 133, while row goes on to 171. The frame stands last in the list because its
    // height needs that final row: 171 - 23 = 148, which takes it from 44 to 192.
    FormRow beside = row;
    return {
        {4098, left, row, 38, 15, "이름"},
        {Name, leftField, row, 130, 15, FieldFor(tr2012::name)},
        {4099, left, ++row, 38, 15, "그룹"},
        {CustomerGroup, leftField, row, 130, 15, Combo()},
        {4100, left, ++row, 38, 15, "대표전화"},
        {Phone, leftField, row, 130, 15, NumberField(tr2012::phone)},
        {CallPhoneButton, 184, row, 15, 15, IconButton("grid_call", "전화걸기")},
        {4101, left, ++row, 38, 15, "휴대전화"},
        {Mobile, leftField, row, 130, 15, NumberField(tr2012::mobile)},
        {CallMobileButton, 184, row, 15, 15, IconButton("grid_call", "전화걸기")},
        {MessageButton, 202, row, 15, 15, IconButton("grid_letter", "문자발송")},
        {4113, left, ++row, 38, 15, "팩스"},
        {Fax, leftField, row, 130, 15, NumberField(tr2012::fax)},
        {4115, middle, beside, 34, 15, "회사명"},
        {CompanyName, middleField, beside, 124, 15, FieldFor(tr2012::companyName)},
        {4116, middle, ++beside, 34, 15, "부서명"},
        {Department, middleField, beside, 124, 15, FieldFor(tr2012::department)},
        {4117, middle, ++beside, 34, 15, "직책명"},
        {JobTitle, middleField, beside, 124, 15, FieldFor(tr2012::title)},
        {4114, middle, ++beside, 34, 15, "이메일"},
        {Email, middleField, beside, 124, 15, FieldFor(tr2012::email)},
        {4118, middle, ++beside, 34, 15, "등록일"},
        {Registered, middleField, beside, 124, 15, TextLabel().With(LabelSetLabelBackColor, ESGDIGetColor(quietGround), 0)},
        {4109, left, ++row, 38, 15, "주소"},
        {Address1, leftField, row, 60, 15, FieldFor(tr2012::address1)},
        {Address2, 114, row, 272, 15, FieldFor(tr2012::address2)},
        {Address3, leftField, ++row, 335, 15, FieldFor(tr2012::address3)},
        {4090, 3, 44, 391, row - 23, GroupBox("고객정보")},
    };
}

std::vector<FormControl> MessageControls(FormRow& row) {
    // += moves by pixels, ++ by the step of 19. From 171 the frame comes to 197 and ends at 247,
    // level with the frame of the own items (114 + 133).
    return {
        {4125, 3, row += 26, 391, 50, GroupBox("문자발송")},
        {4126, left, row += 12, 30, 15, "발송"},
        {FirstTemplate, leftField, row, 40, 15, Becomes<CESFlatButton>("기본1")},
        {SecondTemplate, 94, row, 40, 15, Becomes<CESFlatButton>("기본2")},
        {OwnText, 137, row, 48, 15, Becomes<CESFlatButton>("직접입력")},
        {Refuses, left, ++row, 110, 15,
         Button(CheckButton, "문자 수신거부 고객")
             .With(ButtonSetFontBold, 1)
             .With(ButtonSetUseDspFocus, 0)
             .With(ButtonSetBtnTextColor, 0x1618DB, 0x1618DB, 0)},
        {RefusedSince, 125, row, 180, 15, TextLabel("등록일시 :")},
    };
}

std::vector<FormControl> OwnControls() {
    std::vector<FormControl> controls{{4132, 397, 114, 197, 133, GroupBox("사용자 지정항목")}};
    // Value 2 gets y 174, label 4084 and field 4085. A sixth value would take 4090, the number of
    // the customer frame, and would reach below 247, so there is room for five.
    for (int value = 0; value < tr2012::ownValues; ++value) {
        const int y = 130 + 22 * value;
        controls.push_back({OwnLabel(value), right, y, 62, 15, ""});
        controls.push_back({OwnField(value), rightField, y, 117, 15, FieldFor(tr2012::firstOwnValue)});
    }
    return controls;
}

std::vector<FormControl> LowerControls(FormRow& row) {
    // The memo and the places for history and talks share one rectangle under the tabs, so row
    // stays put between them. The 204 then clears their height of 200.
    return {
        {Tabs, 3, row += 26, 591, 17, Becomes<CPagerowMng>(FolderTabs).With(TabSetControlFont, 9, "")},
        {CompanyMemo, 3, row += 21, 591, 200,
         LinesField(tr2012::memo.width).With(EditSetInitailText, "기업정보등의 메모사항을 입력합니다.(최대 2,000자)")},
        {HistoryPlace, 3, row, 591, 200, ""},
        {TalksPlace, 3, row, 591, 200, ""},
        {DeleteButton, 3, row += 204, 42, 15, Becomes<CESFlatButton>("삭제")},
        {SaveButton, 507, row, 42, 15, Becomes<CESFlatButton>("저장")},
        {CloseButton, 552, row, 42, 15, Becomes<CESFlatButton>("취소")},
    };
}

}  // namespace

const DialogForm& Form() {
    static const DialogForm form = [] {
        FormRow row(57, 19);
        std::vector<FormControl> controls{{CallPlace, 3, 4, 391, 36, ""}};
        const auto add = [&controls](const std::vector<FormControl>& more) {
            for (const FormControl& control : more) controls.push_back(control);
        };
        add(CustomerControls(row));
        add(MessageControls(row));
        add({{NumbersPlace, 400, 6, 194, 104, ""}});
        add(OwnControls());
        add(LowerControls(row));
        // row now stands at the bottom buttons, 479. Adding 20 covers their height of 15 and a
        // margin of 5.
        return DialogForm("고객정보 및 전화목록", 597, row + 20, std::move(controls));
    }();
    return form;
}

}  // namespace card
