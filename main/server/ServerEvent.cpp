#include "main/server/ServerEvent.h"

#include <algorithm>

void TellListeners(CESMainDlg& main, const char* packet) {
    const TrReply record(packet);
    const ServerEvent event{record.Code(), packet, record};
    for (const EventListener& listener : EventListeners()) {
        if (std::ranges::find(listener.codes, event.code) == listener.codes.end()) continue;
        if (!listener.concerns || listener.concerns(event)) listener.hear(main, event);
    }
}
