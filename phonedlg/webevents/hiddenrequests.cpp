#include "phonedlg/webevents/hiddenrequests.h"

#include "common/CLibWriteLog.h"
#include "common/Errands.h"
#include "platform/window/application.h"

#include <memory>

namespace {

std::unique_ptr<Errands> errands;
const LibraryHooks hooks([] { errands = std::make_unique<Errands>(); }, [] { errands.reset(); });

}  // namespace

void SendHidden(WebRequest request, std::function<void(const WebReply& reply)> listener) {
    errands->Run([request = std::move(request)](const StopSignal& stop) { return Fetch(request, stop); }, std::move(listener));
}

CLibWriteLog& PhoneLog() {
    static CLibWriteLog& log = []() -> CLibWriteLog& {
        static CLibWriteLog opened;
        opened.InitLog("Phone");
        opened.LoadLogSettings();
        return opened;
    }();
    return log;
}
