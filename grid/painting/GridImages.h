#pragma once

#include "platform/paint/CDC.h"
#include "platform/window/CWnd.h"

#include <string>
#include <unordered_map>

// The pictures that a grid shows, by the names of their files. Each is asked for once and given back with the grid.
class GridImages {
public:
    explicit GridImages(const CWnd& grid) : m_grid(grid) {}
    ~GridImages();
    GridImages(const GridImages&) = delete;
    GridImages& operator=(const GridImages&) = delete;

    CBitmap* Get(const std::string& file);
    CSize SizeOf(const std::string& file);  // 0 x 0 when there is no such picture
    void Draw(CDC& dc, const std::string& file, CPoint place);
    void DrawCentred(CDC& dc, const std::string& file, const CRect& area);  // its white takes the colour that is there

private:
    const CWnd& m_grid;
    std::unordered_map<std::string, CBitmap*> m_images;
};

// The picture that a cell's image index stands for; none when it is drawn without one.
const char* CellImageFile(int index);
