/*
 * Shows the company's callback lines in a grid and saves them as one list. The settings passed to
 * EditedListDialog name the fields to read and edit, and the overrides supply the requests, the
 * cleaned text and the labels. Request builds the head that loading, mode 0, and saving, mode 1,
 * have in common.
 */
#include "settings/lines/CESCallBack.h"

#include "common/formatting.h"
#include "store/options/lists.h"
#include "transactions/callbacks.h"
#include "uibase/dialog/finished.h"
#include "uibase/requests/UserOptions.h"

using namespace tr3013;

namespace {

enum Column { Label, Number, NewLine };

const DialogForm& Form() {
    using C = CESCallBack;
    // Built at the first call and shared by all later dialogs of this class.
    static const DialogForm form = [] {
        GridForm lines{.columns = {{.head = "구분", .rate = 38},
                                   {.head = "회 선",
                                    .rate = 48,
                                    .kind = ColumnKind::Edit,
                                    .field = line::number,
                                    .type = FieldPhoneNumber,
                                    .longest = line::number.width},
                                   {.head = "+", .rate = 14}},
                       .rows = 5,
                       .frame = AllLines,
                       .emptyText = "[+]를 누르면 회선을 추가할 수 있습니다."};
        return DialogForm("콜백회선 등록", 284, 188,
                          {{C::Lines, 10, 8, 264, 148, Becomes<CGridworkMng>(lines)},
                           {C::SaveButton, 232, 163, 42, 15, Becomes<CESFlatButton>("저장")}});
    }();
    return form;
}

void Keep(const std::vector<const KeptRow*>& saved, bool, const CString&) {
    std::vector<_tagESTemplate> lines;
    for (const KeptRow* each : saved) lines.emplace_back().first = each->Text(line::number);
    KeepForAllLines(SetCallBackList, lines);
}

}  // namespace

CESCallBack::CESCallBack()
    : EditedListDialog(Form(), {.item = Lines,
                                .rows = reply::lines,
                                .next = next,
                                .key = line::key,
                                .texts = {{Number, line::number}},
                                .keep = Keep,
                                .addColumn = NewLine,
                                .hasTicks = false}) {}

TrRequest CESCallBack::Request(const char* mode) const {
    TrRequest request(3013, length, m_hWnd);
    // The field is written with its namespace because the parameter hides it.
    request.Text(companyId, m_user.companyId.Text()).Text(userId, m_user.userId.Text()).Text(tr3013::mode, mode);
    return request;
}

std::deque<TrRequest> CESCallBack::SaveRequests(const Records& lines) const {
    Records numbered = lines;
    // Leaving out rows without a number is what removes an emptied line. Only pointers in the copy
    // are erased; the rows themselves stay.
    std::erase_if(numbered, [](const KeptRow* each) { return each->Text(line::number).IsEmpty(); });
    TrRequest request = Request("1");
    request.Number(savedLines.count, 0);
    int order = 0;
    // The order is counted anew: if the second of three lines is emptied, the other two go out as
    // 1 and 2, each with its own key. The count is a local held by reference, so the function must
    // not be used after this call.
    return InBlocks(request, savedLines, numbered, [&order](TrWriter row, const KeptRow& each) {
        row.Text(line::key, each.Text(line::key)).Number(line::order, ++order).Text(line::number, each.Text(line::number));
    });
}

// The column does not matter, as Number is the only one that can be edited.
CString CESCallBack::Typed(int, const CString& text) const {
    return PlainNumber(text);
}

void CESCallBack::OnShown(int row, const KeptRow&) {
    // The label follows the position, not the key: row 0 shows 콜백회선1.
    GridworkSetBodyText(List(), row, Label, CString::Formatted("콜백회선%d", row + 1), -1, 0);
}
