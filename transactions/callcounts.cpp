/*
 * Works out where the fields of twenty similar counting transactions lie. LayoutOf picks a row of
 * subjects and one of its four codes, then adds up widths to place the fields of a target and of a
 * counted row.
 */
#include "transactions/callcounts.h"

CString DepartmentId(const CString& code, const CString& upperCode) {
    // Padding the code to four characters makes the upper code start at 5: "01" and "000" give
    // "U01  000". A longer code is not cut and would push it on.
    return CString::Formatted("U%-4s%s", code.GetString(), upperCode.GetString());
}

namespace callcounts {
namespace {

// In the order of CountedBy and CountedOver.
struct Subject {
    int codes[4];
    bool hasBlankBehind[4];
    bool hasResults;
    int keyWidth, nameWidth, counts;
};
// The enum values index this directly, so their order decides the transaction: Department over
// HoursOfDay is row 0, column 2, hence 6316.
constexpr Subject subjects[] = {
    {{6305, 6315, 6316, 6325}, {false, true, true, true}, true, 10, 40, 2},
    {{6301, 6311, 6312, 6321}, {true, true, true, true}, true, 11, 40, 2},
    {{6307, 6317, 6318, 6327}, {false, false, true, false}, true, 20, 40, 2},
    {{6302, 6313, 6314, 6322}, {false, true, true, true}, false, 11, 40, 1},
    {{6701, 6711, 6712, 6721}, {false, true, true, false}, false, 5, 30, 2},
};

constexpr int countWidth = 10, unitWidth = 10, hourWidth = 2;
constexpr int targetCountWidth = 5;

}  // namespace

Layout LayoutOf(CountedBy by, CountedOver over) {
    const Subject& subject = subjects[static_cast<int>(by)];
    const int search = static_cast<int>(over);
    Layout layout{};
    layout.code = subject.codes[search];
    layout.hasResults = subject.hasResults;

    // Without results the targets move up into their place: the count is at 190 instead of 199.
    const Field targetCount{subject.hasResults ? results.offset + results.width : results.offset, targetCountWidth};
    layout.targets = {.count = targetCount,
                      .first = targetCount.offset + targetCount.width,
                      .rowLength = subject.keyWidth,
                      .behind = subject.hasBlankBehind[search],
                      .plainCount = true};
    layout.target = {0, subject.keyWidth};

    int end = 0;
    // Each call takes the next bytes of the row, so the calls below must keep the order of the
    // fields.
    const auto behind = [&end](int width) {
        const Field field{end, width};
        end += width;
        return field;
    };
    layout.key = behind(subject.keyWidth);
    if (over == CountedOver::EachUnit || over == CountedOver::TwoUnits) layout.unit = behind(unitWidth);
    layout.name = behind(subject.nameWidth);
    if (over == CountedOver::HoursOfDay) {
        layout.firstHour = behind(hourWidth);
        layout.lastHour = behind(hourWidth);
    }
    layout.received = behind(countWidth);
    if (subject.counts == 2) layout.sent = behind(countWidth);
    layout.hourLength = subject.counts * countWidth;
    // Only the first hour was placed above; the other 23 just lengthen the row. For departments
    // that is 74 + 23 * 20 = 534 bytes.
    if (over == CountedOver::HoursOfDay) end += (hours - 1) * layout.hourLength;
    layout.rows = {rowCount, replyLength, end};
    return layout;
}

}  // namespace callcounts
