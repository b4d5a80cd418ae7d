/*
 * Fills a temporary folder with small sound files, points the recording list at it and times
 * repeated searches in one window against a bare walk over the same files. The user and the record
 * path are set before the dialog opens, and the period shown covers each day that was written. The
 * program ends with 0 while a search takes at most twice as long as the walk.
 */
#include "benchmarks/measure.h"
#include "platform/window/application.h"
#include "recordings/list/CRecordListDlg.h"
#include "store/Ledgerbase.h"
#include "tests/recordings/sounds.h"
#include "tests/support/messages.h"
#include "tests/support/TemporaryFolder.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/opendialogs.h"

#include <filesystem>
#include <fstream>

// A month's recordings from the click to the painted list, beside a plain walk that reads the head of each file.

namespace {

constexpr int recordings = 10'000, days = 25;

void Write(const TemporaryFolder& folder) {
    const std::string sound = Sound(400);
    for (int i = 0; i < recordings; ++i) {
        // The days go round from 01 to 25 while the number changes every hundred files: file 1234
        // falls on 20240110 and is named 601-01000000012_20240110_001234_mix.wav.
        const std::string day = CString::Formatted("202401%02d", i % days + 1).Text();
        const CString name = CString::Formatted("601-010%08d_%s%06d_mix.wav", i / 100, day.c_str(), i);
        folder.Write("2024/202401/" + day + "/" + name.Text(), sound);
    }
}

void List(CRecordListDlg& window) {
    // The label still holds the total of the last round; left alone, it could end the wait below
    // before the new search has run.
    LabelSetText(window.GetDlgItem(recordinglist::Count), "", 0);
    window.SendMessage(WM_BUTTON_CLICK, recordinglist::SearchButton);
    CString count;
    // The comma runs the label's reading first and makes the comparison the result, so the wait
    // goes on until the full number is shown.
    Until([&] { return LabelGetText(window.GetDlgItem(recordinglist::Count), &count), std::atoi(count) == recordings; });
    DeliverAll();
}

std::size_t Walk(const TemporaryFolder& folder) {
    std::size_t bytes = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.Path(""))) {
        if (!entry.is_regular_file()) continue;
        char head[44];
        // gcount gives what was really read, so a file shorter than the buffer adds only its own
        // bytes.
        bytes += static_cast<std::size_t>(std::ifstream(entry.path(), std::ios::binary).read(head, sizeof head).gcount());
        bytes += entry.file_size();
    }
    return bytes;
}

}  // namespace

int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments&) {
        const TemporaryFolder folder;
        Write(folder);
        _ESUserInfo user;
        user.userId = "1";
        SetUserInfo(user);
        AddSubUserInfo(user);
        SetCurrentID("1", 1);
        LoadUserEnvInfo("1", "");
        SetRecordPath(GetMainID(), folder.Path("").c_str());
        auto* window = OpenDialog<CRecordListDlg>(RecordedBy::DeskPhone);  // asks no server for names
        PeriodBar(*window).Show({"20240101", "20240131"});
        const Comparison times = Compare(
            9, [&] { List(*window); }, [&] { Walk(folder); });
        CloseOpenDialogs();
        return Report("recordings-list", times, 2, "plain walk") ? 0 : 1;
    });
}
