/*
 * Makes the BitmapObject that a CBitmap holds, from a file, from bytes in memory or as a black
 * picture of a given size, and saves it to disk. Both loaders go through LoadFrom, which decodes,
 * scales if asked, settles the pixel format and wraps the result. The CBitmap takes the new object
 * only after success, so a failed load leaves the earlier picture in place. LoadFrames wraps each
 * frame of an animation in the same way, unscaled.
 */
#include "platform/inside/paint/objects.h"
#include "platform/paint/CDC.h"
#include "platform/system/paths.h"

#include <QBuffer>
#include <QFile>
#include <QImageReader>

namespace {

QString OnDisk(const char* path) {
    return QFile::decodeName(DiskPath(path).c_str());
}

std::shared_ptr<BitmapObject> Holding(QImage picture) {
    auto object = std::make_shared<BitmapObject>();
    object->picture = std::make_shared<QImage>(std::move(picture));
    return object;
}

// One format for every picture without transparency, so that copies need no conversion.
QImage InLayerFormat(QImage picture) {
    // An alpha channel alone doesn't count as transparency: only a pixel below 0xFF keeps the
    // premultiplied format, and the first one found ends the search. A picture that is opaque
    // throughout goes on to RGB32.
    if (picture.hasAlphaChannel()) {
        picture.convertTo(QImage::Format_ARGB32_Premultiplied);
        for (int y = 0; y < picture.height(); ++y) {
            const auto* row = reinterpret_cast<const QRgb*>(picture.constScanLine(y));
            for (int x = 0; x < picture.width(); ++x)
                if (qAlpha(row[x]) != 0xFF) return picture;
        }
    }
    picture.convertTo(QImage::Format_RGB32);
    return picture;
}

// The skin's own format; looking for any other loads Qt's image plugins first.
QImage ReadSkinBitmap(QIODevice& contents) {
    QImageReader reader(&contents, "bmp");
    // Naming a format isn't enough: with detection left on, the reader would try others when this
    // one doesn't fit.
    reader.setAutoDetectImageFormat(false);
    return reader.read();
}

QImage Read(QIODevice& contents) {
    QImage picture = ReadSkinBitmap(contents);
    if (!picture.isNull()) return picture;
    // The first attempt has already consumed bytes, and the second reader must see the contents
    // from their start.
    contents.seek(0);
    QImageReader reader(&contents);
    reader.setDecideFormatFromContent(true);
    reader.setAutoTransform(true);  // photographs say which side is up
    return reader.read();
}

HGDIOBJ LoadFrom(QIODevice& contents, CSize room) {
    if (!contents.open(QIODevice::ReadOnly)) return nullptr;
    QImage picture = Read(contents);
    if (picture.isNull()) return nullptr;
    // The default size means no scaling. Otherwise the picture grows or shrinks to the largest
    // size that fits: 400 x 200 in a room of 100 x 100 becomes 100 x 50.
    if (room != CSize()) picture = picture.scaled(room.cx, room.cy, Qt::KeepAspectRatio, Qt::SmoothTransformation);
    return Holding(InLayerFormat(std::move(picture)));
}

}  // namespace

BOOL CBitmap::LoadFile(const char* path, CSize room) {
    if (!path) return FALSE;
    QFile file(OnDisk(path));
    const HGDIOBJ loaded = LoadFrom(file, room);
    if (loaded) m_hObject = loaded;
    return loaded != nullptr;
}

BOOL CBitmap::LoadMemory(std::string_view contents) {
    // The bytes are not copied, so contents must stay valid until LoadFrom has decoded them.
    QByteArray bytes = QByteArray::fromRawData(contents.data(), static_cast<qsizetype>(contents.size()));
    QBuffer buffer(&bytes);
    const HGDIOBJ loaded = LoadFrom(buffer, {});
    if (loaded) m_hObject = loaded;
    return loaded != nullptr;
}

BOOL CBitmap::SaveFile(const char* path) const {
    const QImage* picture = PictureOf(this);
    // Qt picks the file format by the suffix of the path.
    return picture && path && picture->save(OnDisk(path));
}

BOOL CBitmap::CreateCompatibleBitmap(const CDC*, int width, int height) {
    // A QImage without width or height is null, so sizes below 1 become 1: 0 x 5 gives 1 x 5.
    QImage picture(std::max(width, 1), std::max(height, 1), QImage::Format_RGB32);
    if (picture.isNull()) return FALSE;
    picture.fill(Qt::black);
    m_hObject = Holding(std::move(picture));
    return TRUE;
}

BOOL CBitmap::GetBitmap(BITMAP* bitmap) const {
    const QImage* picture = PictureOf(this);
    if (picture) *bitmap = {.bmWidth = picture->width(), .bmHeight = picture->height()};
    return picture != nullptr;
}

std::vector<PictureFrame> CBitmap::LoadFrames(const char* path) {
    constexpr int mostFrames = 200, shortest = 20;
    std::vector<PictureFrame> frames;
    QImageReader reader(OnDisk(path));
    reader.setDecideFormatFromContent(true);
    for (QImage picture = reader.read(); !picture.isNull() && frames.size() < mostFrames; picture = reader.read()) {
        CBitmap bitmap;
        bitmap.m_hObject = Holding(InLayerFormat(std::move(picture)));
        // The delay, in milliseconds, is asked for after the frame was read and raised to at least
        // 20: a frame that gives 0 is shown for 20.
        frames.push_back({std::move(bitmap), std::max(reader.nextImageDelay(), shortest)});
    }
    return frames;
}
