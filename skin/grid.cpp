/*
 * Describes the icons shown in lists, and the lamps of colleagues' states. Most icons are a
 * handset or an envelope plus a small mark in the upper right, each part with its own colour, so a
 * few drawing functions give many combinations. GridIcons fills a table of these first and then
 * adds two images for each of nine states, drawn by Presence.
 */
#include "skin/images.h"
#include "skin/presence.h"
#include "skin/shapes.h"

namespace skin {
namespace {

// Adds the ending itself, unlike Knot, which takes the whole file name.
Image Icon(const std::string& name, Shapes shapes) {
    return {name + ".bmp", 16, 16, white, std::move(shapes)};
}

// In the upper right, beside the handset or the envelope.
Shapes In(COLORREF colour) {
    // The same diagonal as Out, but pointing from the corner towards the handset.
    return Arrow({14.6, 1.4}, {8.6, 7.4}, colour);
}
Shapes Out(COLORREF colour) {
    return Arrow({8.8, 7.2}, {14.8, 1.2}, colour);
}
Shapes Missed(COLORREF colour) {
    return Cross({11.7, 4.3}, 4.6, colour, 1.7);
}
Shapes Waves(COLORREF colour) {
    // Angles count from the right and negative ones go upwards, so both arcs lie in the upper
    // right quarter, 5 degrees short of each end. They share a centre, with radii of 3 and 6.
    return {Arc({8.5, 7.5}, 3, -85, -5, 1.4, colour), Arc({8.5, 7.5}, 6, -85, -5, 1.4, colour)};
}
Shapes Done(COLORREF colour) {
    return Tick({11.6, 4.4}, 6, colour, 1.7);
}
Shapes Back(COLORREF colour) {
    // The arrow begins near the arc's start at -60 degrees, about {12.6, 2.2}, so the two read as
    // one line bending back to the left.
    return Shapes{Arc({11, 5}, 3.2, -60, 150, 1.5, colour)} + Arrow({12.8, 2.6}, {8.4, 2.6}, colour, 1.4, 2.6);
}
Shapes Beyond(COLORREF colour) {
    return Arrow({7.6, 3}, {15, 3}, colour, 1.5, 2.8) + Arrow({7.6, 7}, {15, 7}, colour, 1.5, 2.8);
}
Shapes Shared(COLORREF colour) {
    return Arrow({7.6, 5}, {15, 5}, colour, 1.5, 2.8);
}
Shapes Received(COLORREF colour) {
    return Arrow({15, 5}, {7.6, 5}, colour, 1.5, 2.8);
}

Shapes Pencil(COLORREF colour) {
    // The tip is always ink; the parameter colours only the shaft.
    return {Line({{8.6, 8.6}, {13, 4.2}}, 3, colour), Polygon({{6.4, 10.8}, {7.2, 7.6}, {9.6, 10}}, ink)};
}

Image Knot(const char* name, bool closed) {
    Image image{name, 11, 11, white, Frame(0, 0, 11, 11, grey, white), true};
    // One pixel high at 5 to 6, which leaves five pixels above and below in the height of 11. An
    // odd size is what allows an exact middle.
    image.shapes.push_back(Box(3, 5, 8, 6, ink));
    // A closed knot gets the upright bar too, making the minus a plus.
    if (closed) image.shapes.push_back(Box(5, 3, 6, 8, ink));
    return image;
}

}  // namespace

std::vector<Image> GridIcons() {
    std::vector<Image> images = {
        Knot("grid_plus.bmp", true),
        Knot("grid_minus.bmp", false),
        Icon("CallSend", Handset(blue) + Out(blue)),
        Icon("CallRecv", Handset(green) + In(green)),
        Icon("absentcall_send", Handset(red) + Out(red)),
        Icon("absentcall_recv", Handset(red) + Missed(red)),
        Icon("grid_close_u", Cross({8, 8}, 7, grey, 1.5)),
        Icon("grid_close_o", Cross({8, 8}, 7, red, 1.8)),
        Icon("grid_close_d", Cross({8, 8}, 7, red, 1.8)),
        Icon("transfer_1", Handset(violet) + Shared(violet)),
        Icon("transfer_2", Handset(violet) + Beyond(violet)),
        Icon("transfer_In", Handset(violet) + Received(violet)),
        Icon("call_N_in", Handset(grey) + In(green)),
        Icon("call_N_out", Handset(grey) + Out(blue)),
        Icon("calling_n_in", Handset(green) + Waves(green)),
        Icon("calling_n_out", Handset(blue) + Waves(blue)),
        Icon("get_calling", Handset(orange) + Waves(orange)),
        Icon("get_call_end", Handset(orange) + Done(orange)),
        Icon("return_ring", Handset(grey) + Back(orange)),
        Icon("return_calling", Handset(green) + Back(green)),
        Icon("return_call_end", Handset(deepBlue) + Done(deepBlue)),
        Icon("return_error", Handset(grey) + Missed(red)),
        Icon("grid_msg_send", Envelope(blue) + Out(deepBlue)),
        Icon("grid_msg_recv", Envelope(green) + In(RGB(24, 98, 56))),
        Icon("grid_msg_edit", Frame(1, 3, 12, 15, grey, white, 1) + Pencil(orange)),
        Icon("img_yes", Tick({8, 8}, 10, green, 2.4)),
        Icon("grid_enable", {Disc({8, 8}, 5, green)}),
        Icon("grid_disable", Shapes{Disc({8, 8}, 5, pale)} + Cross({8, 8}, 4, grey, 1.6)),
    };
    // The name has a fixed 0 before the number, which suits one digit only: a tenth state would be
    // called 010.
    for (int state = 1; state <= 9; ++state) {
        const std::string name = "blf_StateIcon0" + std::to_string(state);
        images.push_back(Icon(name + "_d", Presence(state)));
        // The dark disc must come first: it lies behind the lamp and nearly fills the image, with
        // a radius of 7.9 in a width of 16.
        images.push_back(Icon(name + "_o", Shapes{Disc({8, 8}, 7.9, ink)} + Presence(state)));
    }
    return images;
}

}  // namespace skin
