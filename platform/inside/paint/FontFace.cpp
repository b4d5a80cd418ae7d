/*
 * Draws CP949 text by blending cached glyph coverage into a canvas, so that Qt renders a character
 * once per face and later draws only mix bytes. A LOGFONT becomes a QFont, and that font's key
 * picks one shared face from a map for the whole program. Measuring, fitting and drawing walk the
 * text through Find, which makes missing glyphs on the way. The cache thus changes inside const
 * methods, and the face's lock must be held for the whole walk.
 */
#include "platform/inside/paint/FontFace.h"

#include "platform/inside/paint/Canvas.h"
#include "platform/inside/paint/faces.h"
#include "platform/inside/text/qtext.h"
#include "platform/text/codepage.h"
#include "platform/window/CWnd.h"

#include <QFontMetrics>
#include <QImage>
#include <QPainter>
#include <QtMath>

#include <map>

namespace {

constexpr std::string_view letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz";

QFont FontOf(const LOGFONT& described) {
    QFont font(InstalledFamily(QtFromCp949(described.lfFaceName)));
    font.setHintingPreference(QFont::PreferVerticalHinting);  // full hinting thins bold Korean strokes
    font.setKerning(false);
    // Weight 0 leaves Qt's default; 1000 is the heaviest that Qt takes.
    if (described.lfWeight > 0) font.setWeight(static_cast<QFont::Weight>(std::min(described.lfWeight, 1000)));
    font.setItalic(described.lfItalic != 0);
    font.setUnderline(described.lfUnderline != 0);
    font.setStrikeOut(described.lfStrikeOut != 0);
    // Nine points in pixels: at 96 dpi 9 * 96 / 72 = 12.
    const int usual = MulDiv(9, GetScreenDpi(), 72);
    font.setPixelSize(described.lfHeight == 0 ? usual : std::abs(described.lfHeight));
    // A positive height limits the whole line, a negative one is the pixel size itself. With 16, a
    // font whose line is 19 high at size 16 shrinks pixel by pixel until its line is at most 16;
    // size 1 ends the search.
    while (described.lfHeight > 0 && font.pixelSize() > 1 && QFontMetrics(font).height() > described.lfHeight)
        font.setPixelSize(font.pixelSize() - 1);
    return font;
}

}  // namespace

// The map's lock stays held while a new face is built, so two threads can't make the same one
// twice. The constructor takes the face's own lock inside it; code that holds m_lock must
// therefore not call For.
const FontFace& FontFace::For(const LOGFONT& described) {
    static std::mutex lock;
    static auto& faces = *new std::map<QString, const FontFace*>;  // outlives whatever still draws while the program ends
    const QFont font = FontOf(described);
    const std::scoped_lock locked(lock);
    const FontFace*& face = faces[font.key()];
    if (!face) face = new FontFace(font);
    return *face;
}

const FontFace& FontFace::System() {
    static const FontFace* const face = &For(LOGFONT());
    return *face;
}

FontFace::FontFace(const QFont& font) : m_font(font) {
    const QFontMetrics metrics(font);
    m_metrics.tmHeight = metrics.height();
    m_metrics.tmAscent = metrics.ascent();
    m_metrics.tmDescent = metrics.descent();
    m_metrics.tmInternalLeading = std::max(0, metrics.height() - font.pixelSize());
    m_metrics.tmExternalLeading = std::max(0, metrics.leading());
    m_metrics.tmMaxCharWidth = metrics.maxWidth();
    // Half the count is added to round to the nearest: 390 pixels for 52 letters give (390 + 26) /
    // 52 = 8. This also puts the letters into the cache.
    m_metrics.tmAveCharWidth = (Width(letters) + static_cast<int>(letters.size()) / 2) / static_cast<int>(letters.size());
}

int FontFace::Width(std::string_view text) const {
    const std::scoped_lock locked(m_lock);
    int width = 0;
    for (std::size_t at = 0; at < text.size();) width += Find(text, at).advance;
    return width;
}

// The position moves on only after a character has fitted. With advances of 7 and a width of 20
// the rest goes 13, 6, -1, so two characters fit. A negative width gives 0.
std::size_t FontFace::Fitting(std::string_view text, int width) const {
    const std::scoped_lock locked(m_lock);
    std::size_t at = 0;
    while (at < text.size()) {
        std::size_t next = at;
        width -= Find(text, next).advance;
        if (width < 0) break;
        at = next;
    }
    return at;
}

