#include "skin/shapes.h"

#include <cmath>
#include <numbers>

namespace skin {

Shape Box(double left, double top, double right, double bottom, COLORREF colour, double radius) {
    return {Shape::Kind::Box, {{left, top}, {right, bottom}}, radius, colour};
}

Shape Line(std::vector<Spot> spots, double thickness, COLORREF colour) {
    return {Shape::Kind::Line, std::move(spots), thickness, colour};
}

Shape Polygon(std::vector<Spot> corners, COLORREF colour) {
    return {Shape::Kind::Polygon, std::move(corners), 0, colour};
}

Shape Disc(Spot middle, double radius, COLORREF colour) {
    return Line({middle}, radius * 2, colour);
}

Shape Arc(Spot middle, double radius, double fromDegrees, double toDegrees, double thickness, COLORREF colour) {
    std::vector<Spot> spots;
    constexpr int steps = 24;
    for (int i = 0; i <= steps; ++i) {
        const double angle = (fromDegrees + (toDegrees - fromDegrees) * i / steps) * std::numbers::pi / 180;
        spots.push_back({middle.x + radius * std::cos(angle), middle.y + radius * std::sin(angle)});
    }
    return Line(std::move(spots), thickness, colour);
}

Shape Text(const char* text, Spot middle, double points, COLORREF colour) {
    return {Shape::Kind::Text, {middle}, points, colour, text};
}

Shapes operator+(Shapes first, const Shapes& then) {
    first.insert(first.end(), then.begin(), then.end());
    return first;
}

Shapes Frame(double left, double top, double right, double bottom, COLORREF line, COLORREF inside, double radius) {
    constexpr double thickness = 0.9;  // one pixel at every scale, wherever its edges are rounded to
    return {Box(left, top, right, bottom, line, radius),
            Box(left + thickness, top + thickness, right - thickness, bottom - thickness, inside, std::max(radius - 1, 0.0))};
}

Shapes Arrow(Spot from, Spot to, COLORREF colour, double thickness, double head) {
    const double length = std::hypot(to.x - from.x, to.y - from.y);
    const double dx = (to.x - from.x) / length, dy = (to.y - from.y) / length;
    const Spot neck{to.x - dx * head, to.y - dy * head};
    return {Line({from, neck}, thickness, colour),
            Polygon({to, {neck.x - dy * head, neck.y + dx * head}, {neck.x + dy * head, neck.y - dx * head}}, colour)};
}

Shapes Tick(Spot m, double size, COLORREF colour, double thickness) {
    return {Line({{m.x - size * 0.5, m.y}, {m.x - size * 0.12, m.y + size * 0.38}, {m.x + size * 0.5, m.y - size * 0.38}},
                 thickness, colour)};
}

Shapes Cross(Spot m, double size, COLORREF colour, double thickness) {
    const double half = size / 2;
    return {Line({{m.x - half, m.y - half}, {m.x + half, m.y + half}}, thickness, colour),
            Line({{m.x - half, m.y + half}, {m.x + half, m.y - half}}, thickness, colour)};
}

Shapes Handset(COLORREF colour) {
    return {Arc({13.5, 2.5}, 9.4, 97, 173, 2.6, colour), Line({{3.4, 5.0}, {5.6, 4.6}}, 3, colour),
            Line({{11.0, 12.6}, {11.4, 10.4}}, 3, colour)};
}

Shapes Envelope(COLORREF colour) {
    return {Box(1, 5, 12, 13, colour, 1), Line({{2, 6.5}, {6.5, 10}, {11, 6.5}}, 1.2, white)};
}

}  // namespace skin
