#include "grid/painting/GridImages.h"

#include "common/letterscale.h"
#include "drawing/gdi/Paintkit.h"
#include "drawing/holders.h"
#include "drawing/transparent.h"

#include <iterator>

namespace {

constexpr int firstFile = 8;
constexpr const char* cellImageFiles[] = {
    "grid_plus.bmp",
    "grid_minus.bmp",
    "CallSend.bmp",
    "CallRecv.bmp",
    "absentcall_send.bmp",
    "absentcall_recv.bmp",
    "transfer_1.bmp",
    "transfer_2.bmp",
    "transfer_In.bmp",
    "call_N_in.bmp",
    "call_N_out.bmp",
    "calling_n_in.bmp",
    "calling_n_out.bmp",
    "get_calling.bmp",
    "get_call_end.bmp",
    "return_ring.bmp",
    "return_calling.bmp",
    "return_call_end.bmp",
    "return_error.bmp",
    "grid_msg_send.bmp",
    "grid_msg_recv.bmp",
    "grid_msg_edit.bmp",
    nullptr,  // a dot
    "img_yes.bmp",
    "grid_enable.bmp",
    "grid_disable.bmp",
    "blf_StateIcon01_d.bmp",
    "blf_StateIcon02_d.bmp",
    "blf_StateIcon03_d.bmp",
    "blf_StateIcon04_d.bmp",
    "blf_StateIcon05_d.bmp",
    "blf_StateIcon06_d.bmp",
    "blf_StateIcon07_d.bmp",
    "blf_StateIcon08_d.bmp",
    "blf_StateIcon09_d.bmp",
    "blf_StateIcon01_o.bmp",
    "blf_StateIcon02_o.bmp",
    "blf_StateIcon03_o.bmp",
    "blf_StateIcon04_o.bmp",
    "blf_StateIcon05_o.bmp",
    "blf_StateIcon06_o.bmp",
    "blf_StateIcon07_o.bmp",
    "blf_StateIcon08_o.bmp",
    "blf_StateIcon09_o.bmp",
};

}  // namespace

const char* CellImageFile(int index) {
    const int place = index - firstFile;
    return place >= 0 && place < static_cast<int>(std::size(cellImageFiles)) ? cellImageFiles[place] : nullptr;
}

GridImages::~GridImages() {
    for (auto& [file, image] : m_images) ESGDIDeleteBitmap(image);
}

CBitmap* GridImages::Get(const std::string& file) {
    auto [entry, isNew] = m_images.try_emplace(file);
    if (isNew) entry->second = ESGDIGetBitmap(ImageBesideLetters(m_grid, file.c_str()));
    if (isNew && !entry->second) entry->second = ESGDIGetBitmap(file.c_str());  // there is one for every screen
    return entry->second;
}

CSize GridImages::SizeOf(const std::string& file) {
    BITMAP size;
    CBitmap* image = Get(file);
    if (!image || !image->GetBitmap(&size)) return {};
    return {size.bmWidth, size.bmHeight};
}

void GridImages::Draw(CDC& dc, const std::string& file, CPoint place) {
    if (CSize size = SizeOf(file); size.cx > 0) DrawTransparentBitmap(dc, Get(file), CRect(place, size));
}

void GridImages::DrawCentred(CDC& dc, const std::string& file, const CRect& area) {
    const CSize size = SizeOf(file);
    if (size.cx == 0) return;
    CDC picture;
    picture.CreateCompatibleDC(&dc);
    CBitmap onWhite;
    onWhite.CreateCompatibleBitmap(&dc, size.cx, size.cy);
    const Selected selected(picture, &onWhite);
    picture.FillSolidRect(CRect({}, size), RGB(255, 255, 255));
    DrawTransparentBitmap(picture, Get(file), CRect({}, size));
    const int x = area.left + area.Width() / 2 - size.cx / 2, y = area.top + area.Height() / 2 - size.cy / 2;
    dc.BitBlt(x, y, size.cx, size.cy, &picture, 0, 0, SRCAND);
}
