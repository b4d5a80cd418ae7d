/*
 * Runs the logic of CGridworkBase without a window. The overrides answer with a settable size and
 * a fixed font height, ignore scrolling and painting, and keep the messages for the owner in told,
 * where a test can read them.
 */
#pragma once

#include "grid/CGridworkBase.h"

// A grid whose window is but a size.
class PlainGrid : public CGridworkBase {
public:
    PlainGrid(int headRows, int columns, CSize client = {402, 230}) : CGridworkBase(headRows, columns, 0), size(client) {
        // Called in the body, when size is set and the overrides of this class are in force.
        layout.Start();
    }

    void AddRows(const std::vector<const char*>& texts) {
        for (const char* text : texts) SetCellText(AddRow(false), 0, text, 0);
    }
    // Joins the texts of a column with spaces in the present order of the rows, so rows "b" and
    // "a" give "b a".
    std::string Texts(int column = 0) const {
        std::string all;
        for (int row = 0; row < data.rows.Count(); ++row) all += (row ? " " : "") + data.rows.Find(row, column)->text;
        return all;
    }

    bool IsOpen() const override { return true; }
    CSize ClientSize() const override { return size; }
    CSize WindowSize() const override { return size; }
    int FontHeight() const override { return 16; }
    void ShowScrollRange(int, int, int) override {}
    void ShowScrollPosition(int, int) override {}
    void RepaintAll() override {}
    void ScrollArea(const CRect&, int) override {}
    void RepaintArea(const CRect&) override {}
    void TellOwner(UINT message, LPARAM lParam) override { told.push_back({message, lParam}); }

    CSize size;
    std::vector<std::pair<UINT, LPARAM>> told;
};
