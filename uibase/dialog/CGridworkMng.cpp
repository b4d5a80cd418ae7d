#include "uibase/dialog/CGridworkMng.h"

#include <algorithm>

BOOL CGridworkMng::Create(int id, CWnd* dialog, int headRows, int columns) {
    CWnd* placeholder = dialog->GetDlgItem(id);
    if (!placeholder) return FALSE;
    CRect place = placeholder->GetWindowRect();
    dialog->ScreenToClient(place);
    const DWORD style = WS_CHILD | (placeholder->GetStyle() & (WS_VISIBLE | WS_TABSTOP));

    CWnd* grid = CreateGridworkCtrl(dialog, headRows, columns);
    if (!grid->Create("", "", style, place, dialog, static_cast<UINT>(id))) {
        DestroyGridworkCtrl(grid);
        return FALSE;
    }
    grid->SetWindowPos(placeholder, 0, 0, 0, 0, SWP_NOMOVE | SWP_NOSIZE | SWP_NOACTIVATE);
    placeholder->DestroyWindow();
    Hold(grid);
    m_columns = columns;
    return TRUE;
}

BOOL CGridworkMng::Create(int id, CWnd* dialog, GridForm form) {
    if (!Create(id, dialog, form.headRows, static_cast<int>(form.columns.size()))) return FALSE;
    m_form = std::move(form);
    GridworkSetControlFont(*this, m_form.points, "");
    GridworkSetBodyUsed(*this, m_form.rows > 0);
    GridworkSetBodyViewRowCount(*this, m_form.rows);
    GridworkBodyDataNoTrim(*this, m_form.trimsTexts);
    GridworkSetDrawBodyLastLine(*this, m_form.lastLine);
    GridworkSetEmptyText(*this, m_form.firstText);
    GridworkSetDrawOuterLine(*this, m_form.frame != NoLines);
    GridworkSetDrawOuterLineType(*this, m_form.frame & TopLine, m_form.frame & BottomLine, m_form.frame & LeftLine,
                                 m_form.frame & RightLine);
    std::vector<unsigned short> rates;
    for (int col = 0; col < m_columns; ++col) {
        DescribeColumn(col);
        DescribeKind(col);
        rates.push_back(static_cast<unsigned short>(m_form.columns[col].rate));
    }
    GridworkSetColumnRate(*this, rates);
    GridworkStartGridCtrl(*this);
    return TRUE;
}

void CGridworkMng::DescribeColumn(int col) {
    const std::vector<GridColumn>& columns = m_form.columns;
    const GridColumn& column = columns[col];
    const auto isShown = [](const GridColumn& other) { return other.rate > 0; };
    const auto place = columns.begin() + col;
    const bool hasLeft = std::any_of(columns.begin(), place, isShown), hasRight = std::any_of(place + 1, columns.end(), isShown);

    int lines = m_form.headLines;
    for (int headRow = 0; headRow < m_form.headRows; ++headRow)
        GridworkSetHeadFormat(*this, headRow, col, m_form.headBack, static_cast<int>(ColumnAlign::Centre), !!(lines & TopLine),
                              !!(lines & BottomLine), lines & BetweenColumns ? hasLeft : !!(lines & LeftLine),
                              lines & BetweenColumns ? hasRight : !!(lines & RightLine));
    GridworkSetTitleData(*this, m_form.headRows - 1, col, column.head);
    if (column.ticksAll) GridworkSetHeadTicksAll(*this, m_form.headRows - 1, col);
    lines = m_form.bodyLines;
    GridworkSetBodyFormat(*this, col, !!(lines & TopLine), !!(lines & BottomLine), !!(lines & LeftLine), !!(lines & RightLine));
    GridworkSetColumnVisible(*this, col, column.rate > 0);
    if (column.sort != ColumnSort::None) GridworkSetBodySortHeadClick(*this, col, column.sort == ColumnSort::Numbers);
    if (column.thenBy >= 0) GridworkSetBodySortHeadClickPushSub(*this, col, column.thenBy, 0);
}

