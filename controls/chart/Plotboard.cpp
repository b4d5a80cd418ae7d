#include "controls/chart/Plotboard.h"

#include "controls/chart/CPlotboardCtrl.h"

namespace {

CPlotboardCtrl& Chart(CWnd* ctrl) {
    return static_cast<CPlotboardCtrl&>(*ctrl);
}

}  // namespace

CWnd* CreatePlotboardCtrl(CWnd* owner) {
    return new CPlotboardCtrl(owner);
}

int DestroyPlotboardCtrl(CWnd* ctrl) {
    delete ctrl;
    return 1;
}

void ChartSetData(CWnd* ctrl, const ChartData& data) {
    Chart(ctrl).SetData(data);
}

void ChartSetStyle(CWnd* ctrl, ChartStyle style) {
    Chart(ctrl).SetStyle(style);
}

int ChartGetSelectedSeries(CWnd* ctrl) {
    return Chart(ctrl).SelectedSeries();
}

void ChartSetSeriesColor(CWnd* ctrl, int series, COLORREF colour) {
    Chart(ctrl).SetSeriesColour(series, colour);
}
