/*
 * Describes the panel of lamps and speed-dial keys, together with its title band. BusyLamps turns
 * each row of the tile table into a normal and a pointed image, then adds the absences and the
 * band. Signs are drawn in small fields of their own, and Placed scales and moves them onto the
 * tile. AddLamp is shared by tiles and absences, so a change to the frame under the pointer shows
 * in both.
 */
#include "common/callcolours.h"
#include "skin/images.h"
#include "skin/presence.h"
#include "skin/shapes.h"

namespace skin {
namespace {

constexpr double size = 52, corner = 12;
constexpr COLORREF lampGround = RGB(243, 245, 245), keyGround = RGB(227, 249, 255);
constexpr COLORREF pointedLine = RGB(34, 91, 120);

Shapes Placed(Shapes shapes, double scale, double x, double y) {
    for (Shape& shape : shapes) {
        // Scales from the upper left corner first and moves afterwards, so x and y are in pixels
        // of the target and are not scaled themselves.
        for (Spot& spot : shape.spots) spot = {spot.x * scale + x, spot.y * scale + y};
        // Radii, thicknesses and text heights must grow with the positions, or an enlarged sign
        // would look too thin.
        shape.size *= scale;
    }
    return shapes;
}

// Signs of 32 by 32, each with an outline of its own.

Shapes Telephone(COLORREF colour) {
    // Doubles the handset's field of 16 to the 32 that the signs here use.
    return Placed(Handset(colour), 2, 0, 0);
}
Shapes LyingTelephone(COLORREF colour) {
    return {Arc({16, 23}, 13.6, 215, 325, 4.4, colour), Line({{5.4, 15.6}, {6.2, 18}}, 6.4, colour),
            Line({{26.6, 15.6}, {25.8, 18}}, 6.4, colour)};
}
Shapes Ringing(COLORREF colour) {
    return Telephone(colour) + Shapes{Arc({16.5, 15.5}, 6, -85, -5, 2.6, colour), Arc({16.5, 15.5}, 12, -85, -5, 2.6, colour)};
}
Shapes Dialling(COLORREF colour) {
    return Telephone(colour) + Arrow({18, 14}, {30, 2}, colour, 2.8, 6);
}
Shapes Bubble(COLORREF colour, COLORREF dots, double tail) {
    // The tail's base reaches 9 towards the middle: from 7 to 16, or from 25 back to 16, so the
    // two bubbles mirror each other. It starts at 21, inside the body that ends at 23, which
    // leaves no seam.
    return {Box(2, 4, 30, 23, colour, 6), Polygon({{tail, 21}, {tail + (tail < 16 ? 9 : -9), 21}, {tail, 30}}, colour),
            Disc({9.5, 13.5}, 2, dots), Disc({16, 13.5}, 2, dots), Disc({22.5, 13.5}, 2, dots)};
}
Shapes TalkingToCaller(COLORREF colour) {
    // The dots have the colour of the tile's face in the table below and so look like holes in the
    // bubble. If that face changes, this must follow.
    return Bubble(colour, palette::talking, 7);
}
Shapes TalkingToCalled(COLORREF colour) {
    return Bubble(colour, palette::talking, 25);
}
Shapes LoggedOut(COLORREF colour) {
    return LyingTelephone(colour) + Shapes{Line({{5, 28}, {27, 6}}, 2.6, colour)};
}
Shapes Person(COLORREF colour) {
    // The arc's outer edge is 8.4 + 2.7 = 11.1 from its centre, hence the box from 4.9 to 27.1
    // that closes the shoulders at the bottom.
    return {Disc({16, 10}, 6, colour), Arc({16, 28}, 8.4, 180, 360, 5.4, colour), Box(4.9, 27, 27.1, 30, colour, 1)};
}
// Gives empty tiles a function to call, so BusyLamps needs no test for a missing sign; the sign
// colour in their rows has no effect.
Shapes Nothing(COLORREF) {
    return {};
}

struct Tile {
    const char* name;
    COLORREF face, line, sign;
    Shapes (*draw)(COLORREF colour);
    // A number for Presence; 0 means no badge.
    int absence = 0;  // shown in a corner
    // Comes after absence, so a row with another ground must write out the 0 before it.
    COLORREF ground = lampGround;
};

constexpr Tile tiles[] = {
    {"blf_call_empty", lampGround, RGB(222, 227, 229), 0, Nothing},
    {"blf_call_stanby", white, RGB(188, 204, 196), green, LyingTelephone},
    {"blf_call_in", palette::ringing, palette::ringing, white, Ringing},
    {"blf_call_absence_in", palette::ringing, palette::ringing, white, Ringing, 10},
    {"blf_call_out", RGB(222, 240, 246), palette::talking, deepBlue, Dialling},
    {"blf_call_ing_in", palette::talking, palette::talking, white, TalkingToCaller},
    {"blf_call_ing_out", palette::talking, palette::talking, white, TalkingToCalled},
    {"blf_call_logout", RGB(232, 235, 237), RGB(232, 235, 237), RGB(168, 176, 182), LoggedOut},
    {"blf_key_empty", keyGround, RGB(198, 226, 235), 0, Nothing, 0, keyGround},
    {"blf_key_standby", white, RGB(160, 205, 218), deepBlue, Person, 0, keyGround},
    {"blf_key_call", palette::talking, palette::talking, white, Person, 0, keyGround},
};

// Takes the line before the face, as Frame does, while a Tile lists the face first. All are plain
// colours, so a mix-up would go unnoticed until the picture is seen.
Image Lamp(const std::string& name, COLORREF ground, COLORREF line, COLORREF face, const Shapes& sign) {
    return {name + ".bmp", size, size, ground, Frame(0, 0, size, size, line, face, corner) + sign, true};
}

// As they are, and under the pointer.
void AddLamp(std::vector<Image>& images, const std::string& name, COLORREF ground, COLORREF line, COLORREF face,
             const Shapes& sign) {
    images.push_back(Lamp(name + "_d", ground, line, face, sign));
    Image pointed = Lamp(name + "_o", ground, pointedLine, face, {});
    // Relies on Frame putting the line's box first and the face second. The new face from 2 to 50
    // leaves a line two pixels wide, and its corner is 2 less to keep the curves parallel.
    pointed.shapes[1] = Box(2, 2, size - 2, size - 2, face, corner - 2);
    pointed.shapes = pointed.shapes + sign;
    images.push_back(pointed);
}

void AddAbsences(std::vector<Image>& images) {
    for (int number = 1; number <= 10; ++number) {
        const std::string name = "blf_lamp_away" + std::to_string(number);
        // Puts the middle of the field of 16 at 8 * 2.2 + 8.4 = 26, the middle of the tile.
        Shapes sign = Placed(Presence(number), 2.2, 8.4, 8.4);
        AddLamp(images, name, lampGround, RGB(204, 211, 215), white, sign);
        // Greys only the first shape and leaves those on it alone, so Presence must return at
        // least one shape for each number. It has to wait until AddLamp has used the sign in its
        // own colours.
        sign.front().colour = RGB(176, 184, 190);
        images.push_back(Lamp(name + "_x", lampGround, RGB(232, 235, 237), RGB(232, 235, 237), sign));
    }
}

// Buttons on the panel's title band

struct BandButton {
    const char* name;
    Shapes (*draw)(COLORREF colour);
};

Shapes Pin(COLORREF colour) {
    // This and the signs down to Menu are drawn for buttons of 20 by 20, with {10, 10} as the
    // middle; AddBand uses them without moving them.
    return {Line({{6.5, 4.5}, {13.5, 4.5}}, 1.7, colour),
            Line({{8, 5}, {8, 10}, {5.5, 12}, {14.5, 12}, {12, 10}, {12, 5}}, 1.5, colour),
            Line({{10, 12}, {10, 16.5}}, 1.6, colour)};
}
Shapes SetPin(COLORREF colour) {
    return {Box(7, 4, 13, 11, colour), Box(5, 10.5, 15, 13, colour, 1), Line({{10, 13}, {10, 17}}, 1.6, colour)};
}
Shapes Place(COLORREF colour) {
    // The four strokes run from 3 to 7 and from 13 to 17, so each crosses the ring, which lies 5
    // from the middle.
    return {Arc({10, 10}, 5, 0, 360, 1.5, colour), Line({{10, 3}, {10, 7}}, 1.5, colour), Line({{10, 13}, {10, 17}}, 1.5, colour),
            Line({{3, 10}, {7, 10}}, 1.5, colour), Line({{13, 10}, {17, 10}}, 1.5, colour)};
}
Shapes Plus(COLORREF colour) {
    return {Line({{10, 4.5}, {10, 15.5}}, 1.7, colour), Line({{4.5, 10}, {15.5, 10}}, 1.7, colour)};
}
Shapes Sliders(COLORREF colour) {
    return {Line({{4, 7}, {16, 7}}, 1.5, colour), Disc({8, 7}, 2.3, colour), Line({{4, 13}, {16, 13}}, 1.5, colour),
            Disc({12, 13}, 2.3, colour)};
}
Shapes Minimise(COLORREF colour) {
    return {Line({{5, 14}, {15, 14}}, 1.7, colour)};
}
Shapes Close(COLORREF colour) {
    return Cross({10, 10}, 9, colour, 1.7);
}
Shapes Menu(COLORREF colour) {
    return {Line({{5, 6}, {15, 6}}, 1.5, colour), Line({{5, 10}, {15, 10}}, 1.5, colour), Line({{5, 14}, {15, 14}}, 1.5, colour)};
}

constexpr BandButton bandButtons[] = {
    {"btn_blftop_off", Pin}, {"btn_blftop_on", SetPin}, {"btn_blfposition", Place}, {"blf_plus", Plus},
    {"blf_option", Sliders}, {"btn_blfmini", Minimise}, {"btn_blfclose", Close},    {"btn_menu", Menu},
};

struct Tab {
    const char* name;
    const char* caption;
    double width, height;
    // The face of the tab when it is on. It equals the ground of the tiles that belong to it, so
    // tab and page look like one surface.
    COLORREF page;
};
constexpr Tab tabs[] = {
    {"blf_title_menu_realtime", "내선현황", 64, 28, lampGround},
    {"blf_title_menu_key", "단축다이얼", 72, 28, keyGround},
    {"blf_bar_title_realtime", "내선", 30, 20, lampGround},
    {"blf_bar_title_key", "단축", 30, 20, keyGround},
};

void AddBand(std::vector<Image>& images) {
    for (const BandButton& button : bandButtons) {
        images.push_back({std::string(button.name) + "_default.bmp", 20, 20, blue, button.draw(white), true});
        images.push_back({std::string(button.name) + "_hover.bmp", 20, 20, blue,
                          Shapes{Box(0, 0, 20, 20, RGB(66, 156, 180), 3)} + button.draw(white), true});
    }
    for (const Tab& tab : tabs) {
        // The box is 6 higher than the image: its lower corners, with a radius of 5, fall outside
        // and the tab ends straight at the bottom. The caption is centred on the visible height,
        // not on the box.
        const auto add = [&](const char* ending, COLORREF face, COLORREF text) {
            images.push_back(
                {std::string(tab.name) + ending,
                 tab.width,
                 tab.height,
                 blue,
                 {Box(0, 0, tab.width, tab.height + 6, face, 5), Text(tab.caption, {tab.width / 2, tab.height / 2}, 8, text)},
                 true});
        };
        add("_on.bmp", tab.page, ink);
        add("_off.bmp", RGB(58, 143, 168), white);
    }
}

}  // namespace

std::vector<Image> BusyLamps() {
    std::vector<Image> images;
    for (const Tile& tile : tiles) {
        // A margin of 10 on each side centres the sign of 32 in the tile of 52.
        Shapes sign = Placed(tile.draw(tile.sign), 1, 10, 10);
        // The badge's middle is 8 * 1.1 + 31.2 = 40, the same as the disc's. The white disc goes
        // between the two to cut the badge off from the sign beneath it.
        if (tile.absence) sign = sign + Shapes{Disc({40, 40}, 10, white)} + Placed(Presence(tile.absence), 1.1, 31.2, 31.2);
        AddLamp(images, tile.name, tile.ground, tile.line, tile.face, sign);
    }
    AddAbsences(images);
    AddBand(images);
    return images;
}

}  // namespace skin
