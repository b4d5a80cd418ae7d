#include "skin/Canvas.h"

#include "platform/paint/CDC.h"

#include <cmath>
#include <fstream>

namespace skin {
namespace {

struct Pixel {
    double red, green, blue;
    double cover = 0;  // 0: nothing drawn here
};

Pixel Solid(COLORREF colour) {
    return {static_cast<double>(GetRValue(colour)), static_cast<double>(GetGValue(colour)), static_cast<double>(GetBValue(colour))};
}

double Distance(Spot point, Spot from, Spot to) {
    const double dx = to.x - from.x, dy = to.y - from.y;
    const double length = dx * dx + dy * dy;
    const double along = length == 0 ? 0 : std::clamp(((point.x - from.x) * dx + (point.y - from.y) * dy) / length, 0.0, 1.0);
    return std::hypot(point.x - from.x - along * dx, point.y - from.y - along * dy);
}

double DistanceToBox(Spot point, Spot corner, Spot opposite, double radius) {
    const double halfWidth = (opposite.x - corner.x) / 2, halfHeight = (opposite.y - corner.y) / 2;
    radius = std::min({radius, halfWidth, halfHeight});
    const double dx = std::abs(point.x - corner.x - halfWidth) - halfWidth + radius;
    const double dy = std::abs(point.y - corner.y - halfHeight) - halfHeight + radius;
    return std::hypot(std::max(dx, 0.0), std::max(dy, 0.0)) + std::min(std::max(dx, dy), 0.0) - radius;
}

double DistanceToPolygon(Spot point, const std::vector<Spot>& corners) {
    double nearest = 1e9;
    bool inside = false;
    for (std::size_t i = 0, last = corners.size() - 1; i < corners.size(); last = i++) {
        const Spot a = corners[i], b = corners[last];
        nearest = std::min(nearest, Distance(point, a, b));
        if ((a.y > point.y) != (b.y > point.y) && point.x < (b.x - a.x) * (point.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    return inside ? -nearest : nearest;
}

class Canvas {
public:
    Canvas(const Image& image, double scale)
        : m_scale(scale),
          m_blends(image.blends),
          m_width(static_cast<int>(std::lround(image.width * scale))),
          m_height(static_cast<int>(std::lround(image.height * scale))),
          m_pixels(static_cast<std::size_t>(m_width * m_height), Solid(image.ground)) {
        if (image.solid) {
            for (Pixel& pixel : m_pixels) pixel.cover = 1;
        }
    }

    void Draw(const Shape& shape) {
        if (shape.kind == Shape::Kind::Text) return Write(shape);
        std::vector<Spot> spots = shape.spots;
        for (Spot& spot : spots) spot = Place(spot, shape.kind == Shape::Kind::Box);
        const double reach = shape.size * m_scale / 2 + 1;
        const auto [left, right] = std::ranges::minmax(spots, {}, &Spot::x);
        const auto [top, bottom] = std::ranges::minmax(spots, {}, &Spot::y);
        const auto first = [&](double edge) { return std::max(0, static_cast<int>(edge - reach)); };
        const auto last = [&](double edge, int size) { return std::min(size, static_cast<int>(edge + reach) + 1); };
        for (int y = first(top.y); y < last(bottom.y, m_height); ++y) {
            for (int x = first(left.x); x < last(right.x, m_width); ++x) {
                Blend(x, y, std::clamp(0.5 - Distance({x + 0.5, y + 0.5}, shape, spots), 0.0, 1.0), shape);
            }
        }
    }

    bool Save(const std::string& path) const { return m_blends ? SaveWithAlpha(path) : SaveBitmap(path); }

private:
    bool SaveBitmap(const std::string& path) const {
        const int stride = (m_width * 3 + 3) / 4 * 4;
        std::string bytes = "BM";
        const auto number = [&bytes](std::uint32_t value, int width) {
            for (int i = 0; i < width; ++i) bytes += static_cast<char>(value >> (8 * i));
        };
        number(static_cast<std::uint32_t>(54 + stride * m_height), 4);
        number(0, 4), number(54, 4), number(40, 4);
        number(static_cast<std::uint32_t>(m_width), 4), number(static_cast<std::uint32_t>(m_height), 4);
        number(1, 2), number(24, 2), number(0, 4), number(static_cast<std::uint32_t>(stride * m_height), 4);
        number(0, 4), number(0, 4), number(0, 4), number(0, 4);
        for (int y = m_height - 1; y >= 0; --y) {
            for (int x = 0; x < m_width; ++x) {
                const Pixel& pixel = At(x, y);
                const Pixel shown = pixel.cover < 0.06 ? Solid(seeThrough) : pixel;
                number(static_cast<std::uint32_t>(std::lround(shown.blue)), 1);
                number(static_cast<std::uint32_t>(std::lround(shown.green)), 1);
                number(static_cast<std::uint32_t>(std::lround(shown.red)), 1);
            }
            bytes.append(static_cast<std::size_t>(stride - m_width * 3), '\0');
        }
        CBitmap photo;
        if (path.ends_with(".jpg")) return photo.LoadMemory(bytes) && photo.SaveFile(path.c_str());
        std::ofstream file(path, std::ios::binary);
        file.write(bytes.data(), static_cast<std::streamsize>(bytes.size()));
        return file.flush().good();
    }

    // The desktop knows how to write other files than bitmaps, once it has read one with an alpha mask.
    bool SaveWithAlpha(const std::string& path) const {
        constexpr std::uint32_t headers = 14 + 108;
        std::string bytes = "BM";
        const auto number = [&bytes](std::uint32_t value, int width = 4) {
            for (int i = 0; i < width; ++i) bytes += static_cast<char>(value >> (8 * i));
        };
        const auto part = [](double value) { return static_cast<std::uint32_t>(std::lround(value)); };
        number(static_cast<std::uint32_t>(headers + m_pixels.size() * 4)), number(0), number(headers), number(108);
        number(static_cast<std::uint32_t>(m_width)), number(static_cast<std::uint32_t>(m_height)), number(1, 2), number(32, 2);
        for (const std::uint32_t value : {3U, 0U, 0U, 0U, 0U, 0U, 0xFF0000U, 0xFF00U, 0xFFU, 0xFF000000U}) number(value);
        bytes.resize(headers, '\0');
        for (int y = m_height - 1; y >= 0; --y) {
            for (int x = 0; x < m_width; ++x) {
                const Pixel& pixel = At(x, y);
                number(part(pixel.blue) | part(pixel.green) << 8 | part(pixel.red) << 16 | part(pixel.cover * 255) << 24);
            }
        }
        CBitmap picture;
        return picture.LoadMemory(bytes) && picture.SaveFile(path.c_str());
    }

    const Pixel& At(int x, int y) const { return m_pixels[y * m_width + x]; }

    // Edges of boxes lie on whole pixels, so that they stay sharp at every scale.
    Spot Place(Spot spot, bool whole) const {
        return whole ? Spot{std::round(spot.x * m_scale), std::round(spot.y * m_scale)} : Spot{spot.x * m_scale, spot.y * m_scale};
    }

    double Distance(Spot point, const Shape& shape, const std::vector<Spot>& spots) const {
        if (shape.kind == Shape::Kind::Box) return DistanceToBox(point, spots[0], spots[1], shape.size * m_scale);
        if (shape.kind == Shape::Kind::Polygon) return DistanceToPolygon(point, spots);
        double nearest = 1e9;
        for (std::size_t i = 0; i < spots.size(); ++i) {
            nearest = std::min(nearest, skin::Distance(point, spots[i ? i - 1 : 0], spots[i]));
        }
        return nearest - shape.size * m_scale / 2;
    }

    void Blend(int x, int y, double share, const Shape& shape) {
        share *= shape.cover;
        if (share <= 0) return;
        Pixel& pixel = m_pixels[y * m_width + x];
        const Pixel colour = Solid(shape.colour);
        pixel.cover += (1 - pixel.cover) * share;
        if (m_blends) share /= pixel.cover;
        pixel.red += (colour.red - pixel.red) * share;
        pixel.green += (colour.green - pixel.green) * share;
        pixel.blue += (colour.blue - pixel.blue) * share;
    }

    // Written in black on white by the desktop; how dark a pixel became says how much of it the text covers.
    void Write(const Shape& shape) {
        CDC screen, dc;
        dc.CreateCompatibleDC(&screen);
        CBitmap page;
        page.CreateCompatibleBitmap(&screen, m_width, m_height);
        dc.SelectObject(&page);
        dc.FillSolidRect(CRect(0, 0, m_width, m_height), RGB(255, 255, 255));
        CFont font;
        LOGFONT look;
        look.lfHeight = -static_cast<LONG>(std::lround(shape.size * 96 / 72 * m_scale));
        look.lfWeight = FW_SEMIBOLD;
        font.CreateFontIndirect(look);
        dc.SelectObject(&font);
        dc.SetBkMode(TRANSPARENT);
        const CSize size = dc.GetTextExtent(shape.text);
        const Spot middle = Place(shape.spots[0], false);
        const CPoint corner(static_cast<int>(std::lround(middle.x - size.cx / 2.0)),
                            static_cast<int>(std::lround(middle.y - size.cy / 2.0)));
        dc.TextOut(corner.x, corner.y, shape.text);
        for (int y = std::max(0, corner.y); y < std::min(m_height, corner.y + size.cy); ++y) {
            for (int x = std::max(0, corner.x - 1); x < std::min(m_width, corner.x + size.cx + 1); ++x)
                Blend(x, y, 1 - GetGValue(dc.GetPixel(x, y)) / 255.0, shape);
        }
    }

    double m_scale;
    bool m_blends;
    int m_width, m_height;
    std::vector<Pixel> m_pixels;
};

}  // namespace

bool Paint(const Image& image, double scale, const std::string& path) {
    Canvas canvas(image, scale);
    for (const Shape& shape : image.shapes) canvas.Draw(shape);
    return canvas.Save(path);
}

}  // namespace skin
