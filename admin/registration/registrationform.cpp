#include "admin/registration/registrationform.h"

#include "transactions/services.h"
#include "uibase/dialog/CGridworkMng.h"
#include "uibase/dialog/finished.h"
#include "uibase/dialog/MaskedField.h"

namespace registration {

namespace record = tr9202::record;

const std::vector<RecordField>& Fields() {
    using enum RecordField::Kind;
    static const std::vector<RecordField> fields{
        {registration::Kind, Text, record::kind, tr9200::kind},
        {registration::BusinessNumber, RecordField::BusinessNumber, record::businessNumber, tr9200::businessNumber},
        {Name, Text, record::name, tr9200::name},
        {Representative, Text, record::representative, tr9200::representative},
        {Opened, Day, record::opened, tr9200::opened},
        {4128, Text, record::corporateNumber, tr9200::corporateNumber},
        {Address, Text, record::address, tr9200::address},
        {AddressRest, Text, record::addressRest, tr9200::addressRest},
        {HeadOffice, Text, record::headOffice, tr9200::headOffice},
        {HeadOfficeRest, Text, record::headOfficeRest, tr9200::headOfficeRest},
        {4136, Text, record::type, tr9200::type},
        {4138, Text, record::item, tr9200::item},
        {4141, Text, record::reason, tr9200::reason},
        {Issued, Day, record::issued, tr9200::issued},
    };
    return fields;
}

const std::vector<RecordField>& ContactFields() {
    using enum RecordField::Kind;
    static const std::vector<RecordField> fields{
        {4145, Text, record::firstContact, tr9201::firstContact},   {4150, Text, record::firstTitle, tr9201::firstTitle},
        {4147, Phone, record::firstPhone, tr9201::firstPhone},      {FirstEmail, Text, record::firstEmail, tr9201::firstEmail},
        {4152, Text, record::secondContact, tr9201::secondContact}, {4157, Text, record::secondTitle, tr9201::secondTitle},
        {4154, Phone, record::secondPhone, tr9201::secondPhone},    {4156, Text, record::secondEmail, tr9201::secondEmail},
    };
    return fields;
}

// The company has one name for its invoices and for statistics.
const std::vector<RecordField>& StatisticsFields() {
    using enum RecordField::Kind;
    static const std::vector<RecordField> fields{
        {StatisticsName, Text, record::name, tr9200::name},
        {StatisticsRepresentative, Text, record::representative, tr9200::representative},
        {StatisticsReason, Text, record::statisticsReason, tr9200::statisticsReason},
    };
    return fields;
}

namespace {

FinishedControl Field(int longest, const char* hint = "") {
    return TextField().With(EditSetLimitText, longest).With(EditSetInitailText, hint);
}

FinishedControl NumberField(int longest) {
    return Field(longest).With(TakeOnlyNumbers);
}

GridForm HistoryForm() {
    using enum ColumnAlign;
    return {.columns = {{.rate = 2, .kind = ColumnKind::Check, .ticksAll = true},
                        {.head = "등록일", .rate = 8, .field = record::registered, .type = FieldDate},
                        {.head = "사업자구분", .rate = 8, .field = record::kind},
                        {.head = "회사명", .rate = 12, .align = Left, .field = record::name},
                        {.head = "사업자 등록번호", .rate = 10, .field = record::businessNumber, .type = FieldBusinessNumber},
                        {.head = "법인등록번호(생년월일)", .rate = 15, .field = record::corporateNumber},
                        {.head = "개업년월일", .rate = 10, .field = record::opened, .type = FieldDate},
                        {.head = "발급일", .rate = 10, .field = record::issued, .type = FieldDate},
                        {.head = "사업장 소재지", .rate = 25, .align = Left, .field = record::address}},
            .rows = 5,
            .bodyLines = BottomLine,
            .headBack = RGB(0xF7, 0xF6, 0xF6),
            .emptyText = "등록된 사업자 정보가 없습니다."};
}

}  // namespace

const DialogForm& Form() {
    constexpr const char* invoiceAddress = "전자세급계산서 전용 전자우편주소";
    static const DialogForm form = [] {
        FormRow row(10, 17);
        std::vector<FormControl> controls{
            {4158, 10, row, 620, 137, GroupBox("사업자 등록 정보")},
            {4117, 18, row += 14, 60, 15, "사업자 구분 :"},
            {registration::Kind, 80, row, 230, 15, Field(50)},
            {4119, 320, row, 62, 15, "등록번호 :"},
            {BusinessNumber, 384, row, 238, 15, NumberField(30)},
            {4121, 18, ++row, 60, 15, "회사명 :"},
            {Name, 80, row, 230, 15, Field(50)},
            {4123, 320, row, 62, 15, "대표자명 :"},
            {Representative, 384, row, 238, 15, Field(40)},
            {4125, 18, ++row, 60, 15, "개업년월일 :"},
            {Opened, 80, row, 90, 15, DateField()},
            {4127, 320, row, 62, 15, "법인등록번호 :"},
            {4128, 384, row, 238, 15, Field(30)},
            {4129, 18, ++row, 60, 15, "사업장 소재지 :"},
            {Address, 80, row, 301, 15, Field(120)},
            {AddressRest, 384, row, 238, 15, Field(120, "상세주소")},
            {4132, 18, ++row, 60, 15, "본점 소재지 :"},
            {HeadOffice, 80, row, 301, 15, Field(120)},
            {HeadOfficeRest, 384, row, 238, 15, Field(120, "상세주소")},
            {4135, 18, ++row, 60, 15, "사업의 종류 :"},
            {4139, 80, row, 20, 15, "업태"},
            {4136, 102, row, 208, 15, Field(120)},
            {4137, 320, row, 62, 15, "종목"},
            {4138, 384, row, 238, 15, Field(120)},
            {4140, 18, ++row, 60, 15, "발급사유 :"},
            {4141, 80, row, 230, 15, Field(50)},
            {4142, 320, row, 62, 15, "발행일 :"},
            {Issued, 384, row, 90, 15, DateField()},
            {NewButton, 537, row, 41, 15, Becomes<CESFlatButton>("신규")},
            {SaveButton, 581, row, 41, 15, Becomes<CESFlatButton>("저장")},
            {4061, 10, row += 25, 620, 69, GroupBox("관리 담당자 정보")},
            {4144, 18, row += 14, 60, 15, "담당자 1 :"},
            {4145, 80, row, 85, 15, Field(40)},
            {4150, 168, row, 85, 15, Field(40, "부서/직급")},
            {4146, 258, row, 40, 15, "연락처 1 :"},
            {4147, 300, row, 81, 15, NumberField(20)},
            {4148, 386, row, 40, 15, "이메일 1 :"},
            {FirstEmail, 428, row, 194, 15, Field(80, invoiceAddress)},
            {4151, 18, ++row, 60, 15, "담당자 2 :"},
            {4152, 80, row, 85, 15, Field(40)},
            {4157, 168, row, 85, 15, Field(40, "부서/직급")},
            {4153, 258, row, 40, 15, "연락처 2 :"},
            {4154, 300, row, 81, 15, NumberField(20)},
            {4155, 386, row, 40, 15, "이메일 2 :"},
            {4156, 428, row, 194, 15, Field(80, invoiceAddress)},
            {SaveContactsButton, 581, ++row, 41, 15, Becomes<CESFlatButton>("저장")},
            {4063, 10, row += 25, 620, 69, GroupBox("콜통계 등록 정보")},
            {4176, 18, row += 14, 60, 15, "회사명 :"},
            {StatisticsName, 102, row, 208, 15, Field(50)},
            {4177, 320, row, 62, 15, "대표자명 :"},
            {StatisticsRepresentative, 384, row, 238, 15, Field(40)},
            {4164, 18, ++row, 82, 15, "통계용 사업의 종류 :"},
            {4166, 102, row, 20, 15, "업태"},
            {IndustryGroup, 124, row, 186, 15, Field(120).With(EditSetReadOnly, 1)},
            {4165, 320, row, 62, 15, "종목"},
            {Industry, 384, row, 194, 15, Field(120).With(EditSetReadOnly, 1)},
            {IndustryButton, 581, row, 41, 15, Becomes<CESFlatButton>("설정")},
            {4168, 18, ++row, 60, 15, "발급사유 :"},
            {StatisticsReason, 102, row, 208, 15, Field(50)},
            {SaveStatisticsButton, 581, row, 41, 15, Becomes<CESFlatButton>("저장")},
            {4062, 10, row += 25, 620, 128, GroupBox("사업자 등록 정보 이력")},
            {History, 18, row += 14, 604, 92, Becomes<CGridworkMng>(HistoryForm())},
            {DeleteButton, 18, row += 95, 41, 15, Becomes<CESFlatButton>("삭제")},
        };
        return DialogForm("사업자 등록 정보 관리", 640, row + 29, std::move(controls));
    }();
    return form;
}

}  // namespace registration
