#include "platform/window/application.h"
#include "tests/gallery/ChartPage.h"
#include "tests/gallery/ControlsPage.h"
#include "tests/gallery/SampleDialog.h"
#include "tests/gallery/SwatchPage.h"
#include "tests/grid/CallRecordsPage.h"
#include "uibase/dialog/CClickpadMng.h"

#include <array>

// For whoever designs the next window: every image, every colour and every control of the system.
// gallery [sample|images|colours|controls|calls|chart] opens that page at once.
namespace {

struct Page {
    const char* name;
    const char* title;
    void (*show)();
};

constexpr std::array pages = {
    Page{"sample", "견본 대화상자", [] { SampleDialog().DoModal(); }},
    Page{"images", "그림", [] { SwatchPage("그림", SwatchPage::Images()).DoModal(); }},
    Page{"colours", "색", [] { SwatchPage("색", SwatchPage::Colours()).DoModal(); }},
    Page{"controls", "컨트롤", [] { ControlsPage().DoModal(); }},
    Page{"calls", "통화 목록", [] { CallRecordsPage().DoModal(); }},
    Page{"chart", "차트", [] { ChartPage().DoModal(); }},
};

constexpr int firstPage = 100;

const DialogForm form("Pelta", 120, 133,
                      {
                          {firstPage, 10, 10, 100, 16, Becomes<CESFlatButton>(pages[0].title)},
                          {firstPage + 1, 10, 29, 100, 16, Becomes<CESFlatButton>(pages[1].title)},
                          {firstPage + 2, 10, 48, 100, 16, Becomes<CESFlatButton>(pages[2].title)},
                          {firstPage + 3, 10, 67, 100, 16, Becomes<CESFlatButton>(pages[3].title)},
                          {firstPage + 4, 10, 86, 100, 16, Becomes<CESFlatButton>(pages[4].title)},
                          {firstPage + 5, 10, 105, 100, 16, Becomes<CESFlatButton>(pages[5].title)},
                      });

class Gallery : public CESBaseDlgEx {
public:
    Gallery() : CESBaseDlgEx(form) { m_title = form.title; }

    static const MessageTable& Table() {
        static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table()).On(WM_BUTTON_CLICK, &Gallery::Open);
        return table;
    }

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    void Open(WPARAM id, LPARAM) { pages.at(id - firstPage).show(); }
};

}  // namespace

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments& arguments) {
        for (const Page& page : pages) {
            if (arguments.values.empty() || arguments.values[0] != page.name) continue;
            page.show();
            return 0;
        }
        Gallery().DoModal();
        return 0;
    });
}
