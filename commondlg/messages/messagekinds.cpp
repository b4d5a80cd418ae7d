#include "commondlg/messages/messagekinds.h"

#include "transactions/messages.h"
#include "uibase/dialog/shown.h"

using namespace tr3024;

namespace {

constexpr short editMark = 29, pictureMark = 31;  // of the grid's images
constexpr int none = -1;
using Show = std::function<GridValue(const TrRow&)>;

Show Text(Field field) {
    return [field](const TrRow& row) { return GridValue(row.Text(field)); };
}

Show Coded(Field field, std::vector<const char*> names) {
    return [field, names = std::move(names)](const TrRow& row) {
        const CString code = row.Text(field);
        const auto place = static_cast<std::size_t>(std::atoi(code));
        return GridValue(!code.IsEmpty() && place < names.size() ? names[place] : "");
    };
}

// 24.01.05 and 09:30:00
Show Moment(Field date, Field time, char dateMark, const char* between) {
    return [=](const TrRow& row) {
        CString day = FormattedField(row.Text(date), FieldDate);
        if (row.Moment(date).IsEmpty()) return GridValue();
        day.Replace('/', dateMark);
        return GridValue(day.Mid(2) + between + FormattedField(row.Text(time), FieldTime));
    };
}

Show WholeText() {
    return [](const TrRow& row) {
        GridValue value(row.Text(message::text));
        value.text.Remove('\r');
        value.tip = value.text;
        return value;
    };
}

template <class Known>
Show Mark(CodeField<Known> field, Known marked, short image) {
    return [=](const TrRow& row) { return row.Meaning(field) == marked ? GridValue::Image(image) : GridValue(); };
}

// Who has no name goes by the number.
GridValue CustomerName(const TrRow& row) {
    const CString name = row.Text(message::customerName), digits = PlainNumber(name);
    return digits == row.Text(message::recipient) ? ShownNumber(digits) : ShownName(name);
}

GridValue ReceivedKind(const TrRow& row) {
    if (row.Text(message::kind) == "0") return row.Text(message::hasMore) == "0" ? "SMS" : "LMS";
    return Coded(message::kind, {"", "SMS", "LMS", "MMS"})(row);
}

GridValue SentPicture(const TrRow& row) {
    const bool hasPicture = row.Meaning(message::kind) == SentAs::Mms && row.Meaning(message::phoneKind) == SendingPhone::Mobile;
    return hasPicture ? GridValue::Image(pictureMark) : GridValue();
}

Show OwnNumber(Field field, bool isMasked) {
    if (isMasked) return NumberIn(field);
    return [field](const TrRow& row) { return GridValue(FormattedField(row.Text(field), FieldPhoneNumber)); };
}

const std::vector<const char*> phoneKinds{"일반전화", "업무휴대폰"}, kinds{"", "SMS", "LMS", "MMS"};
const std::vector<const char*> states{"성공", "대기", "실패", "취소"}, reservations{"전체", "예약", "취소"};

std::vector<GridColumn> SentColumns(const MessageLook& look) {
    const auto moment = [&](Field date, Field time) { return Moment(date, time, look.dateMark, look.beforeTime); };
    return {
        {.head = "전화구분", .rate = 8, .value = Coded(message::phoneKind, phoneKinds)},
        {.head = "구분", .rate = 4, .value = Coded(message::kind, kinds)},
        {.head = "발송일시", .rate = 8, .kind = ColumnKind::Lines, .value = moment(message::sentDate, message::sentTime)},
        {.head = "발신자명", .rate = 6, .value = Text(message::senderName)},
        {.head = "상태", .rate = 5, .value = Coded(message::status, states)},
        {.head = "수신일시", .rate = 8, .kind = ColumnKind::Lines, .value = moment(message::receivedDate, message::receivedTime)},
        {.head = "결과", .rate = 5, .value = Text(message::result)},
        {.head = "수신번호", .rate = 11, .value = NumberIn(message::recipient)},
        {.head = "고객명", .rate = 14, .align = ColumnAlign::Left, .value = CustomerName},
        {.head = "내용",
         .rate = 20,
         .align = ColumnAlign::Left,
         .kind = ColumnKind::Lines,
         .value = WholeText(),
         .hasLongText = true},
        {.head = "이미지", .rate = 5, .value = SentPicture},
        {.head = "재발송", .rate = 6, .kind = ColumnKind::Check, .value = Text({})}};
}

std::vector<GridColumn> ReservedColumns(const MessageLook& look) {
    const auto moment = [&](Field date, Field time) { return Moment(date, time, look.dateMark, look.beforeTime); };
    return {
        {.head = "구분", .rate = 4, .value = Coded(message::kind, kinds)},
        {.head = "등록일시",
         .rate = 6,
         .kind = ColumnKind::Lines,
         .value = moment(message::registeredDate, message::registeredTime)},
        {.head = "예약구분", .rate = 6, .value = Coded(message::reservation, reservations)},
        {.head = "예약일시", .rate = 6, .kind = ColumnKind::Lines, .value = moment(message::reservedDate, message::reservedTime)},
        {.head = "발신자명", .rate = 6, .value = Text(message::senderName)},
        {.head = "수신번호", .rate = 11, .value = NumberIn(message::recipient)},
        {.head = "고객명", .rate = 10, .align = ColumnAlign::Left, .value = CustomerName},
        {.head = "내용",
         .rate = 24,
         .align = ColumnAlign::Left,
         .kind = ColumnKind::Lines,
         .value = WholeText(),
         .hasLongText = true},
        {.head = "상태", .rate = 5, .value = Coded(message::status, states)},
        {.head = "결과", .rate = 5, .value = Text(message::result)},
        {.head = "수신일시", .rate = 6, .kind = ColumnKind::Lines, .value = moment(message::receivedDate, message::receivedTime)},
        {.head = "예약수정", .rate = 6, .value = Mark(message::status, MessageState::Waits, editMark)},
        {.head = "재발송", .rate = 5, .kind = ColumnKind::Check, .value = Text({})}};
}

std::vector<GridColumn> ReceivedColumns(const MessageLook& look) {
    return {{.head = "전화구분", .rate = 8, .value = Coded(message::phoneKind, phoneKinds)},
            {.head = "수신일시", .rate = 13, .value = Moment(message::receivedDate, message::receivedTime, look.dateMark, " ")},
            {.head = "구분", .rate = 5, .value = ReceivedKind},
            {.head = "수신번호", .rate = 10, .value = OwnNumber(message::recipient, look.masksOwnNumbers)},
            {.head = "발신번호", .rate = 10, .value = NumberIn(message::sender)},
            {.head = "고객명", .rate = 15, .align = ColumnAlign::Left, .value = NameIn(message::customerName)},
            {.head = "내용",
             .rate = 32,
             .align = ColumnAlign::Left,
             .kind = ColumnKind::Lines,
             .value = WholeText(),
             .hasLongText = true},
            {.head = "이미지", .rate = 7, .value = Mark(message::kind, SentAs::Mms, pictureMark)}};
}

CString SentSummary(const TrReply& page) {
    return CString::Formatted("[총건수 : %d건, 단문 : %d건, 장문 : %d건, 그림 : %d건]", page.Number(reply::total),
                              page.Number(reply::smsCount), page.Number(reply::lmsCount), page.Number(reply::mmsCount));
}
CString ReservedSummary(const TrReply& page) {
    return CString::Formatted("[전체 : %d건, 예약 : %d건, 취소 : %d건]", page.Number(reply::total),
                              page.Number(reply::reservedCount), page.Number(reply::cancelledCount));
}
CString ReceivedSummary(const TrReply& page) {
    return CString::Formatted("[건수 : %d건]", page.Number(reply::total));
}

}  // namespace

