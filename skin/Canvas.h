#pragma once

#include "drawing/transparent.h"
#include "platform/geometry.h"

#include <string>
#include <vector>

namespace skin {

struct Spot {
    double x, y;
};

// Everything is measured in pixels at 100 percent.
struct Shape {
    enum class Kind { Box, Line, Polygon, Text };
    Kind kind;
    std::vector<Spot> spots;  // Box: two corners; Text: its middle
    double size = 0;          // Box: corner radius; Line: thickness; Text: height in points
    COLORREF colour = 0;
    const char* text = "";
    double cover = 1;  // less: what is below shines through
};

constexpr COLORREF seeThrough = MAGENTA;

struct Image {
    std::string name;
    double width, height;
    COLORREF ground;  // what the image stands on: its edges blend into this colour
    std::vector<Shape> shapes;
    bool solid = false;   // the ground is part of the image
    bool blends = false;  // with what it is shown over, by its alpha; its name ends with .png
};

// Paints an image at a scale and keeps it as a bitmap file; false when the file can't be written.
bool Paint(const Image& image, double scale, const std::string& path);

}  // namespace skin
