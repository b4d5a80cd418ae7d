/*
 * Describes the bitmaps of a call's pop-up as lists of shapes; nothing is painted or written here.
 * CallAlert first makes a portrait and a close button for each row of its colour table, then the
 * labelled buttons. A sign is a function from a colour to shapes near the upper left corner, so
 * Add can call it once per state and move the result to its place on the face.
 */
#include "common/callcolours.h"
#include "skin/images.h"
#include "skin/shapes.h"

#include <cmath>
#include <numbers>

namespace skin {
namespace {

constexpr double width = 74, height = 28;

// Works on its own copy, so the caller's shapes stay as they were. Only positions change; radii
// and thicknesses need no shift.
Shapes Moved(Shapes shapes, double x, double y) {
    for (Shape& shape : shapes)
        for (Spot& spot : shape.spots) spot = {spot.x + x, spot.y + y};
    return shapes;
}

// A head and shoulders.
Shapes Bust(Spot head, double size, COLORREF colour) {
    std::vector<Spot> shoulders;
    // Half a circle of 19 spots, from left to right over the top: y grows downwards and the sine
    // is negative here. For Person, size 3 puts the centre at y 4.8 + 8.4 = 13.2 with a radius of
    // 4.5, so the shoulders begin at 8.7, just below the head's end at 7.8.
    for (int degrees = 180; degrees <= 360; degrees += 10) {
        const double angle = degrees * std::numbers::pi / 180;
        shoulders.push_back({head.x + size * 1.5 * std::cos(angle), head.y + size * 2.8 + size * 1.5 * std::sin(angle)});
    }
    return {Disc(head, size, colour), Polygon(shoulders, colour)};
}

// As it lies on a telephone that nobody uses.
Shapes LyingHandset(COLORREF colour) {
    return {Arc({7, 14}, 6.8, 215, 325, 2.4, colour), Line({{1.7, 10.2}, {2.2, 11.4}}, 3.4, colour),
            Line({{12.3, 10.2}, {11.8, 11.4}}, 3.4, colour)};
}

Shapes Pause(COLORREF colour) {
    return {Box(3, 3, 6, 13, colour), Box(8.5, 3, 11.5, 13, colour)};
}

Shapes Play(COLORREF colour) {
    return {Polygon({{3.5, 2.5}, {12, 8}, {3.5, 13.5}}, colour)};
}

Shapes Person(COLORREF colour) {
    return Bust({7, 4.8}, 3, colour);
}

Shapes Lines(COLORREF colour) {
    return {Box(1, 3, 14, 5, colour), Box(1, 7.5, 14, 9.5, colour), Box(1, 12, 14, 14, colour)};
}

Shapes Call(COLORREF colour) {
    return Moved(Handset(colour), -0.5, 1);
}

struct Face {
    COLORREF normal, pointed, pressed, sign;
};
constexpr Face answering{green, RGB(48, 166, 98), RGB(28, 118, 68), white}, ending{red, RGB(224, 84, 78), RGB(172, 46, 42), white},
    plain{light, RGB(226, 240, 246), RGB(204, 228, 238), ink};

void Add(std::vector<Image>& images, const char* name, const char* label, Shapes (*sign)(COLORREF), const Face& face) {
    const std::pair<const char*, COLORREF> states[] = {{"u", face.normal}, {"o", face.pointed}, {"d", face.pressed}};
    for (const auto& [state, ground] : states) {
        // A sign 16 high moved down by 6 is centred in the height of 28. The face comes first
        // because the label and the sign lie on it.
        const Shapes shapes =
            Shapes{Box(0, 0, width, height, ground, 4), Text(label, {46, height / 2}, 9, face.sign)} + Moved(sign(face.sign), 7, 6);
        images.push_back({std::string("alert_") + name + "_" + state + ".bmp", width, height, white, shapes, true});
    }
}

Image Portrait(const char* name, COLORREF colour) {
    constexpr double size = 48;
    return {"alert_" + std::string(name) + ".bmp",
            size,
            size,
            white,
            Shapes{Disc({24, 24}, 24, colour)} + Bust({24, 17}, 7, white),
            true};
}

// On the band of a pop-up.
void AddClose(std::vector<Image>& images, const char* name, COLORREF band) {
    for (const char* state : {"u", "o", "d"}) {
        // Both o and d give true, so these two files look alike: the band's colour on white
        // instead of white on the band.
        const bool isPointed = *state != 'u';
        const Shapes shapes =
            Shapes{Box(0, 0, 20, 20, isPointed ? white : band, 3)} + Cross({10, 10}, 8, isPointed ? band : white, 1.6);
        images.push_back({"alert_close_" + std::string(name) + "_" + state + ".bmp", 20, 20, band, shapes, true});
    }
}

}  // namespace

std::vector<Image> CallAlert() {
    std::vector<Image> images;
    // A portrait has no state in its name, so alert_message.bmp doesn't collide with
    // alert_message_u.bmp from the button below.
    for (const auto& [name, colour] : {std::pair{"ringing", palette::ringing},
                                       {"talking", palette::talking},
                                       {"missed", palette::missed},
                                       {"message", palette::message}}) {
        images.push_back(Portrait(name, colour));
        AddClose(images, name, colour);
    }
    Add(images, "answer", "받기", Call, answering);
    Add(images, "pickup", "당겨받기", Call, answering);
    Add(images, "call", "전화", Call, answering);
    Add(images, "hangup", "끊기", LyingHandset, ending);
    Add(images, "hold", "보류", Pause, plain);
    Add(images, "unhold", "다시", Play, plain);
    Add(images, "message", "문자", Envelope, plain);
    Add(images, "card", "고객", Person, plain);
    Add(images, "answer_message", "답장", Envelope, plain);
    Add(images, "messages", "내역", Lines, plain);
    return images;
}

}  // namespace skin