const std::array<MessageKind, messageTabs>& MessageKinds() {
    static const MessageFilter state{"전송상태", status, {"전체", "성공", "대기", "실패"}};
    static const MessageFilter length{"문자구분", kind, {"전체", "단문", "장문", "그림"}};
    static const MessageFilter phone{"전화구분", phoneKind, {"전체", "일반전화", "업무휴대폰"}};
    static const MessageFilter reserved{"예약구분", reservation, {"전체", "예약", "취소"}};
    static const std::array<MessageKind, messageTabs> all{{
        {.letter = "S",
         .name = "일반발송",
         .fileName = "문자일반발송내역",
         .filters = {state, length, phone},
         .columns = SentColumns,
         .textColumn = 9,
         .imageColumn = 10,
         .editColumn = none,
         .choiceColumn = 11,
         .summary = SentSummary},
        {.letter = "A",
         .name = "예약발송",
         .fileName = "문자예약발송내역",
         .filters = {state, reserved},
         .columns = ReservedColumns,
         .textColumn = 7,
         .imageColumn = none,
         .editColumn = 11,
         .choiceColumn = 12,
         .summary = ReservedSummary},
        {.letter = "R",
         .name = "문자수신",
         .fileName = "문자수신내역",
         .filters = {phone, length},
         .columns = ReceivedColumns,
         .textColumn = 6,
         .imageColumn = 7,
         .editColumn = none,
         .choiceColumn = none,
         .summary = ReceivedSummary},
    }};
    return all;
}
