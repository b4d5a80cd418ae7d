#pragma once

#define PELTA_OPTIONS "store/options/recording.inc"
#include "store/options/declaring.inc"

// The same by their names.
inline RecordingKind RecordingKindOf(const char* id) {
    return static_cast<RecordingKind>('0' + GetRecordType(id));
}
inline RecordingPlace RecordingPlaceOf(const char* id) {
    return static_cast<RecordingPlace>('0' + GetListenType(id));
}

// By the telecom's site; else by nobody, or someone else.
inline bool IsRecordedBySite(const char* id) {
    return RecordingKindOf(id) == RecordingKind::Centrex || RecordingKindOf(id) == RecordingKind::RestApi;
}
