// What is done with the chosen talk.

#include "common/keys.h"
#include "common/RowAt.h"
#include "commondlg/counselling/CESCounselListDlg.h"
#include "commondlg/counselling/counsellistform.h"
#include "commondlg/customers/CESAddUserDlg.h"
#include "store/users.h"
#include "transactions/counselling.h"
#include "transactions/merging.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/unsaved.h"

#include <algorithm>

using namespace counsellist;

namespace {

constexpr const char *saves = "1", *deletes = "2";

}  // namespace

TrRequest CESCounselListDlg::WholeTextRequest(const CString& key) const {
    TrRequest request(9307, tr9307::length, m_hWnd);
    return request.Text(tr9307::key, key), request;
}

void CESCounselListDlg::OnRowClicked(GridCell cell) {
    if (!RowAt(m_talks, cell.row) || cell.row == RowOf(m_chosen)) return;
    KeepDraft();
    Choose(cell.row);
}

CESCounselListDlg::Texts CESCounselListDlg::DraftOf(const Talk& talk) const {
    if (!SameKey(talk.key, m_chosen) || !talk.isWhole) return talk.draft;
    return {TypedText(Title), TypedText(Text)};
}

void CESCounselListDlg::KeepDraft() {
    if (Talk* talk = Chosen()) talk->draft = DraftOf(*talk);
}

void CESCounselListDlg::OpenCard(GridCell cell) {
    const Talk* opened = RowAt(m_talks, cell.row);
    if (!opened) return;
    const CString customer = opened->Row().Text(tr9306::talk::customerKey);
    if (!customer.IsEmpty()) CESAddUserDlg::Show(GetCurrentID(), customer, "");
}

bool CESCounselListDlg::HasUnsaved() const {
    return std::ranges::any_of(m_talks, [this](const Talk& talk) { return DraftOf(talk) != talk.saved; });
}

// Half a text must not be saved over the whole one.
void CESCounselListDlg::Choose(int row) {
    m_chosen = row < 0 ? CString() : m_talks[row].key;
    const Talk* talk = Chosen();
    const auto show = [&](Item label, int column) { PutText(label, talk ? List().GetItemData(row, column, true) : CString()); };
    show(When, Begun);
    show(CustomerName, CustomerColumn);
    show(UserName, UserColumn);
    const bool isWhole = talk && talk->isWhole;
    PutText(Title, talk ? talk->draft.title : CString());
    PutText(Text, isWhole ? talk->draft.text : CString());
    for (const Item edit : {Title, Text}) EditSetEnableEdit(Control<CTypefieldMng>(edit), isWhole);
    if (talk && !isWhole) m_texts.FetchNext(m_chosen);
}

void CESCounselListDlg::Save() {
    const Talk* talk = Chosen();
    if (!talk || !talk->isWhole) return;
    Change(saves, DraftOf(*talk), "변경된 내역을 저장 하시겠습니다?");
}

void CESCounselListDlg::Delete() {
    if (Chosen()) Change(deletes, {}, "선택된 내역을 삭제 하시겠습니다?");
}

void CESCounselListDlg::Change(const char* mode, const Texts& texts, const char* question) {
    namespace field = tr9306::talk;
    const TrRow row = Chosen()->Row();
    TrRequest request(9305, tr9305::length, m_hWnd);
    request.Text(tr9305::mode, mode).Text(tr9305::key, m_chosen).Text(tr9305::companyId, m_user.companyId.Text());
    request.Text(tr9305::userKey, row.Text(field::userKey)).Text(tr9305::userKeyAgain, row.Text(field::userKey));
    request.Text(tr9305::customerKey, row.Text(field::customerKey)).Text(tr9305::division, row.Text(field::division));
    request.Text(tr9305::direction, row.Text(field::direction)).Text(tr9305::type, row.Text(field::type));
    for (std::size_t level = 0; level < std::size(field::levels); ++level)
        request.Text(tr9305::levels[level], row.Text(field::levels[level]));
    request.Text(tr9305::title, texts.title).Text(tr9305::text, texts.text);
    Talk shown = *Chosen();
    shown.draft = DraftOf(shown);
    if (Confirms(*this, question)) MergeTitle(request, shown);
}

// A colleague may have changed one of the two since they were shown. The title comes with the list alone.
void CESCounselListDlg::MergeTitle(const TrRequest& change, const Talk& shown) {
    namespace field = tr9306::talk;
    const TrRow row = shown.Row();
    const CString day = row.Text(field::moment).Left(8);
    TrRequest request(9306, tr9306::length, m_hWnd);
    request.Text(tr9306::companyId, m_user.companyId.Text()).Text(tr9306::from, day).Text(tr9306::to, day);
    for (const Field code :
         {tr9306::userKey, tr9306::division, tr9306::type, tr9306::levels[0], tr9306::levels[1], tr9306::levels[2]})
        request.Text(code, "0");
    request.Text(tr9306::direction, row.Text(field::direction));
    request.Text(tr9306::searchField, "0").Text(tr9306::searchText, row.Text(field::customerName));
    m_saving.Look(request, tr9306::next, [this, change, shown](const std::vector<TrReply>& blocks) {
        const std::vector<TrRow> talks = AllRows(blocks, tr9306::talks);
        const auto now = std::ranges::find_if(talks, HasKey(shown.key), [](const TrRow& talk) { return talk.Text(field::key); });
        TrRequest merged = change;
        if (now == talks.end() || Merge(merged, tr9305::title, shown.saved.title, now->Text(field::title)))
            MergeText(merged, shown);
    });
}

void CESCounselListDlg::MergeText(const TrRequest& change, const Talk& shown) {
    m_saving.Look(WholeTextRequest(shown.key), [this, change, shown](const TrReply& now) {
        TrRequest merged = change;
        if (Merge(merged, tr9305::text, shown.saved.text, now.Text(tr9307::reply::text))) Send(merged, shown.draft);
    });
}

// False: the user leaves it as it is now.
bool CESCounselListDlg::Merge(TrRequest& change, Field field, const CString& shown, const CString& now) const {
    const std::optional<CString> text = TextToSave(*this, shown, change.Row().Text(field), now);
    if (text) change.Text(field, *text);
    return text.has_value();
}

void CESCounselListDlg::Send(const TrRequest& change, const Texts& typed) {
    m_saving.Send({change}, [this, typed](SaveEnd end, const SavedRequests& saved) {
        if (end == SaveEnd::Done) OnChanged(saved.front().request.Row(), typed);
    });
}

void CESCounselListDlg::OnChanged(const TrRow& change, const Texts& typed) {
    const bool isDeleted = change.Text(tr9305::mode) == deletes;
    const CString changed = change.Text(tr9305::key);
    const int row = RowOf(changed);
    const bool isTypedOn = row >= 0 && !isDeleted && DraftOf(m_talks[row]) != typed;
    if (row >= 0 && isDeleted) {
        m_talks.erase(m_talks.begin() + row);
        GridworkDeleteItem(List(), row, 1, 1);
        PutText(Count, CString::Formatted("%d 건", static_cast<int>(m_talks.size())));
    } else if (row >= 0) {
        Talk& talk = m_talks[row];
        talk.saved = {change.Text(tr9305::title), change.Text(tr9305::text)};
        if (!isTypedOn) talk.draft = talk.saved;
        GridworkSetBodyAutoText(List(), row, TitleColumn, talk.saved.title, -1, 0);
    }
    if (SameKey(changed, m_chosen) && !isTypedOn) Choose(-1);
    Mention(isDeleted ? "삭제 완료 하였습니다." : "저장 완료 하였습니다.");
}
