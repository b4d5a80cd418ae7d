#include "skin/images.h"
#include "skin/shapes.h"

namespace skin {
namespace {

constexpr COLORREF paleBlue = RGB(122, 209, 228), paleGreen = RGB(199, 226, 159), paleOrange = RGB(250, 177, 98);

// Columns that stand on a line, each a share of the height.
Shapes Columns(Spot from, Spot to, const std::vector<double>& shares, const std::vector<COLORREF>& colours) {
    const double step = (to.x - from.x) / static_cast<double>(shares.size()), height = to.y - from.y;
    Shapes shapes;
    for (std::size_t i = 0; i < shares.size(); ++i) {
        const double left = from.x + step * (static_cast<double>(i) + 0.2);
        shapes.push_back(Box(left, to.y - height * shares[i], left + step * 0.6, to.y, colours[i % colours.size()], 2));
    }
    shapes.push_back(Line({{from.x, to.y}, to}, 2, grey));
    return shapes;
}

Shapes Curve(std::vector<Spot> spots, COLORREF colour) {
    Shapes shapes = {Line(spots, 3, colour)};
    for (const Spot spot : spots) shapes.push_back(Disc(spot, 5, colour));
    return shapes;
}

Shapes Building(COLORREF colour) {
    Shapes shapes = {Box(55, 30, 125, 115, colour, 3)};
    for (const double x : {66.0, 85.0, 104.0})
        for (const double y : {42.0, 61.0, 80.0}) shapes.push_back(Box(x, y, x + 10, y + 11, white, 1));
    shapes.push_back(Box(83, 99, 97, 115, white));
    return shapes;
}

Shapes Talk(COLORREF colour) {
    return {Box(40, 32, 112, 82, colour, 12), Polygon({{56, 78}, {56, 100}, {80, 80}}, colour),
            Box(78, 64, 142, 104, grey, 12),  Polygon({{126, 100}, {128, 118}, {106, 102}}, grey),
            Disc({60, 57}, 5, white),         Disc({76, 57}, 5, white),
            Disc({92, 57}, 5, white)};
}

Shapes Companies(COLORREF colour) {
    return Columns({38, 34}, {142, 112}, {0.5, 0.95, 0.7}, {grey, colour, grey});
}

void AddButton(std::vector<Image>& images, const char* name, const char* caption, COLORREF colour, Shapes (*sign)(COLORREF)) {
    constexpr double side = 180;
    struct Look {
        const char* ending;
        COLORREF line, face;
    };
    for (const Look look : {Look{"_u", pale, white}, {"_o", colour, white}, {"_d", colour, light}})
        images.push_back({std::string(name) + look.ending + ".bmp", side, side, white,
                          Frame(4, 4, side - 4, side - 4, look.line, look.face, 12) + sign(colour) +
                              Shapes{Text(caption, {side / 2, 145}, 14, ink)},
                          true});
}

Image Ground(const char* name, const char* caption, COLORREF colour) {
    return {name, 1160, 545, white, {Box(0, 0, 1160, 545, colour, 12), Text(caption, {350, 61}, 22, ink)}, true};
}

Image Example(const char* name, Shapes shapes) {
    return {name, 683, 414, white, Shapes{Box(0, 0, 683, 414, white)} + shapes, true};
}

Image Splash() {
    const Shapes chart = Columns({233, 396}, {929, 720}, {0.35, 0.5, 0.42, 0.66, 0.58, 0.8, 0.72, 0.95}, {white, paleBlue}) +
                         Curve({{276, 564}, {450, 528}, {624, 480}, {798, 446}, {886, 384}}, paleOrange);
    return {"intro_spl_0.jpg",
            1162,
            864,
            blue,
            Shapes{Text("콜통계", {581, 156}, 44, white),
                   Text("누가 언제 얼마나 통화했는지 한눈에 볼 수 있습니다.", {581, 258}, 17, white)} +
                chart,
            true};
}

}  // namespace

std::vector<Image> StatisticsWindow() {
    const Spot from{50, 50}, to{633, 364};
    std::vector<Image> images = {
        Splash(),
        {"sp_title.jpg", 1162, 90, white, {Text("무엇이 궁금하세요?", {581, 45}, 22, ink)}, true},
        Ground("sp_Comp0.jpg", "회사 통계", paleBlue),
        Ground("sp_Comp1.jpg", "상담유형 통계", paleGreen),
        Ground("sp_Comp2.jpg", "업종 통계", paleOrange),
        Example("sp_grp1.jpg", Columns(from, to, {0.5, 0.7, 0.4, 0.9, 0.6, 0.8}, {blue, orange})),
        Example("sp_grp2.jpg", Curve({{80, 290}, {210, 205}, {340, 240}, {470, 132}, {600, 96}}, green) +
                                   Curve({{80, 312}, {210, 276}, {340, 180}, {470, 228}, {600, 192}}, blue)),
        Example("sp_grp3.jpg", Columns(from, to, {0.8, 0.55}, {orange, grey})),
    };
    AddButton(images, "sp_company", "회사", blue, Building);
    AddButton(images, "sp_result", "상담유형", green, Talk);
    AddButton(images, "sp_kind", "업종", orange, Companies);
    for (const char* ending : {"_u", "_o", "_d"})
        images.push_back({std::string("callstats_logo") + ending + ".bmp", 51, 55, blue,
                          Columns({10, 12}, {41, 42}, {0.45, 0.95, 0.7}, {white}), true});
    return images;
}

}  // namespace skin
