/*
 * Loads one record from the server into an edit field and sends the edited name back. OnInitDialog
 * starts the request; the reply goes to Show, which fills m_id and m_saved and lets the user save.
 * Save sends the id with the typed name and, once that is done, makes the sent text the new
 * m_saved. HasUnsaved compares the field with m_saved, so that member has to follow what the
 * server holds.
 */
#include "tests/gallery/SampleRecordDialog.h"

#include "transactions/counselling.h"
#include "uibase/dialog/finished.h"

namespace {

const DialogForm& Form() {
    using C = SampleRecordDialog;
    static const DialogForm form("상담유형명", 200, 60,
                                 {
                                     {110, 10, 10, 44, 15, "상담유형명"},
                                     {C::Name, 58, 10, 132, 15, TextField().With(EditSetLimitText, tr6921::name.width)},
                                     {C::SaveButton, 103, 35, 42, 15, Becomes<CESFlatButton>("저장")},
                                     {C::CloseButton, 148, 35, 42, 15, Becomes<CESFlatButton>("닫기")},
                                 });
    return form;
}

}  // namespace

const MessageTable& SampleRecordDialog::Messages() const {
    using C = SampleRecordDialog;
    static const MessageTable table =
        MessageTable::After(Table()).On(WM_BUTTON_CLICK, SaveButton, &C::Save).On(WM_BUTTON_CLICK, CloseButton, &C::CloseDialog);
    return table;
}

SampleRecordDialog::SampleRecordDialog() : CESBaseDlgEx(Form()) {}

// Saving is possible once it is known what there is.
BOOL SampleRecordDialog::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    // Until the reply is in, m_id is unknown, and a press would send an empty id even for a record
    // that exists.
    ButtonEnableWindow(GetDlgItem(SaveButton), 0);
    m_saving.Look(
        CounsellingNameRequest(m_user, nullptr), [this](const TrReply& record) { Show(record); }, HoldReason::Loads);
    return TRUE;
}

void SampleRecordDialog::Show(const TrReply& record) {
    m_id = record.Text(tr6921::reply::id);
    m_saved = record.Text(tr6921::reply::name);
    EditSetWindowText(GetDlgItem(Name), m_saved, 1);
    ButtonEnableWindow(GetDlgItem(SaveButton), 1);
}

void SampleRecordDialog::Save() {
    TrRequest request = CounsellingNameRequest(m_user, nullptr);
    request.Text(tr6921::mode, "2").Text(tr6921::count, "1").Text(tr6921::id, m_id).Text(tr6921::name, Typed());
    // Typed() is copied now, because the field may change before the answer comes; such a later
    // change then still counts as unsaved.
    m_saving.Send({request}, [this, sent = Typed()](SaveEnd end, const SavedRequests&) {
        // After any other end m_saved stays as it was, so HasUnsaved goes on reporting the text.
        if (end != SaveEnd::Done) return;
        m_saved = sent;
        Tell("저장되었습니다.");
    });
}
