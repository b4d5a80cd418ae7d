#include "notices/pages/CESNoticeAdv.h"

#include "common/days.h"
#include "common/RowAt.h"
#include "notices/list/noticelist.h"
#include "notices/pages/advform.h"
#include "platform/system/paths.h"
#include "uibase/dialog/CMeterbarMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/messages.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

using namespace noticepages;

namespace {

// Letters and digits only, as it becomes part of a file's name on the users' machines.
CString ExtensionOf(const CString& file) {
    std::string extension = file.Mid(file.ReverseFind('.') + 1).Text();
    std::erase_if(extension, [](char each) { return !std::isalnum(static_cast<unsigned char>(each)); });
    return CString(extension).Left(tr9014::extension.width);
}

}  // namespace

const MessageTable& CESNoticeAdv::Messages() const {
    using C = CESNoticeAdv;
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                          .On(WM_COMBO_SELECT, Day, &C::Search)
                                          .On(WM_BUTTON_CLICK, NextButton, &C::OnLastPage)
                                          .On(WM_GRID_SCROLLEND, Notices, &C::OnLastPage)
                                          .On(WM_SERVER_REPLY, 9012, &C::OnNotices)
                                          .On(WM_GRID_CELLCLICK, Notices, &C::OnRow)
                                          .On(WM_SERVER_REPLY, 9013, &C::OnPage)
                                          .On(WM_BUTTON_CLICK, FileButton, &C::ChooseFile)
                                          .On(WM_BUTTON_CLICK, RegisterButton, &C::Register)
                                          .On(WM_BUTTON_CLICK, ChangeButton, &C::Change)
                                          .On(WM_BUTTON_CLICK, DeleteButton, &C::Delete)
                                          .On(WM_BUTTON_CLICK, ClearButton, &C::Clear);
    return table;
}

CESNoticeAdv::CESNoticeAdv() : CESBaseDlgEx(Form()) {}

CGridworkMng& CESNoticeAdv::List() const {
    return Control<CGridworkMng>(Notices);
}

BOOL CESNoticeAdv::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CRect preview = GetDlgItem(PreviewFrame)->GetWindowRect();
    ScreenToClient(preview);
    preview.DeflateRect(1, 1);
    m_preview.Create(preview, this, View);
    Clear();
    Search();
    GetDlgItem(Title)->SetFocus();
    return FALSE;
}

const char* CESNoticeAdv::LossQuestion() const {
    return closesUnregistered;
}

void CESNoticeAdv::Search() {
    GridworkDeleteAllItem(List());
    m_notices.clear();
    m_selected = -1;
    EnableControl(NextButton, false);
    TrRequest request(9012, tr9012::length, m_hWnd);
    request.Text(tr9012::date, Control<CESCalendar>(Day).GetDateText()).Number(tr9012::most, 20);
    m_search.Ask(request);
}

void CESNoticeAdv::OnLastPage() {
    m_search.GoOn();
}

void CESNoticeAdv::OnNotices(const TrReply& reply) {
    if (!m_search.Accepts(reply)) return;
    const std::vector<TrRow> rows = reply.Rows(tr9012::reply::notices);
    for (const TrRow& row : rows) m_notices.emplace_back(row);
    List().AddRows(rows);
    m_search.KeepMore(tr9012::next, reply);
    EnableControl(NextButton, m_search.HasMore());
}

void CESNoticeAdv::OnRow(GridCell cell) {
    const HtmlNotice* notice = RowAt(m_notices, cell.row);
    if (!notice) return;
    const CString key = notice->key;
    if (HasUnsaved() && !GivesUpDraft(*this, List(), m_selected)) return;
    const auto clicked = std::ranges::find(m_notices, key, &HtmlNotice::key);
    if (clicked == m_notices.end()) return;
    m_selected = static_cast<int>(clicked - m_notices.begin());
    Show(*Selected());
    m_fetch.Begin(Selected()->key);
}

const HtmlNotice* CESNoticeAdv::Selected() const {
    return RowAt(m_notices, m_selected);
}

void CESNoticeAdv::OnPage(const TrReply& piece) {
    const std::string* page = m_fetch.Take(piece);
    if (!page || !Selected()) return;
    m_fetched = {*page, Selected()->extension};
    m_preview.ShowFile(*page, m_fetched->extension);
}

