#include "phonedlg/messaging/automatic/sending.h"

#include "phonedlg/frame/CESWrapperDlg.h"
#include "phonedlg/messaging/automatic/CVOVarezAutoMsg.h"
#include "phonedlg/messaging/automatic/SilentSends.h"

namespace {

std::unique_ptr<SilentSends> silentSends;

}  // namespace

int SendDueMessage(DueMessage due) {
    if (!due.needsConfirmation) {
        if (!silentSends) silentSends = std::make_unique<SilentSends>();
        silentSends->Send(due);
        return 1;
    }
    for (CVOVarezAutoMsg* open : AllOpenPhones<CVOVarezAutoMsg>()) {
        if (!open->Takes(due)) continue;
        open->Add(std::move(due));
        ShowAgain(*open->GetParent(), true);
        return 1;
    }
    OpenDialogQuietly<CESWrapperDlg>(std::make_unique<CVOVarezAutoMsg>(std::move(due)));
    return 1;
}

void EndSilentSends() {
    silentSends.reset();
}
