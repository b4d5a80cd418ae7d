/*
 * Draws small pictures into a temporary image folder and directs the program's path there. Other
 * tests can add pictures with SavePicture, but only while a Skin exists, since the path leads into
 * its folder. A FieldsOwner has one as a member.
 */
#include "tests/controls/Skin.h"

#include "platform/paint/CDC.h"
#include "store/Ledgerbase.h"

namespace {

constexpr int height = 20;
constexpr COLORREF magenta = RGB(255, 0, 255), normal = RGB(120, 130, 150), active = RGB(40, 90, 180), hover = RGB(90, 140, 220);
const struct {
    const char* name;
    int width;
    COLORREF colour;
} pictures[] = {
    {"or_combo_on", 18, normal},       {"or_combo_act", 18, active},       {"or_combo_over", 18, hover},
    {"or_combo_left_on", 18, normal},  {"or_combo_left_act", 18, active},  {"or_combo_left_over", 18, hover},
    {"or_combo_right_on", 18, normal}, {"or_combo_right_act", 18, active}, {"or_combo_right_over", 18, hover},
    {"or_spin_up", 14, normal},        {"or_spin_up_act", 14, active},     {"or_spin_down", 14, normal},
    {"or_spin_down_act", 14, active},  {"or_search_on", 22, normal},       {"or_search_act", 22, active},
    {"ClearNum_default", 18, normal},  {"ClearNum_hover", 18, hover},      {"FindNum_default", 22, normal},
    {"FindNum_hover", 22, hover},
};

}  // namespace

void SavePicture(const std::string& name, int width, COLORREF colour) {
    CClientDC screen(nullptr);
    CDC dc;
    CBitmap bitmap;
    dc.CreateCompatibleDC(&screen);
    bitmap.CreateCompatibleBitmap(&screen, width, height);
    dc.SelectObject(&bitmap);
    dc.FillSolidRect({0, 0, width, height}, magenta);
    // At a width of 18 this leaves a block of 12 by 12 inside the margin.
    dc.FillSolidRect({3, 4, width - 3, height - 4}, colour);
    // The bitmap must no longer be selected into a device context when its bits are read for
    // saving.
    dc.DeleteDC();
    CString path;
    ESPATHGetMakeImageFilePath(path, (name + ".bmp").c_str());
    bitmap.SaveFile(path);
}

Skin::Skin() {
    std::filesystem::create_directory(m_folder.Path("Image"));
    // Comes before the loop, because SavePicture asks for the image path with each picture.
    ESPATHSetExecPath(m_folder.Path("").c_str());
    for (const auto& picture : pictures) SavePicture(picture.name, picture.width, picture.colour);
}

Skin::~Skin() = default;
