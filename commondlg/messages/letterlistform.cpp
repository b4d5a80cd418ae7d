#include "commondlg/messages/letterlistform.h"

#include "commondlg/messages/MessageList.h"
#include "uibase/dialog/CPagerowMng.h"
#include "uibase/lists/searchfields.h"

namespace letterlist {
namespace {

GridForm ListForm(MessageTab tab) {
    return {.columns = MessageKinds()[tab].columns(lookInList),
            .rows = 10,
            .headLines = BottomLine | BetweenColumns,
            .bodyLines = BottomLine,
            .frame = BottomLine | LeftLine | RightLine};
}

FinishedControl List(MessageTab tab) {
    return Becomes<CGridworkMng>(SearchedList(ListForm(tab)));
}

FinishedControl Pages() {
    return Becomes<CGlidebarMng>().With(SliderSetControlFont, 9, "").With(SliderSetPageCount, MessageList::pageSize);
}

FinishedControl Choice() {
    return Combo();
}

}  // namespace

const DialogForm& Form() {
    static const DialogForm form(
        "문자 수신/발신 내역", 640, 332,
        WithPeriod({
            {4085, 292, 10, 37, 15, "수신번호"},
            {Recipient, 331, 10, 72, 15, NumberField()},
            {filters.senderLabel, 411, 10, 37, 15, "발신번호"},
            {filters.sender, 450, 10, 72, 15, NumberField()},
            {SearchButton, 587, 10, 43, 15, Becomes<CESFlatButton>("검색")},
            {filters.choices[0].label, 10, 27, 37, 15, TextLabel()},
            {filters.choices[0].combo, 50, 27, 57, 15, Choice()},
            {filters.choices[1].label, 116, 27, 37, 15, TextLabel()},
            {filters.choices[1].combo, 155, 27, 57, 15, Choice()},
            {filters.choices[2].label, 221, 27, 37, 15, TextLabel()},
            {filters.choices[2].combo, 260, 27, 64, 15, Choice()},
            {SendAgainButton, 403, 27, 62, 15, Becomes<CESFlatButton>("재발송(즉시)")},
            {CancelButton, 468, 27, 48, 15, Becomes<CESFlatButton>("예약취소")},
            {CodesButton, 519, 27, 65, 15, Becomes<CESFlatButton>("결과 코드표")},
            {ExportButton, 587, 27, 43, 15, Becomes<CESFlatButton>("엑셀")},
            {Tabs, 10, 48, 300, 15, Becomes<CPagerowMng>(static_cast<int>(BandTabs)).With(TabSetControlFont, 10, "")},
            {Summary, 316, 48, 314, 15, RightText("")},
            {SentGrid, 10, 66, 620, 236, List(SentMessages)},
            {ReservedGrid, 10, 66, 620, 236, List(ReservedMessages), true},
            {ReceivedGrid, 10, 66, 620, 236, List(ReceivedMessages), true},
            {SentPages, 10, 307, 570, 15, Pages()},
            {ReservedPages, 10, 307, 570, 15, Pages(), true},
            {ReceivedPages, 10, 307, 570, 15, Pages(), true},
            {CloseButton, 587, 307, 43, 15, Becomes<CESFlatButton>("닫기")},
        }));
    return form;
}

}  // namespace letterlist
