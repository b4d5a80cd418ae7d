#pragma once

#include "common/palette.h"
#include "skin/Canvas.h"

// The words in which the tables of images are written.
namespace skin {

inline constexpr COLORREF white = RGB(255, 255, 255), blue = palette::blue, deepBlue = RGB(34, 91, 120), ink = palette::ink,
                          grey = RGB(140, 148, 156), pale = palette::line, light = RGB(240, 243, 245), green = palette::green,
                          red = palette::red, orange = RGB(222, 126, 26), violet = RGB(122, 88, 176);

Shape Box(double left, double top, double right, double bottom, COLORREF colour, double radius = 0);
Shape Line(std::vector<Spot> spots, double thickness, COLORREF colour);
Shape Polygon(std::vector<Spot> corners, COLORREF colour);
Shape Disc(Spot middle, double radius, COLORREF colour);
Shape Arc(Spot middle, double radius, double fromDegrees, double toDegrees, double thickness, COLORREF colour);
Shape Text(const char* text, Spot middle, double points, COLORREF colour);

using Shapes = std::vector<Shape>;
Shapes operator+(Shapes first, const Shapes& then);
Shapes Frame(double left, double top, double right, double bottom, COLORREF line, COLORREF inside, double radius = 0);
// An arrow from one place to another, its head at the end.
Shapes Arrow(Spot from, Spot to, COLORREF colour, double thickness = 1.6, double head = 3.2);
Shapes Tick(Spot middle, double size, COLORREF colour, double thickness = 1.8);
Shapes Cross(Spot middle, double size, COLORREF colour, double thickness = 1.8);
Shapes Handset(COLORREF colour);   // of a telephone, in the lower left of a 16 by 16 image
Shapes Envelope(COLORREF colour);  // in the lower left of a 16 by 16 image

}  // namespace skin
