#include "main/server/requests/requests.h"

// CompanyLines brings the keys of further lines: what names a line by its key comes after it.
const std::vector<LoginRequest>& LoginRequests() {
    static const std::vector<LoginRequest> requests = {
        BasicOptions(),  CompanyLines(),         RecordingOptions(), ResultQuestion(),  ViewableLines(),   DesignatedLines(),
        CallbackLines(), CustomerGroups(),       CustomerFields(),   BasicMessage(1),   BasicMessage(2),   RefusalLine(),
        FurtherLines(),  CounsellingTypeNames(), RefusedNumbers(),   HandBackMessage(), PresenceMinutes(), PresenceReasons(),
        LampLines(),     LampOptions(),          LampBar(),          SpeedDialMenu(),   WebPagePush(),     WebLink(),
    };
    return requests;
}
