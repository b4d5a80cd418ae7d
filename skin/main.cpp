#include "platform/window/application.h"
#include "skin/images.h"

#include <cstdio>
#include <filesystem>

namespace {

bool PaintAll(const std::vector<skin::Image>& images, double scale, const std::filesystem::path& folder) {
    for (const skin::Image& image : images) {
        if (skin::Paint(image, scale, folder / image.name)) continue;
        std::fprintf(stderr, "%s can't be written\n", (folder / image.name).c_str());
        return false;
    }
    return true;
}

}  // namespace

// Paints every image of the skin, at every scale of the screen, into the folder given.
int main(int argc, char** argv) {
    return RunProgram(argc, argv, [](const ProgramArguments& arguments) {
        if (arguments.values.size() != 1) {
            std::fputs("paint-skin FOLDER\n", stderr);
            return 2;
        }
        struct Size {
            const char* folder;
            double scale, padScale;
        };
        for (const Size size : {Size{"", 1, 1}, {"Img125", 1.25, 1.5}, {"Img150", 1.5, 2}}) {
            const std::filesystem::path folder = std::filesystem::path(arguments.values[0].Text()) / size.folder;
            std::filesystem::create_directories(folder);
            for (const auto& images : {skin::CaptionButtons(), skin::Marks(), skin::FieldButtons(), skin::GridIcons(),
                                       skin::MainWindow(), skin::LoginWindow(), skin::PhoneWindows(), skin::CallAlert(),
                                       skin::BusyLamps(), skin::CustomerWindows(), skin::Recordings(), skin::StatisticsWindow()})
                if (!PaintAll(images, size.scale, folder)) return 1;
            if (!PaintAll(skin::DialPad(), size.padScale, folder)) return 1;
        }
        return 0;
    });
}
