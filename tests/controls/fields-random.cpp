/*
 * Feeds each kind of control thousands of random keys, texts, compositions, shortcuts, selections
 * and clicks, and checks after each step that its text still has the right form. The table in the
 * test says how to make and prepare a control and which pattern its text must always match. Monkey
 * draws its actions from a seeded generator, so a failing run can be repeated from the seed in the
 * message. Controls without a pattern only have to get through the steps.
 */
#include "controls/button/Clickpad.h"
#include "controls/combo/Dropsel.h"
#include "controls/edit/Typefield.h"
#include "controls/slider/Glidebar.h"
#include "controls/tab/Pagerow.h"
#include "controls/tree/Branchview.h"
#include "platform/system/clipboard.h"
#include "platform/text/codepage.h"
#include "tests/controls/FieldsOwner.h"
#include "tests/support/ScreenInput.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <functional>
#include <random>
#include <regex>

namespace {

// Fifteen kinds make 105,000 steps in all, so a higher number lengthens the run fifteenfold.
constexpr int steps = 7000;  // for each kind of field
// Used for typing, composing and the clipboard, and also as the items of the list, tabs and tree.
// The mix has double-byte characters, separators that masks and numbers use, a line break and an
// empty text.
constexpr const char* texts[] = {"가", "뷁", "a",     "Z",          "7",          "0",       "-",    ".", ",",
                                 "/",  " ",  "12345", "2024-01-15", "홍길동 010", "1,234.5", "\r\n", ""};
constexpr UINT keys[] = {VK_LEFT, VK_RIGHT, VK_HOME,   VK_END, VK_UP,     VK_DOWN,   VK_PRIOR,
                         VK_NEXT, VK_BACK,  VK_DELETE, VK_TAB, VK_RETURN, VK_ESCAPE, VK_INSERT};
constexpr char shortcuts[] = {'A', 'C', 'V', 'X', 'Y', 'Z'};

// Gives null for controls without an inner edit. The class name is checked before the cast because
// another child could carry the same ID.
CEdit* EditOf(const CWnd& control) {
    CWnd* inner = control.GetDlgItem(1001);
    return inner && inner->GetClassName() == "Edit" ? static_cast<CEdit*>(inner) : nullptr;
}

// Somebody who presses, types, pastes and clicks at random, the same way for the same seed.
class Monkey {
public:
    Monkey(CWnd& field, unsigned seed) : m_field(field), m_random(seed) {}

    // Any(8) yields 0 to 7, so one of the cases is always taken, each about equally often.
    void Act() {
        switch (Any(8)) {
            case 0: return Press(One(keys));
            case 1: return Press(VK_BACK, '\b');
            case 2: return Type(One(texts));
            case 3: return ScreenInput::Compose(One(texts));
            case 4: return ScreenInput::Commit(One(texts));
            case 5: return Shortcut();
            case 6: return Select();
            case 7: return Click();
        }
    }

private:
    // The bound must be above zero, since it divides. A plain remainder is used because the
    // results of the standard distributions differ between libraries, while those of mt19937 do
    // not.
    int Any(int below) { return static_cast<int>(m_random() % static_cast<unsigned>(below)); }
    template <class Choice, std::size_t count>
    Choice One(const Choice (&choices)[count]) {
        return choices[Any(count)];
    }
    void Shortcut() {
        // The clipboard is filled first so that a paste has something from the table to insert.
        SetClipboardText(One(texts));
        // Ctrl with a letter arrives as a control character: 'C' - 'A' + 1 is 3, for example.
        if (CWnd* focused = CWnd::GetFocus()) focused->SendMessage(WM_CHAR, static_cast<WPARAM>(One(shortcuts) - 'A' + 1));
    }
    void Select() {
        if (!EditOf(m_field)) return;
        // One more than the length lets the selection reach the end, and keeps the bound above
        // zero for an empty text.
        const int length = EditOf(m_field)->GetWindowTextLength() + 1;
        EditOf(m_field)->SetSel(Any(length), Any(length));
    }
    void Click() {
        const CRect place = m_field.GetWindowRect();
        // Reaches a few pixels past both sides and up to 119 below the top, so clicks also land
        // beside the control and on a list opened under it.
        m_pointer.MoveTo({place.left - 5 + Any(place.Width() + 10), place.top + Any(120)});
        if (Any(3) == 0) m_pointer.Wheel(Any(5) - 2);
        m_pointer.Press();
        // One press in four moves before the release, which makes it a drag.
        if (Any(4) == 0) m_pointer.MoveTo({place.left + Any(place.Width()), place.top + Any(place.Height())});
        m_pointer.Release();
    }

