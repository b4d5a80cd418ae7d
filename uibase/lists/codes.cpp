#include "uibase/lists/codes.h"

#include "common/keys.h"
#include "store/recordcodes.h"
#include "transactions/services.h"
#include "uibase/dialog/finished.h"

#include <algorithm>

namespace {

template <auto code>
constexpr char letter[] = {static_cast<char>(code), '\0'};

constexpr CodeName lineProductsListed[] = {{"Centrex", letter<LineProduct::Centrex>},
                                           {"IMS Centrex", letter<LineProduct::ImsCentrex>},
                                           {"DCS", letter<LineProduct::Dcs>},
                                           {"UCC", letter<LineProduct::Ucc>},
                                           {"UCD", letter<LineProduct::Ucd>},
                                           {"SKBroadband", letter<LineProduct::SkBroadband>},
                                           {"SamSungWyz", letter<LineProduct::SamsungWyz>},
                                           {"KT", letter<LineProduct::Kt>},
                                           {"미지정", letter<LineProduct::None>},
                                           {"사용해지", letter<LineProduct::Ended>}};
constexpr CodeName recordKindsListed[] = {
    {"사용안함", letter<RecordingKind::None>},   {"Centrex", letter<RecordingKind::Centrex>},
    {"Tapewise", letter<RecordingKind::Server>}, {"RESTAPI", letter<RecordingKind::RestApi>},
    {"GYR", letter<RecordingKind::DeskPhone>},   {"UCC TIMER", letter<RecordingKind::UccTimer>}};
constexpr CodeName recordLinksListed[] = {{"녹취", letter<RecordingLink::Recordings>},
                                          {"통화내역", letter<RecordingLink::Calls>},
                                          {"통화내역+녹취", letter<RecordingLink::CallsAndRecordings>},
                                          {"연동안함", letter<RecordingLink::None>}};
constexpr CodeName lineQuotasListed[] = {{"사용안함", "0"}, {"10회선", "1"}, {"20회선", "2"}, {"50회선", "3"}};
constexpr CodeName lineUsesListed[] = {{"사용", letter<Usage::InUse>}, {"미사용", letter<Usage::Off>}};
constexpr CodeName privacyModesListed[] = {{"A:정상조회", "0"},
                                           {"B:휴대폰번호 가운데 숨김", "1"},
                                           {"C:전화번호 가운데 숨김", "2"},
                                           {"D:고객명 둘째자리 숨김", "3"},
                                           {"E:B+D", "4"},
                                           {"F:C+D", "5"}};

constexpr CodeName soldServicesListed[] = {
    {"문자충전", "0"},       {"vu녹취", "9"},         {"콜백기능", "5"},   {"문자수신거부", "3"}, {"멀티번호수신", "1"},
    {"문자자동발송", "10"},  {"Pelta사용료", "11"},   {"예약콜", "6"},     {"문자예약발송", "8"}, {"돌려주기", "2"},
    {"사용자지정항목", "7"}, {"기본문자템플릿", "4"}, {"멀티로그인", "12"}};
constexpr CodeName paymentsListed[] = {{"현금", "1"}, {"CMS", "2"}};
constexpr CodeName periodUnitsListed[] = {
    {"일", letter<PeriodUnit::Day>}, {"월", letter<PeriodUnit::Month>}, {"년", letter<PeriodUnit::Year>}};

}  // namespace

constinit const CodeNames lineProducts = lineProductsListed;
constinit const CodeNames recordKinds = recordKindsListed;
constinit const CodeNames recordLinks = recordLinksListed;
constinit const CodeNames lineQuotas = lineQuotasListed;
constinit const CodeNames lineUses = lineUsesListed;
constinit const CodeNames privacyModes = privacyModesListed;
constinit const CodeNames soldServices = soldServicesListed;
constinit const CodeNames payments = paymentsListed;
constinit const CodeNames periodUnits = periodUnitsListed;

CString NameOf(CodeNames names, const CString& code) {
    const auto found = std::ranges::find_if(names, [&](const CodeName& each) { return SameKey(code, each.code); });
    return code.IsEmpty() || found == names.end() ? "" : found->name;
}

void Offer(FinishedControl& combo, CodeNames names) {
    for (const CodeName& each : names) combo.With(ComboAddString, each.name, each.code, "");
}

FinishedControl ChoiceOf(CodeNames names) {
    FinishedControl combo = Combo();
    Offer(combo, names);
    return combo.With(ComboSetCurSel, 0);
}
