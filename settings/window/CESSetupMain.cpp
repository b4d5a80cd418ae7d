#include "settings/window/CESSetupMain.h"

#include "settings/lists/CESSetupAccount.h"
#include "settings/lists/CESSetupGroup.h"
#include "settings/lists/CESSetupResult.h"
#include "settings/options/CESSetupBase.h"
#include "settings/options/CESSetupFancy.h"
#include "settings/window/pagesize.h"
#include "uibase/dialog/CPagerowMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/pages.h"

namespace {

struct Page {
    const char* name;
    CWnd& (*place)(CWnd& window, int item);
};

template <class Dialog>
constexpr Page PageOf(const char* name) {
    return {name, [](CWnd& window, int item) -> CWnd& { return PlacePage<Dialog>(window, item); }};
}

constexpr Page pages[] = {PageOf<CESSetupBase>("기본설정"), PageOf<CESSetupFancy>("고급설정(유료)"),
                          PageOf<CESSetupAccount>("계정관리"), PageOf<CESSetupGroup>("그룹관리"),
                          PageOf<CESSetupResult>("상담유형")};

const DialogForm& Form() {
    using C = CESSetupMain;
    static const DialogForm form = [] {
        constexpr int width = 533;
        std::vector<FormControl> controls = {
            {C::Tabs, 0, 2, width, 28, Becomes<CPagerowMng>(static_cast<int>(FolderTabs)).With(TabSetControlFont, 11, "")}};
        for (int i = 0; i < static_cast<int>(std::size(pages)); ++i)
            controls.push_back({C::FirstPage + i, 6, 30, width - 12, 10, ""});
        return DialogForm("설정", width, 32 + PageHeight(), std::move(controls));
    }();
    return form;
}

}  // namespace

const MessageTable& CESSetupMain::Messages() const {
    static const MessageTable table = MessageTable::After(Table()).On(WM_TAB_SELCHANGE, Tabs, &CESSetupMain::ShowPage);
    return table;
}

CESSetupMain::CESSetupMain() : CESBaseDlgEx(Form()) {}

BOOL CESSetupMain::OnInitDialog() {
    CESBaseDlgEx::OnInitDialog();
    CWnd* tabs = GetDlgItem(Tabs);
    int item = FirstPage;
    for (const Page& page : pages) {
        page.place(*this, item++);
        TabInsertNormal(tabs, page.name, 0);
    }
    TabSetCurSel(tabs, 0);
    ShowPage(0, 0);
    return TRUE;
}

void CESSetupMain::ShowPage(WPARAM, LPARAM tab) {
    for (int i = 0; i < static_cast<int>(std::size(pages)); ++i)
        GetDlgItem(FirstPage + i)->ShowWindow(i == tab ? SW_SHOW : SW_HIDE);
}
