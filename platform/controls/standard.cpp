#include "platform/controls/standard.h"

#include "platform/controls/CProgressCtrl.h"
#include "platform/inside/controls/ButtonBehavior.h"
#include "platform/inside/controls/edit/EditBehavior.h"
#include "platform/inside/controls/ProgressBehavior.h"
#include "platform/inside/controls/StaticBehavior.h"
#include "platform/inside/controls/tree/TreeBehavior.h"
#include "platform/window/application.h"

namespace {

template <class Behavior, class Object>
void Register(const char* name) {
    RegisterWindowClass(name, std::make_unique<Behavior>, std::make_unique<Object>);
}

const LibraryHooks hooks([] {
    Register<StaticBehavior, CStatic>("Static");
    Register<ButtonBehavior, CButton>("Button");
    Register<EditBehavior, CEdit>("Edit");
    Register<ProgressBehavior, CProgressCtrl>("msctls_progress32");
    Register<TreeBehavior, CTreeCtrl>("SysTreeView32");
});

}  // namespace

BOOL CStatic::Create(const char* text, DWORD style, const RECT& rect, CWnd* parent, UINT id) {
    return CWnd::Create("Static", text, style, rect, parent, id);
}

BOOL CButton::Create(const char* text, DWORD style, const RECT& rect, CWnd* parent, UINT id) {
    return CWnd::Create("Button", text, style, rect, parent, id);
}

int CButton::GetCheck() const {
    return static_cast<int>(::SendMessage(m_hWnd, BM_GETCHECK));
}
