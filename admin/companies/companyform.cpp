/*
 * Describes the company panel twice over: Fields() ties controls to the places in tr9001 where
 * their values are read and sent, and Form() lays the same controls out. The two meet only through
 * the item numbers, some named in Item and some written as plain numbers, so a control that is
 * renumbered must change in both. Each description is built at the first call and then shared, so
 * callers get a reference that stays valid.
 */
#include "admin/companies/companyform.h"

#include "transactions/companies.h"
#include "uibase/dialog/finished.h"
#include "uibase/lists/codes.h"

namespace companydata {

const std::vector<RecordField>& Fields() {
    using enum RecordField::Kind;
    namespace read = tr9001::reply;
    // An entry with two places is read from the reply and also sent; one with a single place is
    // only read. Id, Points, BranchName and SalesPersonName are of the second sort, and Form()
    // makes those four read-only to match.
    static const std::vector<RecordField> fields{
        {Id, Text, read::companyId},
        {Name, Text, read::name, tr9001::name},
        {4077, Text, read::contact, tr9001::contact},
        {4078, Text, read::contactTitle, tr9001::contactTitle},
        {4079, Phone, read::mobile, tr9001::mobile},
        {4080, Phone, read::fax, tr9001::fax},
        {4081, Text, read::address1, tr9001::address1},
        {4082, Text, read::address2, tr9001::address2},
        {Points, Amount, read::points},
        {Representative, Text, read::representativeName, tr9001::representativeName},
        {4085, Text, read::email, tr9001::email},
        {RepresentativeNumber, Phone, read::representative, tr9001::representative},
        {BranchName, Text, read::branchName},
        {IsBranch, Tick, read::isBranch, tr9001::isBranch},
        {SalesPersonName, Text, read::salesPersonName},
        {StatisticsSite, Text, read::statisticsSite, tr9001::statisticsSite},
        {NoStatistics, Tick, read::noStatistics, tr9001::noStatistics},
        {ViewSetting, Tick, read::viewSetting, tr9001::viewSetting},
        {Privacy, Code, read::privacy, tr9001::privacy},
    };
    return fields;
}

namespace {

// StatisticsSite has a limit but no hint, so it is built without this helper.
FinishedControl Hinted(const char* hint, int longest) {
    return TextField().With(EditSetLimitText, longest).With(EditSetInitailText, hint);
}
// For values that the operator sees but can't type. ConnectionAddress is one of them and has no
// entry in Fields(), so whoever fills the panel by that table must set it separately.
FinishedControl OnlyShown() {
    return TextField().With(EditSetReadOnly, 1);
}

}  // namespace

const DialogForm& Form() {
    static const DialogForm form = [] {
        // Heights on the page: row starts at 20 and goes down by 17, button starts at 13 and goes
        // down by 18.
        FormRow row(20, 17), button(13, 18);
        // The entries of a braced list are evaluated from first to last, so each ++row moves the
        // controls after it too, and the order of entries is part of the layout. Six steps bring
        // row from 20 to 122, where the group box takes its height, 122 + 13 = 135, and so ends at
        // 7 + 135 = 142. The += 20 then puts the memo's box at exactly 142.
        std::vector<FormControl> controls{
            {4061, 4, row, 57, 15, "**회사명:"},
            {Name, 61, row, 193, 15, Hinted("회사명", 60)},
            {4066, 258, row, 53, 15, "**대표자명:"},
            {Representative, 311, row, 207, 15, Hinted("대표자명", 20)},
            {4062, 4, ++row, 57, 15, "담당자:"},
            {4077, 61, row, 95, 15, Hinted("담당자", 20)},
            {4078, 159, row, 95, 15, Hinted("직급", 20)},
            {4067, 258, row, 53, 15, "이메일:"},
            {4085, 311, row, 207, 15, Hinted("이메일", 50)},
            {4063, 4, ++row, 57, 15, "연락처:"},
            {4079, 61, row, 95, 15, Hinted("무선전화", 20)},
            {4080, 159, row, 95, 15, Hinted("팩스번호", 20)},
            {4068, 258, row, 53, 15, "**대표번호:"},
            {RepresentativeNumber, 311, row, 207, 15, Hinted("회사대표번호", 20)},
            {4064, 4, ++row, 57, 15, "주소:"},
            {4081, 61, row, 193, 15, Hinted("주소", 100)},
            {4082, 258, row, 260, 15, Hinted("상세주소", 100)},
            {4065, 4, ++row, 57, 15, "SMS:"},
            {Points, 61, row, 95, 15, Hinted("SMS", 20).With(EditSetReadOnly, 1)},
            {4075, 159, row, 30, 15, "Point"},
            {ChargeButton, 219, row, 35, 15, Becomes<CESFlatButton>("충전")},
            {4098, 258, row, 53, 15, "영업점:"},
            {BranchName, 311, row, 95, 15, OnlyShown()},
            {ChooseButton, 409, row, 35, 15, Becomes<CESFlatButton>("선택")},
            {IsBranch, 447, row, 71, 15, Button(CheckButton, "영업점지정")},
            {4094, 4, ++row, 57, 15, "회사ID:"},
            {Id, 61, row, 193, 15, OnlyShown()},
            {4100, 258, row, 53, 15, "영업자:"},
            {SalesPersonName, 311, row, 95, 15, OnlyShown()},
            {4115, 4, ++row, 57, 15, "CONNECTIP:"},
            {ConnectionAddress, 61, row, 193, 15, OnlyShown()},
            {4112, 258, row, 53, 15, "통계사이트:"},
            {StatisticsSite, 311, row, 95, 15, TextField().With(EditSetLimitText, 8)},
            {NoStatistics, 409, row, 109, 15, Button(CheckButton, "통계미수집")},
            {4060, 1, 7, 521, row + 13, GroupBox("회사정보")},
            {4104, 1, row += 20, 521, 67, GroupBox("특이사항")},
            {Memo, 5, row + 11, 513, 52, LinesField(4000).With(EditSetDrawBorder, 0).With(EditSetInitailText, "1\r\n2\r\n3\r\n4")},
            {NewButton, 527, button, 96, 15, Becomes<CESFlatButton>("신규")},
            {SaveButton, 527, ++button, 96, 15, Becomes<CESFlatButton>("저장")},
            {RegistrationButton, 527, ++button, 96, 15, Becomes<CESFlatButton>("사업자등록정보관리")},
            {ServicesButton, 527, ++button, 96, 15, Becomes<CESFlatButton>("부가서비스 등록관리")},
            {ViewSetting, 527, ++button, 96, 15, Button(CheckButton, "통화/문자 조회 설정")},
            {Privacy, 527, ++button, 96, 15, ChoiceOf(privacyModes)},
            {IndustriesButton, 527, ++button, 96, 15, Becomes<CESFlatButton>("통계업종 관리")},
            {SaveMemoButton, 527, row + 7, 96, 15, Becomes<CESFlatButton>("특이사항 저장")},
        };
        // By now row is 142, so the page is 211 high, 2 more than the lower edge of the memo's box
        // at 142 + 67 = 209.
        return DialogForm("", 633, row + 69, std::move(controls), PageStyle);
    }();
    return form;
}

}  // namespace companydata
