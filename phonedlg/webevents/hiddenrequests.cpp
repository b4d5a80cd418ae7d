#include "phonedlg/webevents/hiddenrequests.h"

#include "common/CLibWriteLog.h"
#include "common/Errands.h"
#include "platform/window/application.h"

#include <memory>

namespace {

std::unique_ptr<Errands> errands;
const LibraryHooks hooks([] { errands = std::make_unique<Errands>(); }, [] { errands.reset(); });

}  // namespace

void SendHidden(const char* name, WebRequest request) {
    errands->Run([request = std::move(request)](const StopSignal& stop) { return Fetch(request, stop); },
                 [name = CString(name)](const WebReply& reply) {
                     WRITE_LOG(PhoneLog(), 1, "%s: %d %s", name.Text().c_str(), reply.status, reply.error.Text().c_str());
                 });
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
