#include "settings/lines/LineChoiceDialog.h"

#include "common/keys.h"
#include "store/process.h"
#include "store/records.h"
#include "transactions/lines.h"
#include "transactions/longlists.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/listeditems.h"

#include <algorithm>
#include <iterator>
#include <utility>

using namespace tr2008;

namespace {

constexpr int width = 377, height = 273, listWidth = 160, right = width - 10 - listWidth, listHeight = 216;

GridForm ListForm(const char* emptyText, bool ticksAll) {
    return {.columns = {{.rate = 10, .kind = ColumnKind::Check, .ticksAll = ticksAll},
                        {.head = "이름", .rate = 35, .field = line::name},
                        {.head = "아이디", .rate = 55, .field = line::userId}},
            .frame = AllLines,
            .emptyText = emptyText};
}

FinishedControl ListName(const char* text) {
    return TextLabel(text).With(LabelSetControlFont, 11, "");
}

const DialogForm& Form() {
    using C = LineChoiceDialog;
    static const DialogForm form(
        "", width, height,
        {
            {C::LinesName, 10, 6, listWidth, 14, ListName("내선번호")},
            {C::ChosenName, right, 6, listWidth, 14, ListName("지정번호")},
            {C::Lines, 10, 22, listWidth, listHeight, Becomes<CGridworkMng>(ListForm("다른 회선이 없습니다.", true))},
            {C::TakeButton, width / 2 - 14, 106, 28, 20, IconButton("btn_right", "추가")},
            {C::RemoveButton, width / 2 - 14, 136, 28, 20, IconButton("btn_left", "삭제")},
            {C::Chosen, right, 22, listWidth, listHeight, Becomes<CGridworkMng>(ListForm("지정된 회선이 없습니다.", false))},
            {C::SaveButton, width - 97, height - 25, 42, 15, Becomes<CESFlatButton>("저장")},
            {C::CloseButton, width - 52, height - 25, 42, 15, Becomes<CESFlatButton>("닫기")},
        });
    return form;
}

}  // namespace

const MessageTable& LineChoiceDialog::Messages() const {
    using C = LineChoiceDialog;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, &C::OnChosen)
                                          .On(WM_SERVER_REPLY, 2004, &C::OnLines)
                                          .On(WM_BUTTON_CLICK, TakeButton, &C::Take)
                                          .On(WM_BUTTON_CLICK, RemoveButton, &C::Remove)
                                          .On(WM_BUTTON_CLICK, SaveButton, &C::Save)
                                          .On(WM_BUTTON_CLICK, CloseButton, &C::CloseDialog);
    return table;
}

LineChoiceDialog::LineChoiceDialog(const Records& records, Owner owner, CWnd* parent)
    : CESBaseDlgEx(Form(), parent),
      m_records(records),
      m_owner(std::move(owner)),
      m_lines(line::userKey, lines.rowLength),
      m_chosen(line::userKey, lines.rowLength) {
    m_title = records.title;
}

BOOL LineChoiceDialog::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    m_lines.ShowIn(Control<CGridworkMng>(Lines));
    m_chosen.ShowIn(Control<CGridworkMng>(Chosen));
    constexpr COLORREF white = RGB(255, 255, 255);
    for (const Item list : {Lines, Chosen}) GridworkSetBodyBackColor(GetDlgItem(list), 1, white, white);
    EnableControl(SaveButton, false);
    if (!m_owner.mayChange) ShowOnly();
    CenterWindow(GetParent() ? GetParent() : GetMainFrame());
    if (m_owner.mayChange) {
        _ESUserInfo owner = m_user;
        owner.userId = m_owner.userId;
        m_question.Ask(CompanyUsersRequest(owner, m_hWnd));
    } else {
        AskForChosen();
    }
    return TRUE;
}

