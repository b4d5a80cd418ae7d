#include "phonedlg/blf/sharing/CESBLFMonitoring.h"

#include "store/process.h"
#include "transactions/busylamps.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"

namespace {

enum Item { Companies = 4061, OkButton = 4065 };

GridForm ListForm() {
    return {.columns = {{.head = "순번", .rate = 12},
                        {.head = "회사명", .rate = 54, .align = ColumnAlign::Left, .field = tr3044::partner::name},
                        {.head = "대표번호", .rate = 34, .field = tr3044::partner::number, .type = FieldPhoneNumber}},
            .rows = 8,
            .frame = TopLine | BottomLine,
            .headBack = ESGDIGetColor(65),
            .emptyText = "회선을 공유하는 회사가 없습니다."};
}

const DialogForm& Form() {
    static const DialogForm form("공유회선 목록조회", 260, 170,
                                 {
                                     {Companies, 10, 10, 240, 130, Becomes<CGridworkMng>(ListForm())},
                                     {OkButton, 105, 148, 50, 15, Becomes<CESFlatButton>("확 인")},
                                 });
    return form;
}

}  // namespace

const MessageTable& CESBLFMonitoring::Messages() const {
    static const MessageTable table = MessageTable::After(Table())
                                          .On(WM_SERVER_REPLY, 3044, &CESBLFMonitoring::OnCompanies)
                                          .On(WM_BUTTON_CLICK, OkButton, &CESBLFMonitoring::CloseDialog);
    return table;
}

CESBLFMonitoring::CESBLFMonitoring(CWnd* parent) : CESBaseDlgEx(Form(), parent) {}

BOOL CESBLFMonitoring::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CenterWindow(GetParent());
    TrRequest request(3044, tr3044::length, m_hWnd);
    request.Text(tr3044::companyId, GetCompanyID()).Text(tr3044::userKey, m_user.userKey.Text()).Text(tr3044::kind, "1");
    m_question.Ask(request);
    return TRUE;
}

void CESBLFMonitoring::OnCompanies(const TrReply& reply) {
    if (!m_question.Accepts(reply)) return;
    CGridworkMng& list = Control<CGridworkMng>(Companies);
    list.AddRows(reply.Rows(tr3044::partners));
    for (int row = 0; row < GridworkGetRowCount(list); ++row)
        GridworkSetBodyText(list, row, 0, CString::Formatted("%d", row + 1), -1, 0);
    list.Redraw();
}