void CESNoticeAdv::Show(const HtmlNotice& notice) {
    PutText(Title, notice.title);
    PutText(Link, notice.link);
    Control<CESCalendar>(From).SetDateText(notice.from);
    Control<CESCalendar>(To).SetDateText(notice.to);
    m_shown = Typed();
    m_fetched.reset();
    m_chosen.reset();
    m_preview.ShowHtml("");
}

void CESNoticeAdv::Clear() {
    m_selected = -1;
    HtmlNotice blank;
    blank.from = blank.to = WriteDay(GetLocalTime());
    Show(blank);
}

HtmlNotice CESNoticeAdv::Typed() const {
    HtmlNotice typed;
    typed.title = TypedText(Title).Trim();
    typed.link = TypedText(Link).Trim();
    typed.from = Control<CESCalendar>(From).GetDateText();
    typed.to = Control<CESCalendar>(To).GetDateText();
    return typed;
}

bool CESNoticeAdv::HasUnsaved() const {
    return m_chosen || !(Typed() == m_shown);
}

const NoticePage* CESNoticeAdv::Page() const {
    return m_chosen ? &*m_chosen : m_fetched ? &*m_fetched : nullptr;
}

void CESNoticeAdv::ChooseFile() {
    FileQuestion question;
    question.title = "화일 읽기";
    question.filter = "모든 파일 (*.*)|*.*|";
    const CString file = AskFileToOpen(this, question);
    if (file.IsEmpty()) return;
    std::error_code missing;
    const std::filesystem::path path = DiskPath(file.Text());
    const auto size = std::filesystem::file_size(path, missing);
    if (!missing && size > CWebView::longestFile) return Tell("공지 페이지는 1.5MB까지 등록할 수 있습니다.");
    NoticePage page{std::string(missing ? 0 : size, '\0'), ExtensionOf(file)};
    std::ifstream stream(path, std::ios::binary);
    if (!stream.read(page.content.data(), static_cast<std::streamsize>(page.content.size())) || page.content.empty())
        return Tell("선택한 파일을 읽을 수 없습니다.");
    m_preview.ShowFile(page.content, page.extension);
    m_chosen = std::move(page);
}

TrRequest CESNoticeAdv::Request(const char* operation, const CString& key) const {
    const HtmlNotice typed = Typed();
    TrRequest request(9014, tr9014::length, m_hWnd);
    request.Text(tr9014::key, key).Text(tr9014::from, typed.from).Text(tr9014::to, typed.to);
    request.Text(tr9014::title, typed.title).Text(tr9014::link, typed.link);
    request.Text(tr9014::moreFollows, "0").Text(tr9014::userKey, m_user.userKey.Text()).Text(tr9014::operation, operation);
    return request;
}

void CESNoticeAdv::Send(const char* operation, const CString& key) {
    const HtmlNotice typed = Typed();
    if (typed.title.IsEmpty()) return Tell("제목을 입력하세요");
    if (typed.to < typed.from) return Tell("게시기간의 끝이 시작보다 빠릅니다");
    if (!Page()) return Tell("공지할 페이지를 [화일 열기]로 선택하세요");
    const auto showNext = [this, typed, content = Page()->content] {
        if (Page() && Page()->content == content && Typed() == typed) Clear();  // else the user prepares the next one already
        LoadAnew();
    };
    m_upload.Begin(Request(operation, key), *Page(), showNext);
}

void CESNoticeAdv::Register() {
    Send("1", "");
}

void CESNoticeAdv::Change() {
    if (!Selected()) return Tell("수정할 데이타를 선택하세요");
    Send("2", Selected()->key);
}

void CESNoticeAdv::Delete() {
    if (!Selected()) return Tell("삭제할 데이타를 선택하세요");
    const TrRequest request = Request("3", Selected()->key);
    if (Confirms(*this, "'" + Selected()->title + "' 공지를 삭제하시겠습니까?")) m_upload.Delete(request, [this] { LoadAnew(); });
}

void CESNoticeAdv::ShowProgress(int sent, int size) const {
    ProgressSetRange(Control<CMeterbarMng>(Progress), 0, size);
    ProgressSetPos(Control<CMeterbarMng>(Progress), sent);
}

void CESNoticeAdv::LoadAnew() {
    if (!HasUnsaved()) Clear();
    Search();
}
