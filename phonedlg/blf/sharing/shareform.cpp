#include "phonedlg/blf/sharing/shareform.h"

#include "uibase/dialog/finished.h"
#include "uibase/requests/CompanySearch.h"

using namespace sharing;

namespace {

constexpr COLORREF headBack = RGB(229, 243, 247);

GridForm ListForm(ColumnKind first, std::vector<GridColumn> shown, int rows) {
    std::vector<GridColumn> columns = {{.rate = 10, .kind = first, .ticksAll = first == ColumnKind::Check}};
    columns.insert(columns.end(), shown.begin(), shown.end());
    return {.columns = std::move(columns), .rows = rows, .headRows = 2, .frame = AllLines, .headBack = headBack};
}

FinishedControl Heading(const char* text) {
    return TextLabel(text).With(LabelSetFontBold, 1);
}

std::vector<FormControl> SharingControls(int x) {
    return {
        {CompanyName, x, 6, 214, 15, Heading("[회선 정보]")},
        {CompanyLines, x, 24, 214, 292,
         Becomes<CGridworkMng>(
             ListForm(ColumnKind::Check, {Sorted("사용자명", 35), Sorted("아이디", 35), Sorted("내선번호", 20)}, 18))},
        {ShareButton, x + 221, 206, 18, 17, IconButton("btn_right", "공유회선에 추가")},
        {UnshareButton, x + 221, 230, 18, 17, IconButton("btn_left", "공유회선에서 삭제")},
        {4060, x + 246, 6, 100, 15, Heading("[공유 회사/회선 정보]")},
        {Partners, x + 246, 24, 224, 142,
         Becomes<CGridworkMng>(
             ListForm(ColumnKind::Flag, {Sorted("회사명", 40), Sorted("대표번호", 32), Sorted("회선수", 18)}, 8))},
        {SharedLines, x + 246, 174, 224, 142,
         Becomes<CGridworkMng>(ListForm(ColumnKind::Check, {Sorted("사용자명", 45), Sorted("아이디", 45)}, 8))},
        {SaveButton, x + 420, 322, 50, 15, Becomes<CESFlatButton>("저장")},
    };
}

std::vector<FormControl> OperatorControls() {
    std::vector<FormControl> controls = {{4057, 8, 6, 100, 15, Heading("[회사검색]")}};
    const auto add = [&](const std::vector<FormControl>& more) {
        for (const FormControl& control : more) controls.push_back(control);
    };
    add(SearchControls(8, 24, 220, 292,
                       {.columns = {{.head = "No", .rate = 15}, Sorted("회사명", 45), Sorted("대표번호", 40)},
                        .rows = 16,
                        .frame = AllLines,
                        .headBack = headBack}));
    add(SharingControls(238));
    add({{AddPartnerButton, 598, 6, 52, 15, Becomes<CESFlatButton>("+ 회사추가")},
         {DeletePartnerButton, 656, 6, 52, 15, Becomes<CESFlatButton>("- 회사삭제")}});
    return controls;
}

}  // namespace

std::vector<FormControl> sharing::SearchControls(int x, int y, int cx, int cy, GridForm list) {
    return {
        {4049, x, y, 34, 15, TextLabel("검색구분")},
        {CompanySearch::Kind, x + 36, y, 54, 15, CompanySearch::KindChoice("134567")},
        {CompanySearch::Searched, x + 93, y, cx - 130, 15, CompanySearch::SearchedField()},
        {SearchButton, x + cx - 34, y, 34, 15, Becomes<CESFlatButton>("조회")},
        {CompanySearch::Companies, x, y + 18, cx, cy - 18, Becomes<CGridworkMng>(std::move(list))},
    };
}

const DialogForm& sharing::Form(bool isOperator) {
    static const DialogForm own("공유회선 설정", 486, 343, SharingControls(8));
    static const DialogForm operators("공유회선 설정 (관리자모드)", 716, 343, OperatorControls());
    return isOperator ? operators : own;
}
