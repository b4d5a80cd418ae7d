#pragma once

#include "platform/paint/CDC.h"

#include <QFont>
#include <QRect>
#include <QRgb>

#include <mutex>
#include <string_view>
#include <vector>

class Canvas;
struct PixelRows;

// One face at one size (private to the layer): knows its characters' widths and keeps their pictures, so that drawing a short text
// costs as little as copying it. The code page has no characters that join others: each stands for itself.
class FontFace {
public:
    static const FontFace& For(const LOGFONT& font);  // shared by equal fonts; from any thread
    static const FontFace& System();

    const TEXTMETRIC& Metrics() const { return m_metrics; }
    const QFont& Font() const { return m_font; }
    int Width(std::string_view text) const;
    // How many bytes of whole characters fit into the width.
    std::size_t Fitting(std::string_view text, int width) const;
    void Draw(const Canvas& canvas, QPoint baseline, std::string_view text, QRgb colour) const;

private:
    struct Glyph {
        int advance = 0;
        QRect box;  // about the baseline
        std::vector<uchar> coverage;
    };
    explicit FontFace(const QFont& font);
    const Glyph& Find(std::string_view text, std::size_t& position) const;  // and moves on to the next character
    Glyph Make(std::string_view character) const;
    static void Blend(const PixelRows& rows, const QRect& part, QPoint place, const Glyph& glyph, QRgb colour);

    using Page = std::vector<std::unique_ptr<Glyph>>;
    QFont m_font;
    TEXTMETRIC m_metrics;
    mutable std::mutex m_lock;
    mutable Page m_pages[256];  // by first byte (0: single bytes), then by last byte
};
