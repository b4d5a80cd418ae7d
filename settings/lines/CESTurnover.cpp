#include "settings/lines/CESTurnover.h"

#include "common/formatting.h"
#include "store/options/lists.h"
#include "transactions/callbacks.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

using namespace tr3012;

namespace {

enum Column { Tick, Number, Password, Name, NewLine };

const DialogForm& Form() {
    using C = CESTurnover;
    static const DialogForm form = [] {
        constexpr ColumnAlign left = ColumnAlign::Left;
        GridForm lines{.columns = {{.rate = 5, .kind = ColumnKind::Check},
                                   {.head = "회 선",
                                    .rate = 24,
                                    .align = left,
                                    .kind = ColumnKind::Edit,
                                    .field = line::number,
                                    .type = FieldPhoneNumber,
                                    .longest = line::number.width},
                                   {.head = "비밀번호",
                                    .rate = 19,
                                    .align = left,
                                    .kind = ColumnKind::Password,
                                    .field = line::password,
                                    .longest = line::password.width},
                                   {.head = "명 칭",
                                    .rate = 39,
                                    .align = left,
                                    .kind = ColumnKind::Edit,
                                    .field = line::name,
                                    .longest = line::name.width},
                                   {.head = "+", .rate = 13}},
                       .rows = 7,
                       .frame = AllLines,
                       .emptyText = "[+]를 누르면 회선을 추가할 수 있습니다."};
        return DialogForm("멀티번호 회선설정", 330, 172,
                          {{C::Lines, 10, 8, 310, 132, Becomes<CGridworkMng>(lines)},
                           {C::DeleteButton, 10, 147, 52, 15, Becomes<CESFlatButton>("선택 삭제")},
                           {C::SaveButton, 268, 147, 52, 15, Becomes<CESFlatButton>("선택 저장")}});
    }();
    return form;
}

void Keep(const std::vector<const KeptRow*>& saved, bool, const CString& userId) {
    std::vector<_tagESTemplate> lines;
    for (const KeptRow* each : saved) lines.push_back(ReadFurtherLine(each->Row()));
    SetTurnOverList(userId, lines);
}

}  // namespace

CESTurnover::CESTurnover()
    : EditedListDialog(Form(), {.item = Lines,
                                .rows = reply::lines,
                                .next = next,
                                .key = line::key,
                                .texts = {{Number, line::number}, {Password, line::password}, {Name, line::name}},
                                .keep = Keep,
                                .addColumn = NewLine}) {}

TrRequest CESTurnover::ListRequest() const {
    return FurtherLinesRequest(m_user, m_hWnd);
}

std::deque<TrRequest> CESTurnover::Requests(const char* mode, const Records& lines) const {
    TrRequest request = ListRequest();
    request.Text(tr3012::mode, mode);
    return InBlocks(request, savedLines, lines, [](TrWriter row, const KeptRow& each) {
        constexpr Field all{0, savedLines.rowLength};
        row.Bytes(all, each.Row().Bytes(all));
    });
}

CString CESTurnover::Typed(int column, const CString& text) const {
    return column == Number ? PlainNumber(text) : text;
}

bool CESTurnover::MayDelete(Records&) {
    return Confirms(*this, "삭제하시겠습니까?");
}
