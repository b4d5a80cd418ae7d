#include "recordings/files/Recording.h"

#include "common/days.h"
#include "common/formatting.h"
#include "common/paths.h"
#include "platform/system/paths.h"
#include "platform/system/wholefile.h"
#include "recordings/files/wavheader.h"
#include "store/options/recording.h"
#include "store/process.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cstring>
#include <filesystem>

namespace fs = std::filesystem;

namespace {

// "601-01012345678_20240105093000_mix.wav"
Recording NamedBySite(const CString& name) {
    const int dash = name.Find('-'), line = name.Find('_', std::max(dash, 0));
    Recording recording{.name = name};
    if (dash < 0 || line < 0) return recording.number = name, recording;
    recording.extension = name.Left(dash);
    recording.number = name.Mid(dash + 1, line - dash - 1);
    recording.moment = name.Mid(line + 1, 14);
    return recording;
}

// "601_I_01012345678_20240105093000.wav"; older ones are named as the site's.
Recording NamedByDeskPhone(const CString& name) {
    std::vector<CString> parts;
    SplitString(name, "_", parts);
    Recording recording = NamedBySite(name);
    if (parts.size() > 3)
        recording = {.name = name, .extension = parts[0], .number = parts[2], .direction = parts[1], .moment = parts[3].Left(14)};
    if (recording.extension.IsEmpty()) recording = {.name = name};  // the number may be withheld
    return recording;
}

bool IsSound(const CString& name, RecordedBy recorder) {
    const CString ending = name.Right(4);
    return ending == ".wav" || (recorder == RecordedBy::Site && ending.CompareNoCase(".wav") == 0);
}

std::optional<WavHeader> HeaderOf(const char* file) {
    const int descriptor = open(file, O_RDONLY | O_CLOEXEC);
    if (descriptor < 0) return std::nullopt;
    char beginning[512];
    struct stat status {};
    fstat(descriptor, &status);
    const ssize_t length = read(descriptor, beginning, sizeof beginning);
    close(descriptor);
    return ReadWavHeader({beginning, static_cast<std::size_t>(std::max<ssize_t>(length, 0))},
                         static_cast<std::size_t>(status.st_size));
}

Recording Read(const std::string& file, RecordedBy recorder) {
    const CString path = PathText(file);
    Recording recording = NamedRecording(FileNameOf(path), recorder);
    recording.path = path;
    recording.milliseconds = HeaderOf(file.c_str()).value_or(WavHeader()).milliseconds;
    return recording;
}

struct Period {
    std::string from, to;
    RecordedBy recorder;
    const StopSignal& stop;
};

void AddFolder(std::vector<Recording>& found, const fs::path& folder, const Period& period) {
    std::error_code missing;
    for (const auto& entry : fs::directory_iterator(folder, missing)) {
        period.stop.Check();
        const std::string& file = entry.path().native();
        if (IsSound(CString(file), period.recorder) && !entry.is_directory(missing)) found.push_back(Read(file, period.recorder));
    }
}

bool IsNumber(const std::string& text) {
    return std::ranges::all_of(text, [](char each) { return each >= '0' && each <= '9'; });
}

// Folders of years hold those of months, and these those of days: 2024, 202401, 20240105.
void AddPeriod(std::vector<Recording>& found, const fs::path& folder, std::size_t nameLength, const Period& period) {
    constexpr std::size_t ofDay = 8;
    std::error_code missing;
    for (const auto& entry : fs::directory_iterator(folder, missing)) {
        period.stop.Check();
        const std::string name = entry.path().filename();
        if (name.size() != nameLength || !IsNumber(name) || name < period.from.substr(0, nameLength) ||
            name > period.to.substr(0, nameLength))
            continue;
        if (nameLength == ofDay)
            AddFolder(found, entry.path(), period);
        else
            AddPeriod(found, entry.path(), nameLength + 2, period);
    }
}

}  // namespace

Recording NamedRecording(const CString& name, RecordedBy recorder) {
    return recorder == RecordedBy::Site ? NamedBySite(name) : NamedByDeskPhone(name);
}

Recording ReadRecording(const CString& path, RecordedBy recorder) {
    return Read(DiskPath(path.Text()), recorder);
}

std::vector<Recording> RecordingsOf(const CString& folder, const CString& from, const CString& to, RecordedBy recorder,
                                    const StopSignal& stop) {
    constexpr std::size_t ofYear = 4;
    std::vector<Recording> found;
    if (ReadDay(from)) AddPeriod(found, DiskPath(folder.Text()), ofYear, {from.Text(), std::max(from, to).Text(), recorder, stop});
    return found;
}

CString RecordingFolder(const CString& userId) {
    CString folder = GetRecordPath(userId);
    if (folder.Trim().IsEmpty()) {
        folder = GetFolderToWrite("Pelta_RECORD");
        SetRecordPath(userId, folder);
    }
    return RecordingKindOf(userId) == RecordingKind::RestApi ? folder + "/" + GetCompanyID() : folder;
}

CString DayFolder(const CString& folder, const CString& day) {
    return folder + "/" + day.Left(4) + "/" + day.Left(6) + "/" + day;
}

void CreatePrivateFolder(const CString& folder) {
    const std::string path = DiskPath(folder.Text());
    for (std::size_t end = 0; end != std::string::npos;) {
        end = path.find('/', end + 1);
        mkdir(path.substr(0, end).c_str(), S_IRWXU);
    }
}

CString FileOfRecording(const CString& userId, const CString& name) {
    const auto leadsElsewhere = [](char each) { return static_cast<unsigned char>(each) < ' ' || std::strchr("/\\:", each); };
    const CString day = NamedByDeskPhone(name).moment.Left(8);
    if (std::ranges::any_of(name.Text(), leadsElsewhere) || !ReadDay(day)) return "";
    return DayFolder(RecordingFolder(userId), day) + "/" + name;
}

bool SaveRecording(const CString& file, const std::string& content) {
    CreatePrivateFolder(GetPathDir(file));
    return ReplaceFile(DiskPath(file.Text()), content);
}

bool IsWholeRecording(const CString& file) {
    return HeaderOf(DiskPath(file.Text()).c_str()).value_or(WavHeader()).isWhole;
}

bool IsWholeSound(const std::string& content) {
    return ReadWavHeader(content, content.size()).value_or(WavHeader()).isWhole;
}
