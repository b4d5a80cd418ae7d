/*
 * Starts the gallery. With the name of a page as first argument it shows that page and ends; with
 * no argument or an unknown name it opens a window with a button for each page. Both ways use the
 * pages array, whose functions run a dialog modally and so return only when it is closed.
 */
#include "platform/window/application.h"
#include "tests/gallery/ChartPage.h"
#include "tests/gallery/ControlsPage.h"
#include "tests/gallery/SampleDialog.h"
#include "tests/gallery/SampleRecordDialog.h"
#include "tests/gallery/SwatchPage.h"
#include "tests/grid/CallRecordsPage.h"
#include "tests/support/LoggedInUser.h"
#include "uibase/dialog/CClickpadMng.h"

#include <array>

// For whoever designs the next window: every image, every colour and every control of the system.
// gallery [sample|record|images|colours|controls|calls|chart] opens that page at once.
namespace {

struct Page {
    const char* name;
    const char* title;
    void (*show)();
};

constexpr std::array pages = {
    Page{"sample", "견본 대화상자", [] { SampleDialog().DoModal(); }},
    Page{"record", "견본: 서버의 기록",
         [] {
             // Made before the dialog and destroyed after it, so the login lasts as long as the
             // window is open.
             LoggedInUser user;
             SampleRecordDialog().DoModal();
         }},
    Page{"images", "그림", [] { SwatchPage("그림", SwatchPage::Images()).DoModal(); }},
    Page{"colours", "색", [] { SwatchPage("색", SwatchPage::Colours()).DoModal(); }},
    Page{"controls", "컨트롤", [] { ControlsPage().DoModal(); }},
    Page{"calls", "통화 목록", [] { CallRecordsPage().DoModal(); }},
    Page{"chart", "차트", [] { ChartPage().DoModal(); }},
};

constexpr int firstPage = 100;

const DialogForm form = [] {
    constexpr int row = 19;
    std::vector<FormControl> buttons;
    // A button's id is firstPage plus the index of its page, which Open takes off again. Index 2
    // gives id 102 at y = 10 + 2 * 19 = 48. Seven pages make the form 17 + 7 * 19 = 150 high, 10
    // below the last button's end at 140.
    for (int i = 0; i < static_cast<int>(pages.size()); ++i)
        buttons.push_back({firstPage + i, 10, 10 + i * row, 100, 16, Becomes<CESFlatButton>(pages[i].title)});
    return DialogForm("Pelta", 120, 17 + static_cast<int>(pages.size()) * row, std::move(buttons));
}();

class Gallery : public CESBaseDlgEx {
public:
    Gallery() : CESBaseDlgEx(form) {}

    static const MessageTable& Table() {
        static const MessageTable table = MessageTable::After(CESBaseDlgEx::Table()).On(WM_BUTTON_CLICK, &Gallery::Open);
        return table;
    }

protected:
    const MessageTable& Messages() const override { return Table(); }

private:
    // at() throws for an id that belongs to no page; one below firstPage wraps to a huge index and
    // throws as well.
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
