#include "main/server/requests/requests.h"

const std::vector<LoginRequest>& LoginRequests() {
    static const std::vector<LoginRequest> requests = {
        BasicOptions(),  RecordingOptions(),     CompanyLines(),   ResultQuestion(),  ViewableLines(),   DesignatedLines(),
        CallbackLines(), CustomerGroups(),       CustomerFields(), BasicMessage(1),   BasicMessage(2),   RefusalLine(),
        FurtherLines(),  CounsellingTypeNames(), RefusedNumbers(), HandBackMessage(), PresenceMinutes(), PresenceReasons(),
        LampLines(),     LampOptions(),          LampBar(),        SpeedDialMenu(),   WebPagePush(),     WebLink(),
    };
    return requests;
}
