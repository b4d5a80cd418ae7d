#include "settings/lists/CESStatsResultName.h"

#include "transactions/counselling.h"
#include "uibase/dialog/finished.h"

namespace {

constexpr int longest = 8;

const DialogForm& Form() {
    using C = CESStatsResultName;
    static const DialogForm form(
        "상담유형명 변경", 197, 60,
        {
            {4063, 10, 12, 44, 15, TextLabel("상담유형명").With(LabelSetAlign, DT_CENTER | DT_VCENTER | DT_SINGLELINE)},
            {C::Name, 58, 12, 129, 15, TextField().With(EditSetLimitText, 50)},
            {C::SaveButton, 55, 36, 42, 15, Becomes<CESFlatButton>("저  장")},
            {C::CloseButton, 100, 36, 42, 15, Becomes<CESFlatButton>("종  료")},
        });
    return form;
}

}  // namespace

const MessageTable& CESStatsResultName::Messages() const {
    using C = CESStatsResultName;
    static const MessageTable table =
        MessageTable::After(Table()).On(WM_BUTTON_CLICK, SaveButton, &C::Save).On(WM_BUTTON_CLICK, CloseButton, &C::CloseDialog);
    return table;
}

CESStatsResultName::CESStatsResultName(CWnd* parent, const CString& savedId) : CESBaseDlgEx(Form(), parent), m_savedId(savedId) {}

BOOL CESStatsResultName::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CenterWindow(GetParent());
    GetDlgItem(Name)->SetFocus();
    return FALSE;
}

void CESStatsResultName::Save() {
    const CString name = TypedText(Name).Trim();
    if (name.GetLength() > longest) return Tell("최대길이(영어8자, 한글4자)를 초과하였습니다.");
    TrRequest request = CounsellingNameRequest(m_user, m_hWnd);
    request.Text(tr6921::mode, "2").Text(tr6921::count, "1").Text(tr6921::name, name).Text(tr6921::id, m_savedId);
    m_saving.Send({request}, [this, typed = TypedText(Name)](SaveEnd end, const SavedRequests&) {
        if (end != SaveEnd::Done) return;
        m_known = typed;
        if (!HasUnsaved()) EndDialog(IDOK);  // false: a late answer, and the user has typed on
    });
}