void LineChoiceDialog::ShowOnly() {
    CRect place = GetDlgItem(Lines)->GetWindowRect();
    ScreenToClient(place);
    PutText(LinesName, "지정번호");
    for (const Item item : {ChosenName, Lines, TakeButton, RemoveButton, SaveButton}) GetDlgItem(item)->ShowWindow(SW_HIDE);
    GetDlgItem(Chosen)->SetWindowPos(nullptr, place.left, place.top, 0, 0, SWP_NOSIZE | SWP_NOZORDER);

    // The window becomes as narrow as the one list that is left.
    CRect close = GetDlgItem(CloseButton)->GetWindowRect();
    ScreenToClient(close);
    const CRect window = GetWindowRect();
    const int less = close.right - place.right;
    GetDlgItem(CloseButton)->SetWindowPos(nullptr, close.left - less, close.top, 0, 0, SWP_NOSIZE | SWP_NOZORDER);
    SetWindowPos(nullptr, 0, 0, window.Width() - less, window.Height(), SWP_NOMOVE | SWP_NOZORDER);
}

// One's own line isn't offered.
void LineChoiceDialog::OnLines(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    std::vector<TrRow> others = reply.Rows(tr2004::users);
    std::erase_if(others, [this](const TrRow& user) { return SameKey(user.Text(tr2004::user::userKey), m_user.userKey.Text()); });
    m_lines.Add(others);
    if (reply.HasMore(tr2004::next))
        m_question.AskForMore(tr2004::next, reply);
    else
        AskForChosen();
}

void LineChoiceDialog::AskForChosen() {
    TrRequest request(m_records.list, length, m_hWnd);
    request.Text(userKey, m_owner.userKey).Text(companyId, m_user.companyId.Text()).Text(userId, m_owner.userId);
    m_question.Ask(request);
}

void LineChoiceDialog::OnChosen(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    m_chosen.Add(reply.Rows(lines));
    if (reply.HasMore(next)) return void(m_question.AskForMore(next, reply));
    m_saved = ChosenKeys();
    m_isLoaded = true;
    EnableControl(SaveButton, true);
}

// Those that are chosen already keep their tick.
void LineChoiceDialog::Take() {
    CGridworkMng& list = Control<CGridworkMng>(Lines);
    std::vector<int> taken = TickedRows(list);
    std::erase_if(taken, [this](int row) { return m_chosen.Has(m_lines.At(row)->Text(line::userKey)); });
    m_lines.CopyTickedTo(m_chosen);
    for (const int row : taken) GridworkSetBodyCheckBox(list, row, 0, 0, 0);
    TickHeadAsAll(list);
}

void LineChoiceDialog::Remove() {
    m_chosen.RemoveTicked();
}

bool LineChoiceDialog::HasUnsaved() const {
    return m_isLoaded && !std::ranges::equal(m_saved, ChosenKeys(), SameKey);
}

std::vector<const KeptRow*> LineChoiceDialog::ChosenLines() const {
    std::vector<const KeptRow*> chosen;
    for (int row = 0; row < m_chosen.Count(); ++row) chosen.push_back(m_chosen.At(row));
    return chosen;
}

std::vector<CString> LineChoiceDialog::ChosenKeys() const {
    std::vector<CString> keys;
    for (const KeptRow* chosen : ChosenLines()) keys.push_back(chosen->Text(line::userKey));
    return keys;
}

TrRequest LineChoiceDialog::SaveRequest(const char* step) const {
    TrRequest request(m_records.save, tr2009::length, m_hWnd);
    request.Text(tr2009::userKey, m_owner.userKey).Text(tr2009::companyId, m_user.companyId.Text());
    request.Text(tr2009::userId, m_owner.userId).Text(tr2009::step, step);
    return request;
}

// The first request empties the list.
void LineChoiceDialog::Save() {
    const std::vector<const KeptRow*> chosen = ChosenLines();
    std::deque<TrRequest> requests{SaveRequest("1")};
    TrRequest head = SaveRequest("2");
    head.Text(trheader::more, "0");
    if (!chosen.empty())
        std::ranges::move(InBlocks(head, tr2009::lines, static_cast<int>(chosen.size()),
                                   [&](TrWriter row, int index) { row.Text(line::userKey, chosen[index]->Text(line::userKey)); }),
                          std::back_inserter(requests));
    const auto hear = [this, sent = ChosenKeys()](SaveEnd end, const SavedRequests&) {
        if (end != SaveEnd::Done) return;
        m_saved = sent;
        Mention("정상처리 되었습니다");
    };
    m_saving.Send(std::move(requests), hear, WhenSaved());
}
