/*
 * Runs the import dialog: a file is chosen, read away from the dialog's own code, shown in a list
 * and then sent to the server in batches. m_saved counts the customers at the front of the list
 * that the server has confirmed, and each batch starts there. SendNext and OnAnswer call each
 * other until the list is done, or stop at a failure and leave the rest for another press of the
 * save button. m_isUnanswered marks a batch whose fate is unknown; while it is set, reading,
 * saving and closing ask first.
 */
#include "commondlg/import/CESLoadExcelDlg.h"

#include "commondlg/import/customerrecords.h"
#include "commondlg/lists/caption.h"
#include "documents/sheetfile.h"
#include "platform/system/dialogs.h"
#include "transactions/customers.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/CMeterbarMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/messagebox/unsaved.h"
#include "uibase/requests/waittexts.h"

namespace {

enum Item {
    Customers = 4050,
    State = 4068,
    FileLabel = 4144,
    Path = 4145,
    ChooseButton = 4146,
    ReadButton = 4147,
    SaveButton = 4148,
    Progress = 4149
};

GridForm ListForm() {
    GridForm form{
        .columns = {}, .rows = 13, .headLines = AllLines, .bodyLines = BottomLine | RightLine, .frame = TopLine | BottomLine};
    // The columns follow importColumns, so the index of a text in ImportedCustomer is also its
    // column in the list. The widths add up to 100.
    for (const ImportColumn& column : importColumns)
        form.columns.push_back({.head = column.head, .rate = column.width, .align = ColumnAlign::Left});
    return form;
}

const DialogForm& Form() {
    static const DialogForm form(
        "고객정보 일괄 저장", 615, 329,
        {
            {FileLabel, 12, 10, 40, 17, "파일명:"},
            {Path, 55, 10, 172, 17, TextLabel().With(LabelSetBorderStyle, static_cast<int>(LineLabelBorder))},
            {ChooseButton, 230, 10, 48, 17, Becomes<CESFlatButton>("파일 선택")},
            {ReadButton, 281, 10, 86, 17, Becomes<CESFlatButton>("엑셀자료읽기")},
            {SaveButton, 543, 10, 60, 17, Becomes<CESFlatButton>("저 장").With(ButtonEnableWindow, 0)},
            {State, 12, 30, 214, 15, TextLabel().With(LabelSetBorderStyle, static_cast<int>(LineLabelBorder))},
            {Progress, 229, 31, 374, 14, Becomes<CMeterbarMng>()},
            {Customers, 10, 48, 595, 271, Becomes<CGridworkMng>(ListForm()).With(GridworkSetColumnResize, 1)},
        });
    return form;
}

std::optional<CustomerSheet> ReadCustomers(const CString& path) {
    // An unreadable file becomes an empty optional, which Show tells apart from a readable file
    // without customers.
    try {
        return CustomerSheet::Read(ReadSheetFile(path));
    } catch (const SheetError&) {
        return {};
    }
}

}  // namespace

const MessageTable& CESLoadExcelDlg::Messages() const {
    // Only the customer groups answer through this table. The answers to a save come to the
    // function that SendNext hands over.
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_BUTTON_CLICK, ChooseButton, &CESLoadExcelDlg::ChooseFile)
                                          .On(WM_BUTTON_CLICK, ReadButton, &CESLoadExcelDlg::Read)
                                          .On(WM_BUTTON_CLICK, SaveButton, &CESLoadExcelDlg::Save)
                                          .On(WM_SERVER_REPLY, 2001, &CESLoadExcelDlg::OnGroups);
    return table;
}

CESLoadExcelDlg::CESLoadExcelDlg() : CESBaseDlgEx(Form()) {
    m_caption = listCaption;
}

void CESLoadExcelDlg::Enable(std::initializer_list<int> buttons, bool enable) {
    for (const int button : buttons) EnableControl(button, enable);
}

void CESLoadExcelDlg::ChooseFile() {
    FileQuestion question;
    question.title = "화일 읽기";
    question.filter = "EXCEL 파일 (*.XLS)|*.xls;*.XLS|";
    const CString path = AskFileToOpen(this, question);
    // After a cancel the former path stays. A new path alone does not touch the list either: it
    // can still be saved until Read replaces it.
    if (path.IsEmpty()) return;
    m_path = path;
    PutText(Path, path);
}

// The same customers may be read again, and saved twice.
bool CESLoadExcelDlg::MayBeginAnew() {
    const CString question = CString::Formatted(
        "고객정보 %d건 중 %d건만 저장되었습니다.\n다시 읽으면 처음부터 저장하게 됩니다. 나머지만 저장하려면 [저 장]을 누르세요.\n"
        "다시 읽으시겠습니까?",
        static_cast<int>(m_sheet.customers.size()), static_cast<int>(m_saved));
    // With 120 of 300 saved, the question about the rest is asked. With none or all 300 saved,
    // only an unanswered batch leads to a question.
    return IsPartlySaved() ? Confirms(*this, question) : MaySend();
}