void CGridworkMng::DescribeKind(int col) {
    const GridColumn& column = m_form.columns[col];
    switch (column.kind) {
        case ColumnKind::Text: break;
        case ColumnKind::Lines: GridworkSetBodyColMultiline(*this, col, 1); break;
        case ColumnKind::Check: GridworkSetBodyCheckBoxType(*this, col, 0); break;
        case ColumnKind::Flag: GridworkSetBodyCheckBoxType(*this, col, 1); break;
        case ColumnKind::PushButton: GridworkSetBodyPushButton(*this, col); break;
        case ColumnKind::FlatButton: GridworkSetBodyFlatButton(*this, col); break;
        case ColumnKind::Picture: GridworkSetBodyImageFile(*this, col, column.picture); break;
        case ColumnKind::Edit: GridworkSetBodyEditNormalFormat(*this, col, column.longest, 0, 0); break;
        case ColumnKind::Password: GridworkSetBodyEditNormalFormat(*this, col, column.longest, 1, 0); break;
        case ColumnKind::Combo: GridworkSetBodyComboBox(*this, col, 4); break;
    }
    GridworkSetBodyAlign(*this, col, 0, static_cast<int>(column.align));
}

void CGridworkMng::SetCell(int row, int col, const GridValue& value) {
    const ColumnKind kind = m_form.columns[col].kind;
    if (kind == ColumnKind::Check || kind == ColumnKind::Flag)
        GridworkSetBodyCheckBox(*this, row, col, value.check, value.colour);
    else
        GridworkSetBodyText(*this, row, col, value.text, -1, value.colour);
    if (value.image) GridworkSetBodyBitmap(*this, row, col, value.image);
    if (!value.tip.IsEmpty()) GridworkSetBodyCellToolTip(*this, row, col, value.tip);
}

void CGridworkMng::SetRow(int row, const TrRow& source) {
    if (m_form.hiddenItem) GridworkSetBodyHideItem(*this, row, m_form.hiddenItem(source));
    for (int col = 0; col < m_columns; ++col) {
        const GridColumn& column = m_form.columns[col];
        if (column.value) {
            SetCell(row, col, column.value(source));
        } else if (column.field.width > 0) {
            const CString field(source.Bytes(column.field));
            SetBodyText(row, col, field, column.field.width, column.type);
        }
    }
}

CString CGridworkMng::TextOf(const TrRow& source, int col) const {
    const GridColumn& column = m_form.columns[col];
    if (column.value) return column.value(source).text;
    CString text;
    if (column.field.width > 0) FormatFieldValue(text, CString(source.Bytes(column.field)), column.field.width, column.type, "");
    return text;
}

int CGridworkMng::AddRow(const TrRow& source) {
    const int row = GridworkAddBodyText(*this, "", 0, 0);
    SetRow(row, source);
    return row;
}

void CGridworkMng::AddRows(const std::vector<TrRow>& sources) {
    for (const TrRow& source : sources) AddRow(source);
    Redraw();
}

void CGridworkMng::Redraw() {
    GridworkSetEmptyText(*this, m_form.emptyText);
    GridworkRedrawItems(*this);
}

int CGridworkMng::SetBodyText(int row, int col, const char* field, int width, int type) {
    CString text;
    return FormatFieldValue(text, field, width, type, "") && GridworkSetBodyText(*this, row, col, text, -1, 0);
}

CString CGridworkMng::GetItemData(int row, int col, bool keepCommas) const {
    CString text;
    GridworkGetItemData(*this, row, col, &text);
    if (!keepCommas) RemoveCommas(text);
    return text;
}

CString CGridworkMng::GetHeadData(int headRow, int col) const {
    CString text;
    GridworkGetHeadData(*this, headRow, col, &text);
    return text;
}

CString CGridworkMng::GetBodyHideItem(int row) const {
    CString text;
    GridworkGetBodyHideItem(*this, row, &text);
    return text;
}

CString CGridworkMng::GetBodyComboHideData(int row, int col) const {
    CString code;
    GridworkGetBodyComboHideData(*this, row, col, &code);
    return code;
}
