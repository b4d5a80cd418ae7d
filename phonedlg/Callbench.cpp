#include "phonedlg/Callbench.h"

#include "phonedlg/callbacks/CVOVarezCallback.h"
#include "phonedlg/frame/CESWrapperDlg.h"
#include "transactions/callbacks.h"

int DestroyVOVarez() {
    CloseOpenDialogs();
    return 0;
}

int ShowCallbackDlg(CWnd* list, const char* request) {
    OpenPhoneWindow<CVOVarezCallback>(std::string_view(request, tr3020::reply::requests.rowLength), list ? list->m_hWnd : nullptr);
    return 1;
}