void FontFace::Draw(const Canvas& canvas, QPoint baseline, std::string_view text, QRgb colour) const {
    const std::scoped_lock locked(m_lock);
    const PixelRows rows(canvas.Picture());
    // Roomy on purpose, so that the text needn't be measured first: glyphs may reach out to the
    // left, above and below, and the right end is simply far away.
    const QRect line(baseline.x() - m_metrics.tmHeight, baseline.y() - 2 * m_metrics.tmAscent, 1 << 20, 2 * m_metrics.tmHeight);
    canvas.ForEachPart(line, [&](const QRect& part) {
        int x = baseline.x();
        // Characters beyond the part's right edge are skipped, with one text height to spare for
        // glyphs that reach back to the left.
        for (std::size_t at = 0; at < text.size() && x <= part.right() + m_metrics.tmHeight;) {
            const Glyph& glyph = Find(text, at);
            Blend(rows, part, QPoint(x, baseline.y()), glyph, colour);
            x += glyph.advance;
        }
    });
    const auto stroke = [&](int y) {
        const int thickness = std::max(1, m_font.pixelSize() / 14);
        int width = 0;
        // Summed here because Width would take m_lock again, and a std::mutex can't be locked
        // twice by one thread.
        for (std::size_t at = 0; at < text.size();) width += Find(text, at).advance;
        canvas.Fill(QRect(baseline.x(), y, width, thickness), colour);
    };
    if (m_font.underline()) stroke(baseline.y() + 1);
    if (m_font.strikeOut()) stroke(baseline.y() - m_metrics.tmAscent / 3);
}

// Needs m_lock held and a position inside the text. The bytes B0 A1 lead to page 0xB0, slot 0xA1;
// a single byte goes to page 0. Glyphs live on the heap and a page is sized once, so a returned
// reference stays valid while others are added.
const FontFace::Glyph& FontFace::Find(std::string_view text, std::size_t& position) const {
    const auto length = static_cast<std::size_t>(CharacterLength(text, position));
    const std::string_view character = text.substr(position, length);
    position += length;
    Page& page = m_pages[length == 2 ? static_cast<uchar>(character.front()) : 0];
    if (page.empty()) page.resize(256);
    auto& glyph = page[static_cast<uchar>(character.back())];
    if (!glyph) glyph = std::make_unique<Glyph>(Make(character));
    return *glyph;
}

FontFace::Glyph FontFace::Make(std::string_view character) const {
    const bool control = static_cast<uchar>(character.front()) < ' ';
    // Other control characters take no room and show nothing; a tab is measured as a blank.
    if (control && character != "\t") return {};
    const QString text = control ? QString(' ') : QtFromCp949(character);
    // Draw strokes these lines over the full text; left on, they would also be part of each glyph.
    QFont plain = m_font;
    plain.setUnderline(false);
    plain.setStrikeOut(false);
    const QFontMetrics metrics(plain);
    Glyph glyph;
    glyph.advance = metrics.horizontalAdvance(text);
    // One pixel more on each side keeps smoothed edges that spill over the bounds.
    glyph.box = metrics.boundingRect(text).adjusted(-1, -1, 1, 1);
    if (text.trimmed().isEmpty()) {
        glyph.advance = qCeil(QFontMetricsF(plain).horizontalAdvance(text));  // rounded down, words would run together
        return glyph;
    }
    if (glyph.box.isEmpty()) return glyph;

    QImage picture(glyph.box.size(), QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    QPainter painter(&picture);
    painter.setFont(plain);
    painter.setPen(Qt::black);
    // Puts the box's corner at the picture's corner: for a box from (-1, -11) the baseline starts
    // at (1, 11).
    painter.drawText(-glyph.box.topLeft(), text);
    painter.end();
    glyph.coverage.reserve(static_cast<std::size_t>(picture.width() * picture.height()));
    for (int y = 0; y < picture.height(); ++y)
        for (int x = 0; x < picture.width(); ++x) glyph.coverage.push_back(static_cast<uchar>(qAlpha(picture.pixel(x, y))));
    return glyph;
}

void FontFace::Blend(const PixelRows& rows, const QRect& part, QPoint place, const Glyph& glyph, QRgb colour) {
    if (glyph.coverage.empty()) return;
    const QRect box = glyph.box.translated(place);
    const QRect seen = box & part;
    for (int y = seen.top(); y <= seen.bottom(); ++y) {
        QRgb* row = rows[y];
        // Shifted so that the picture's x is the index. For a box 10 wide at (100, 50), row 52
        // starts at byte 20, and x = 103 reads byte 23.
        const uchar* coverage = glyph.coverage.data() + (y - box.top()) * box.width() - box.left();
        for (int x = seen.left(); x <= seen.right(); ++x) {
            const uint alpha = coverage[x];
            if (alpha == 0) continue;
            // Stretches 255 to 256, so that full coverage replaces the old pixel exactly; 127
            // stays 127.
            const uint share = alpha + (alpha >> 7), rest = 256 - share;  // of 256
            const QRgb old = row[x];
            // Two channels are mixed in one multiplication: each has eight free bits above it, and
            // as both shares add up to 256 neither runs into the other.
            const QRgb redBlue = (((colour & 0xFF00FF) * share + (old & 0xFF00FF) * rest) >> 8) & 0xFF00FF;
            const QRgb alphaGreen = (((colour >> 8) & 0xFF00FF) * share + ((old >> 8) & 0xFF00FF) * rest) & 0xFF00FF00;
            row[x] = alphaGreen | redBlue;
        }
    }
}
