/*
 * Copies the tr3036 fields of a reply into RecordingSettings and such settings into a request.
 * Neither function deals with the mode or with whose settings they are; that is left to the
 * caller.
 */
#include "transactions/options.h"

#include "transactions/TrRow.h"
#include "transactions/TrWriter.h"

RecordingSettings ReadRecordingSettings(const TrRow& reply) {
    return {.manual = reply.Text(tr3036::recordManual),
            .part = reply.Text(tr3036::recordPart),
            .io = reply.Text(tr3036::recordIo),
            .path = reply.Text(tr3036::recordPath).Trim(),
            .popupTitle = reply.Text(tr3036::popupTitle),
            .popupMovable = reply.Text(tr3036::popupMovable),
            .alwaysOnTop = reply.Text(tr3036::alwaysOnTop),
            .listenType = reply.Text(tr3036::listenType)};
}

void WriteRecordingSettings(TrWriter& request, const RecordingSettings& options) {
    CString path = options.path;
    // Done on a copy, as the caller's options stay as they are: C:\Calls\a goes out as C:/Calls/a.
    // Reading doesn't turn the slashes back.
    path.Replace("\\", "/");
    request.Text(tr3036::recordManual, options.manual).Text(tr3036::recordPart, options.part).Text(tr3036::recordIo, options.io);
    request.Text(tr3036::recordPath, path).Text(tr3036::popupTitle, options.popupTitle);
    request.Text(tr3036::popupMovable, options.popupMovable).Text(tr3036::alwaysOnTop, options.alwaysOnTop);
    // The zeros take the 30 places from 327 to 356, which no member of RecordingSettings stands
    // for.
    request.Number(tr3036::zeros, 0).Text(tr3036::listenType, options.listenType);
}
