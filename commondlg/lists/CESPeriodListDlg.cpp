#include "commondlg/lists/CESPeriodListDlg.h"

#include "commondlg/lists/caption.h"
#include "uibase/dialog/CClickpadMng.h"
#include "uibase/dialog/CDropselMng.h"

const MessageTable& CESPeriodListDlg::Table() {
    using C = CESPeriodListDlg;
    static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table())
                                          .On(WM_BUTTON_CLICK, &C::OnPeriodButton)
                                          .On(WM_COMBO_SELECT, &C::OnPeriodPicked)
                                          .On(WM_BUTTON_CLICK, SearchButton, &C::Search)
                                          .On(WM_BUTTON_CLICK, ExportButton, &C::Export)
                                          .On(WM_EXPORT_DONE, &C::OnExportDone);
    return table;
}

CESPeriodListDlg::CESPeriodListDlg(const DialogForm& form) : CESBaseDlgEx(form) {
    m_caption = listCaption;
}

void CESPeriodListDlg::OnPeriodButton(WPARAM id, LPARAM) {
    m_period.Press(id);
}

void CESPeriodListDlg::OnPeriodPicked(WPARAM id, LPARAM) {
    m_period.Pick(id);
}

void CESPeriodListDlg::OnExportDone(WPARAM isWritten, LPARAM) {
    m_sheet.TellOutcome(isWritten);
}