    CWnd& m_field;
    std::mt19937 m_random;
    ScreenInput m_pointer;
};

TEST(Fields, SurviveAMonkey) {
    const auto field = [](int kind, int style) { return [=](CWnd* owner) { return CreateTypefieldCtrl(owner, kind, style); }; };
    const auto button = [](short style) { return [=](CWnd* b) { ButtonSetButtonStyle(b, style, 0), ButtonSetText(b, "가", 1); }; };
    const auto combo = [](int kind) { return [=](CWnd* owner) { return CreateDropselCtrl(owner, kind, "9999/99/99"); }; };
    const struct {
        const char* name;
        std::function<CWnd*(CWnd*)> make;
        std::function<void(CWnd*)> prepare;
        // Matched against CP949 bytes, so [^]{2} has room for one Korean character. [^] also takes
        // line breaks, which a dot would not. An empty pattern turns the check off.
        const char* always = "";  // what the text looks like whatever happens
    } cases[] = {
        {"plain", field(FieldPlain, 0), [](CWnd* f) { EditSetLimitText(f, 9); }, "[^]{0,9}"},
        {"password", field(FieldPassword, ES_PASSWORD), {}, "[^]*"},
        {"several lines", field(FieldPlain, ES_MULTILINE | ES_WANTRETURN), {}, "[^]*"},
        {"date", field(FieldPlain, 0), [](CWnd* f) { EditSetMaskedFormat(f, "9999/99/99"); }, "[^]{4}/[^]{2}/[^]{2}"},
        {"letters and digits", field(FieldNumberSearch, 0), [](CWnd* f) { EditSetMaskedFormat(f, "##번-99"); },
         "[0-9A-Za-z ]{2}번-[^]{2}"},
        {"number", field(FieldSearchSpin, 0), [](CWnd* f) { EditSetNumberUnit(f, 7, 2), EditSetInputMinus(f, 1); },
         "-?[0-9,]*(\\.[0-9,]*)?"},
        {"digits", field(FieldNumberSearch, 0),
         [](CWnd* f) {
             // Backspace and Tab arrive as characters too, so they have to be on the list to get
             // through.
             for (const char digit : {'0', '1', '2', '7', '\b', '\t'}) EditAddValidChar(f, static_cast<unsigned>(digit));
         },
         "[0127]*"},
        {"list", combo(ComboList),
         [](CWnd* c) {
             for (const char* text : texts) ComboAddString(c, text, "", text);
         },
         "[^]*"},
        {"calendar", combo(ComboDate), {}, "[^]{4}/[^]{2}/[^]{2}"},
        {"day by day", combo(ComboDayStep), [](CWnd* c) { ComboSetEnableEdit(c, 0), ComboSetMoveMonthText(c, "20240229"); },
         "[0-9]{4}\\.[0-9]{2}\\.[0-9]{2} \\([^]{2}\\)"},
        {"button", CreateClickpadCtrl, button(PushButton)},
        {"check box", CreateClickpadCtrl, button(CheckButton)},
        {"tabs", CreatePagerowCtrl,
         [](CWnd* t) {
             for (const char* text : texts) TabInsertNormal(t, text, 1);
         }},
        {"pages", CreateGlidebarCtrl, [](CWnd* p) { SliderSetTotalCount(p, 4321); }},
        {"tree", CreateBranchviewCtrl,
         [](CWnd* t) {
             t->MoveWindow(20, 20, 200, 120);
             TreeSetUseDrag(t, 1, 1);
             // The inner call adds a root item and returns its handle, under which the outer call
             // adds a child with the same text.
             for (const char* text : texts) TreeInsertItemB(t, text, TreeInsertItemB(t, text, TVI_ROOT, TVI_LAST), TVI_LAST);
         }},
    };
    for (const auto& c : cases) {
        const unsigned seed = 20240229;
        SCOPED_TRACE(testing::Message() << c.name << ", seed " << seed);
        FieldsOwner owner;
        CWnd* control = c.make(&owner);
        owner.Put(control);
        if (c.prepare) c.prepare(control);
        const std::regex always(c.always);
        Monkey monkey(*control, seed);
        // Stops at the first failure, so the report names the step that broke the text and not
        // thousands after it.
        for (int step = 0; step < steps && !testing::Test::HasFailure(); ++step) {
            // Clicks and Tab can move the focus away. Focus held by any window other than the
            // owner is left alone.
            if (!CWnd::GetFocus() || CWnd::GetFocus() == &owner) control->SetFocus();
            monkey.Act();
            DeliverAll();
            // Has to come before the next line, which relies on the inner edit being there.
            if (!*c.always) continue;
            const std::string text = control->GetDlgItem(1001)->GetWindowText().Text();
            // Half of a double-byte character would not come back the same from UTF-8, so this
            // catches one cut in two.
            EXPECT_EQ(Cp949FromUtf8(Utf8FromCp949(text)), text) << "step " << step;
            EXPECT_TRUE(std::regex_match(text, always)) << "step " << step << ": " << text;
        }
        // The control has to go before its owner, which is destroyed at the end of this pass.
        delete control;
    }
}

}  // namespace