void CESLoadExcelDlg::Read() {
    if (m_path.IsEmpty() || !MayBeginAnew()) return;
    GridworkDeleteAllItem(Control<CGridworkMng>(Customers));
    PutText(State, "");
    // The list, its count and its open request are dropped together. An answer to the old list
    // would otherwise add its count to m_saved of the new one.
    m_sheet = {};
    m_saved = 0;
    m_isUnanswered = false;
    m_saving.Forget();
    Enable({ChooseButton, ReadButton, SaveButton}, false);
    // The reading function gets a copy of the path and no access to the dialog; the second
    // function brings the result back into it.
    m_errands.Run([path = m_path](const StopSignal&) { return ReadCustomers(path); },
                  [this](std::optional<CustomerSheet> sheet) { Show(std::move(sheet)); });
}

void CESLoadExcelDlg::Show(std::optional<CustomerSheet> sheet) {
    // The save button stays disabled here, so a failed reading leaves nothing to send.
    Enable({ChooseButton, ReadButton}, true);
    if (!sheet) {
        Mention(
            "엑셀 파일(.xls)이 없거나 읽을 수 없습니다.\r\n"
            "엑셀에서 암호 없이 'Excel 97 - 2003 통합 문서'로 다시 저장한 뒤 선택해 주세요.");
        return;
    }
    m_sheet = std::move(*sheet);
    CGridworkMng& list = Control<CGridworkMng>(Customers);
    for (const ImportedCustomer& customer : m_sheet.customers) {
        // The first text creates the row and yields its index, which the other columns need.
        const int row = GridworkAddBodyText(list, customer.texts[0], -1, 0);
        for (int col = 1; col < ImportedCustomer::columns; ++col) GridworkSetBodyText(list, row, col, customer.texts[col], -1, 0);
    }
    list.Redraw();
    const int count = static_cast<int>(m_sheet.customers.size());
    // With 97 customers and 3 rows that name nobody, this shows 100, 97 and 3. Blank rows are not
    // counted.
    PutText(State, CString::Formatted("Load 총 %d 정상 %d 에러 %d", count + m_sheet.left, count, m_sheet.left));
    ProgressSetRange(Control<CMeterbarMng>(Progress), 0, count);
    ProgressSetPos(Control<CMeterbarMng>(Progress), 0);
    Enable({SaveButton}, true);
}

// What a refusal or a lost connection has left unsaved goes on from there.
void CESLoadExcelDlg::Save() {
    if (m_sheet.customers.empty())
        Mention("저장할 데이타가 없습니다");
    else if (MaySend())
        SendNext();
}

// The late answer may come while the user is asked. Then it has gone on already.
bool CESLoadExcelDlg::MaySend() {
    if (!m_isUnanswered) return true;
    // Taken before the question, since the dialog may be gone after it. IsWindow must be tested
    // before m_saved is read again. A changed m_saved means that OnAnswer has already moved on,
    // and sending now would repeat a batch.
    const HWND window = m_hWnd;
    const std::size_t saved = m_saved;
    return ConfirmsLoss(*this, waittexts::changesAgain) && IsWindow(window) && m_saved == saved;
}

bool CESLoadExcelDlg::MayClose() {
    const CString question =
        CString::Formatted("고객정보 %d건 중 %d건이 저장되었습니다.\n창을 닫으면 나머지는 저장되지 않습니다.\n닫으시겠습니까?",
                           static_cast<int>(m_sheet.customers.size()), static_cast<int>(m_saved));
    return !(m_isUnanswered || IsPartlySaved()) || Confirms(*this, question);
}

void CESLoadExcelDlg::SendNext() {
    TrRequest request(2017, tr2017::length, m_hWnd);
    request.Text(tr2017::companyId, m_user.companyId.Text());
    // As many customers as fit into one request. The count travels with the callback and is added
    // to m_saved only on success, so a refused batch is sent again from the same customer.
    const std::size_t count = AddCustomers(request, std::span(m_sheet.customers).subspan(m_saved));
    m_hold = HoldInput(HoldReason::Loads);  // it may be closed, after a question
    m_isUnanswered = m_saving.Change(request, m_user.userId.Text(),
                                     [this, count](const TrReply* reply) { Handle([&] { OnAnswer(reply, count); }); });
}

void CESLoadExcelDlg::OnAnswer(const TrReply* reply, std::size_t count) {
    m_hold = nullptr;
    // No reply and no mark means that nothing was on its way. With the mark set, it stays set,
    // because the server may have saved the batch without its answer arriving.
    if (!reply && !m_isUnanswered) return Tell(waittexts::noConnection);
    if (!reply) return Tell(m_saving.IsLost() ? waittexts::lostDuringChange : waittexts::noAnswerToChange);
    m_isUnanswered = false;
    if (reply->Failed()) return Tell(reply->ErrorText());
    m_saved += count;
    ProgressSetPos(Control<CMeterbarMng>(Progress), static_cast<int>(m_saved));
    if (m_saved < m_sheet.customers.size()) return SendNext();
    Enable({SaveButton}, false);
    // The imported customers carry group names, so the groups are loaded afresh once the last
    // batch is confirmed.
    m_groups.Reload();
    Mention("정상처리 되었습니다");
}
