/*
 * Describes the buttons of the customer windows and the lists in them. Each sign is drawn on a
 * field of 16 by 16, mostly a handset or an envelope with a coloured addition in the upper right.
 * Add calls the sign anew for each of four looks, adapts its colours and position and puts it on a
 * face, so changes for one look don't carry over to the next.
 */
#include "skin/images.h"
#include "skin/shapes.h"

namespace skin {
namespace {

using Sign = Shapes (*)(COLORREF colour);

// The parameter colours only the handset; the cross keeps its red until Add pales it for the "_x"
// look.
Shapes HangUp(COLORREF colour) {
    return Handset(colour) + Cross({12, 4}, 5, red, 1.8);
}
Shapes Hold(COLORREF colour) {
    return Handset(colour) + Shapes{Box(9, 1, 11, 7, orange), Box(13, 1, 15, 7, orange)};
}
Shapes GoOn(COLORREF colour) {
    return Handset(colour) + Shapes{Polygon({{10, 0.5}, {15.5, 4}, {10, 7.5}}, green)};
}
Shapes HandOver(COLORREF colour) {
    return Handset(colour) + Arrow({8.4, 4}, {15.6, 4}, deepBlue, 1.7, 3.2);
}
Shapes Call(COLORREF colour) {
    return Handset(colour) + Arrow({8.8, 7.2}, {14.8, 1.2}, green);
}
Shapes Write(COLORREF colour) {
    return Envelope(colour) + Arrow({8.8, 7.2}, {14.8, 1.2}, green);
}
Shapes Three(COLORREF colour) {
    // The line runs through the centres of the discs and returns to the first, closing the
    // triangle.
    return {Disc({8, 3}, 2.6, colour), Disc({3, 12}, 2.6, colour), Disc({13, 12}, 2.6, colour),
            Line({{8, 3}, {3, 12}, {13, 12}, {8, 3}}, 1.3, colour)};
}
Shapes Book(COLORREF colour) {
    // The order builds the book up: cover, white page, then the head and shoulders on the page.
    return {Box(2, 0, 14, 16, colour, 1.5), Box(4, 1.5, 12.5, 14.5, white, 1), Disc({8.2, 5.6}, 1.9, colour),
            Arc({8.2, 11.6}, 2.6, 180, 360, 1.7, colour)};
}
Shapes Appointment(COLORREF colour) {
    return Handset(colour) + Shapes{Disc({11.5, 4.5}, 4.5, deepBlue), Line({{11.5, 2}, {11.5, 4.7}, {13.6, 4.7}}, 1.3, white)};
}

Shapes Lens(COLORREF colour) {
    return {Arc({6.5, 6.5}, 4.5, 0, 360, 1.8, colour), Line({{10, 10}, {14.5, 14.5}}, 2.4, colour)};
}

Shapes ToTheRight(COLORREF colour) {
    return Arrow({2, 8}, {14, 8}, colour, 2, 4);
}
Shapes ToTheLeft(COLORREF colour) {
    return Arrow({14, 8}, {2, 8}, colour, 2, 4);
}

void Add(std::vector<Image>& images, const std::string& name, double size, Sign sign) {
    struct Look {
        const char* ending;
        COLORREF face, colour;
    };
    // Centres the field of 16: 5 for a button of 26, 4 for 24 and 2 for a cell of 20.
    const double margin = (size - 16) / 2;
    for (const Look look :
         {Look{"_u", white, ink}, {"_o", RGB(225, 241, 246), ink}, {"_d", RGB(190, 220, 230), ink}, {"_x", white, pale}}) {
        Shapes shapes = sign(look.colour);
        for (Shape& shape : shapes) {
            // Only the "_x" look has a pale sign. It also overrides the fixed colours inside
            // signs, but white stays: otherwise the page in Book and the clock's hands in
            // Appointment would vanish into the pale shapes around them.
            if (look.colour == pale && shape.colour != white) shape.colour = pale;
            for (Spot& spot : shape.spots) spot = {spot.x + margin, spot.y + margin};
        }
        images.push_back(
            {name + look.ending + ".bmp", size, size, white, Shapes{Box(0, 0, size, size, look.face, 3)} + shapes, true});
    }
}

}  // namespace

std::vector<Image> CustomerWindows() {
    constexpr double button = 26, cell = 20;
    std::vector<Image> images;
    Add(images, "btn_calloff", button, HangUp);
    Add(images, "btn_suspension", button, Hold);
    Add(images, "btn_suspension_off", button, GoOn);
    Add(images, "btn_return", button, HandOver);
    Add(images, "btn_three", button, Three);
    Add(images, "btn_phonebook", button, Book);
    Add(images, "btn_reservation", button, Appointment);
    Add(images, "grid_call", cell, Call);
    Add(images, "grid_letter", cell, Write);
    Add(images, "btn_Search", 24, Lens);
    Add(images, "btn_right", button, ToTheRight);  // from one list to another
    Add(images, "btn_left", button, ToTheLeft);
    return images;
}

}  // namespace skin
