#include "skin/images.h"
#include "skin/presence.h"
#include "skin/shapes.h"

namespace skin {
namespace {

using Sign = Shapes (*)(COLORREF colour);

// Signs of 24 by 24, drawn with lines of the same weight.

Shapes Person(Spot head, COLORREF colour) {
    return {Disc(head, 3.4, colour), Arc({head.x, head.y + 11}, 5, 180, 360, 3, colour),
            Box(head.x - 6.5, head.y + 10.5, head.x + 6.5, head.y + 12.5, colour, 1)};
}

Shapes Call(COLORREF colour) {
    return {Arc({19.5, 4.5}, 13, 97, 173, 3.4, colour), Line({{5.6, 7.9}, {8.6, 7.3}}, 4, colour),
            Line({{16.1, 18.4}, {16.7, 15.4}}, 4, colour)};
}

Shapes Message(COLORREF colour) {
    return {Line({{3, 5.5}, {21, 5.5}, {21, 18.5}, {3, 18.5}, {3, 5.5}}, 1.8, colour),
            Line({{3.5, 6.5}, {12, 13}, {20.5, 6.5}}, 1.8, colour)};
}

Shapes Messages(COLORREF colour) {
    return {Line(
        {{3, 13}, {3, 19}, {21, 19}, {21, 13}, {16, 13}, {14.5, 15.5}, {9.5, 15.5}, {8, 13}, {3, 13}, {6, 5}, {18, 5}, {21, 13}},
        1.8, colour)};
}

Shapes ReservedCall(COLORREF colour) {
    return {Arc({12, 12}, 8.6, 0, 360, 1.8, colour), Line({{12, 7}, {12, 12}, {15.6, 14}}, 1.8, colour)};
}

Shapes Customer(COLORREF colour) {
    return Person({9, 6.5}, colour) + Shapes{Line({{19, 5}, {19, 12}}, 1.8, colour), Line({{15.5, 8.5}, {22.5, 8.5}}, 1.8, colour)};
}

Shapes Statistics(COLORREF colour) {
    return {Line({{3, 20}, {21, 20}}, 1.8, colour), Box(4.5, 12, 8, 18, colour), Box(10.25, 5, 13.75, 18, colour),
            Box(16, 9, 19.5, 18, colour)};
}

Shapes Settings(COLORREF colour) {
    return {Line({{4, 7}, {20, 7}}, 1.8, colour), Disc({9, 7}, 2.8, colour), Line({{4, 17}, {20, 17}}, 1.8, colour),
            Disc({15, 17}, 2.8, colour)};
}

Shapes Lamps(COLORREF colour) {
    return {Box(3, 3.5, 10.5, 11, colour, 2), Box(13.5, 3.5, 21, 11, colour, 2), Box(3, 13.5, 10.5, 21, colour, 2),
            Arc({17.25, 17.25}, 3, 0, 360, 1.8, colour)};
}

Shapes Menu(COLORREF colour) {
    return {Line({{4, 6}, {20, 6}}, 1.8, colour), Line({{4, 12}, {20, 12}}, 1.8, colour), Line({{4, 18}, {20, 18}}, 1.8, colour)};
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

void AddPresence(std::vector<Image>& images) {
    for (int number = 1; number <= 10; ++number)
        images.push_back({"blf_condition_" + std::to_string(number) + ".bmp", 16, 16, white, Presence(number), true});
}

}  // namespace

std::vector<Image> MainWindow() {
    std::vector<Image> images;
    AddPresence(images);
    Add(images, "main_call", Call);
    Add(images, "main_message", Message);
    Add(images, "main_messages", Messages);
    Add(images, "main_reserved", ReservedCall);
    Add(images, "main_customer", Customer);
    Add(images, "main_statistics", Statistics);
    Add(images, "main_settings", Settings);
    Add(images, "main_lamps", Lamps);
    Add(images, "main_menu", Menu);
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
