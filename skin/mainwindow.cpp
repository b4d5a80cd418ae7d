#include "skin/images.h"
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

// Whether the user is at work: a disc of 16 by 16 with a white sign, numbered as the reasons of absence are.
void AddPresence(std::vector<Image>& images) {
    struct Reason {
        COLORREF colour;
        Shapes sign;
    };
    const Reason reasons[] = {
        {green, Tick({8, 8}, 7, white)},                                                                // at work
        {blue, Arrow({5.2, 10.8}, {10.8, 5.2}, white, 1.5, 3)},                                         // out
        {orange, {Disc({4.8, 8}, 1.1, white), Disc({8, 8}, 1.1, white), Disc({11.2, 8}, 1.1, white)}},  // in a meeting
        {violet,
         {Line({{8, 5.6}, {8, 11}}, 1.3, white), Line({{4.6, 5.2}, {8, 6}, {11.4, 5.2}}, 1.3, white),
          Line({{4.6, 10.4}, {8, 11.2}, {11.4, 10.4}}, 1.3, white)}},                        // in training
        {blue, {Line({{6, 4.6}, {10, 4.6}, {10, 11.4}, {6, 11.4}, {6, 4.6}}, 1.3, white)}},  // on the mobile phone
        {red, {Line({{4.8, 8}, {11.2, 8}}, 2, white)}},                                      // takes no calls
        {orange,
         {Line({{5, 6}, {5.6, 10.8}, {9.2, 10.8}, {9.8, 6}, {5, 6}}, 1.3, white),
          Arc({10.2, 8}, 1.5, -80, 80, 1.2, white)}},                                                          // eats
        {violet, {Line({{6.3, 5.4}, {6.3, 10.6}}, 1.7, white), Line({{9.7, 5.4}, {9.7, 10.6}}, 1.7, white)}},  // has a break
        {grey, Cross({8, 8}, 5.4, white, 1.5)},                                                                // on leave
        {grey, {Line({{8, 4.6}, {8, 8.2}, {10.4, 9.8}}, 1.5, white)}},                                         // away
    };
    int number = 0;
    for (const Reason& reason : reasons)
        images.push_back({"blf_condition_" + std::to_string(++number) + ".bmp", 16, 16, white,
                          Shapes{Disc({8, 8}, 7.2, reason.colour)} + reason.sign, true});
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
