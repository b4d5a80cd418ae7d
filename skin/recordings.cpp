#include "skin/images.h"
#include "skin/shapes.h"

namespace skin {
namespace {

Shapes Play(COLORREF colour) {
    return {Polygon({{5, 3}, {5, 15}, {15, 9}}, colour)};
}

Shapes Pause(COLORREF colour) {
    return {Box(4, 3, 7.5, 15, colour, 1), Box(10.5, 3, 14, 15, colour, 1)};
}

Shapes Stop(COLORREF colour) {
    return {Box(4, 4, 14, 14, colour, 1)};
}

void Add(std::vector<Image>& images, const std::string& name, Shapes (*sign)(COLORREF colour)) {
    struct Look {
        const char* ending;
        COLORREF colour;
    };
    for (const Look look : {Look{"_u", ink}, {"_o", deepBlue}, {"_d", blue}, {"_x", pale}})
        images.push_back({name + look.ending + ".bmp", 18, 18, white, sign(look.colour), true});
}

}  // namespace

std::vector<Image> Recordings() {
    std::vector<Image> images;
    Add(images, "wav_play", Play);
    Add(images, "wav_pause", Pause);
    Add(images, "wav_stop", Stop);
    return images;
}

}  // namespace skin
