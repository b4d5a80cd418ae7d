/*
 * Describes the small controls of windows: caption buttons, check and radio marks, corners of flat
 * buttons, and buttons inside fields. The buttons come from Add, which crosses one sign with a
 * list of looks and makes one image per look. Marks builds its images directly, since each
 * combines its shapes differently. Signs are drawn in the coordinates of their finished button and
 * are not moved afterwards, so a sign and the size given to Add must fit each other.
 */
#include "skin/images.h"
#include "skin/shapes.h"

namespace skin {
namespace {

// The looks of one button: the file name's ending, the face behind the sign and the sign's colour.
struct Look {
    const char* ending;
    COLORREF face, sign;
};

using Sign = Shapes (*)(COLORREF colour);

void Add(std::vector<Image>& images, const std::string& name, double width, double height, COLORREF ground, Sign sign,
         const std::vector<Look>& looks) {
    for (const Look& look : looks) {
        Image image{name + look.ending + ".bmp", width, height, ground, {}};
        // Without a face the list stays empty and the sign stands directly on the ground. A face
        // keeps one pixel free on each side: from 1 to 25 in a button of 26.
        if (look.face != seeThrough) image.shapes = {Box(1, 1, width - 1, height - 1, look.face, 3)};
        image.shapes = image.shapes + sign(look.sign);
        images.push_back(std::move(image));
    }
}

// Centred for a button of 26 by 26; another size would need other numbers here.
Shapes Close(COLORREF colour) {
    return Cross({13, 13}, 9, colour, 1.7);
}
Shapes Minimise(COLORREF colour) {
    return {Box(8, 16, 18, 18, colour)};
}

Shapes Maximise(COLORREF colour) {
    // The fifth spot repeats the first to close the square.
    return {Line({{8.5, 8.5}, {17.5, 8.5}, {17.5, 17.5}, {8.5, 17.5}, {8.5, 8.5}}, 1.6, colour)};
}

Shapes Down(COLORREF colour) {
    return {Line({{5, 9}, {9, 13}, {13, 9}}, 1.6, colour)};
}
Shapes Left(COLORREF colour) {
    return {Line({{11, 6.5}, {7, 10.5}, {11, 14.5}}, 1.6, colour)};
}
Shapes Right(COLORREF colour) {
    return {Line({{7, 6.5}, {11, 10.5}, {7, 14.5}}, 1.6, colour)};
}
Shapes SpinUp(COLORREF colour) {
    return {Line({{4.5, 8.5}, {8, 5}, {11.5, 8.5}}, 1.6, colour)};
}
Shapes SpinDown(COLORREF colour) {
    // SpinUp mirrored in a height of 12: its 8.5 becomes 3.5 and its 5 becomes 7.
    return {Line({{4.5, 3.5}, {8, 7}, {11.5, 3.5}}, 1.6, colour)};
}
Shapes Lens(COLORREF colour) {
    // The handle starts about 4.2 from the centre, inside the ring's stroke of 3 to 4.6, so no gap
    // shows between them.
    return {Arc({8, 11}, 3.8, 0, 360, 1.6, colour), Line({{11, 14}, {14, 17}}, 2, colour)};
}
Shapes Empty(COLORREF colour) {
    // The cross is white in every look; only the disc takes the look's colour.
    return Shapes{Disc({9, 12}, 6, colour)} + Cross({9, 12}, 4.6, white, 1.4);
}

Image Mark(const char* name, Shapes shapes) {
    return {name, 13, 13, white, std::move(shapes)};
}

Shapes Ring(COLORREF line, COLORREF inside) {
    // The smaller disc covers the middle of the larger one and leaves a ring one pixel wide, so
    // their order matters.
    return {Disc({6.5, 6.5}, 6, line), Disc({6.5, 6.5}, 5, inside)};
}

}  // namespace

std::vector<Image> CaptionButtons() {
    const std::vector<Look> looks = {{"_default", seeThrough, white}, {"_down", deepBlue, white}, {"_hover", white, deepBlue}};
    std::vector<Image> images;
    Add(images, "btn_setup_close", 26, 26, blue, Close, looks);
    Add(images, "btn_setup_min", 26, 26, blue, Minimise, looks);
    Add(images, "btn_setup_max", 26, 26, blue, Maximise, looks);
    return images;
}

std::vector<Image> Marks() {
    std::vector<Image> images = {
        Mark("check_unchk.bmp", Frame(0, 0, 13, 13, grey, white, 2)),
        Mark("check_chk.bmp", Shapes{Box(0, 0, 13, 13, blue, 2)} + Tick({6.5, 6.5}, 7.5, white)),
        Mark("check_dis_unchk.bmp", Frame(0, 0, 13, 13, pale, light, 2)),
        Mark("check_dis_chk.bmp", Frame(0, 0, 13, 13, pale, light, 2) + Tick({6.5, 6.5}, 7.5, grey)),
        Mark("radio_unchk.bmp", Ring(grey, white)),
        Mark("radio_chk.bmp", Ring(blue, white) + Shapes{Disc({6.5, 6.5}, 3, blue)}),
        Mark("radio_dis_unchk.bmp", Ring(pale, light)),
        Mark("radio_dis_chk.bmp", Ring(pale, light) + Shapes{Disc({6.5, 6.5}, 3, grey)}),
    };
    // A corner is a quarter of a small frame that lies partly outside the image.
    struct Corner {
        const char* name;
        double left, top;
    };
    // The frame is 8 wide and the image 3, so a shift of -5 brings the frame's far end, 5 to 8,
    // into view. "rt" shifts only sideways, "rb" both ways.
    for (const Corner corner : {Corner{"lt", 0, 0}, {"rt", -5, 0}, {"rb", -5, -5}, {"lb", 0, -5}}) {
        const auto add = [&](const char* ending, COLORREF line, COLORREF inside) {
            images.push_back({std::string("flatbtn_") + corner.name + ending, 3, 3, white,
                              Frame(corner.left, corner.top, corner.left + 8, corner.top + 8, line, inside, 3), true});
        };
        add("_default.bmp", pale, white);
        add("_over.bmp", blue, blue);
    }
    return images;
}

std::vector<Image> FieldButtons() {
    // The order counts: or_search below takes the first two by index and so has no "_over" file.
    const std::vector<Look> looks = {{"_on", seeThrough, ink}, {"_act", blue, white}, {"_over", RGB(225, 241, 246), deepBlue}};
    // The empty ending gives the plain name, such as or_spin_up.bmp.
    const std::vector<Look> plain = {{"", seeThrough, ink}, {"_act", blue, white}};
    std::vector<Image> images;
    Add(images, "or_combo", 18, 21, white, Down, looks);
    Add(images, "or_combo_left", 18, 21, white, Left, looks);
    Add(images, "or_combo_right", 18, 21, white, Right, looks);
    // Fields stretch these to their height: 24 pixels for most, shared by the two spin buttons.
    Add(images, "or_spin_up", 16, 12, white, SpinUp, plain);
    Add(images, "or_spin_down", 16, 12, white, SpinDown, plain);
    Add(images, "or_search", 18, 24, white, Lens, {looks[0], looks[1]});
    Add(images, "ClearNum", 18, 24, white, Empty, {{"_default", seeThrough, pale}, {"_hover", seeThrough, red}});
    Add(images, "FindNum", 18, 24, white, Lens, {{"_default", seeThrough, ink}, {"_hover", seeThrough, blue}});
    return images;
}

}  // namespace skin
