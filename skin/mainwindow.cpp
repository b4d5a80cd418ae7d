#include "skin/images.h"
#include "skin/shapes.h"

namespace skin {
namespace {

using Sign = Shapes (*)(COLORREF colour);

Shapes Person(Spot head, COLORREF colour) {
    return {Disc(head, 3.4, colour), Arc({head.x, head.y + 11}, 5, 180, 360, 3, colour),
            Box(head.x - 6.5, head.y + 10.5, head.x + 6.5, head.y + 12.5, colour, 1)};
}

Shapes Lines(COLORREF colour) {
    return {Line({{4, 7}, {20, 7}}, 1.8, colour), Disc({9, 7}, 2.8, colour), Line({{4, 17}, {20, 17}}, 1.8, colour),
            Disc({15, 17}, 2.8, colour)};
}

Shapes OtherUser(COLORREF colour) {
    return Person({8.5, 6.5}, colour) + Arrow({15.5, 6}, {22, 6}, colour, 1.7, 3.4) + Arrow({22, 11}, {15.5, 11}, colour, 1.7, 3.4);
}

Shapes End(COLORREF colour) {
    return {Arc({12, 12.5}, 7.6, -55, 235, 2, colour), Line({{12, 3.5}, {12, 11}}, 2, colour)};
}

// In the upper half; the button's caption stands below.
void Add(std::vector<Image>& images, const std::string& name, Sign sign) {
    struct Look {
        const char* ending;
        COLORREF colour, face;
    };
    for (const Look look : {Look{"_u", ink, white}, {"_o", deepBlue, RGB(232, 244, 248)}, {"_d", deepBlue, RGB(208, 232, 240)}}) {
        Shapes shapes = sign(look.colour);
        for (Shape& shape : shapes)
            for (Spot& spot : shape.spots) spot = {spot.x + 24, spot.y + 1};
        images.push_back({name + look.ending + ".bmp", 72, 48, white, Shapes{Box(0, 0, 72, 48, look.face, 4)} + shapes, true});
    }
}

}  // namespace

std::vector<Image> MainWindow() {
    std::vector<Image> images;
    Add(images, "main_line", Lines);
    Add(images, "main_user", OtherUser);
    Add(images, "main_end", End);
    // The program itself: in the notification area and beside its windows' titles.
    images.push_back({"pelta.bmp",
                      32,
                      32,
                      blue,
                      {Arc({26, 6}, 17.5, 97, 173, 4.6, white), Line({{7.4, 10.6}, {11.4, 9.8}}, 5.4, white),
                       Line({{21.4, 24.6}, {22.2, 20.6}}, 5.4, white)},
                      true});
    return images;
}

}  // namespace skin
