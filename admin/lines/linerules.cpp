#include "admin/lines/linerules.h"

#include "uibase/lists/codes.h"

#include <algorithm>
#include <vector>

using namespace tr9004::line;

namespace {

bool HasPhoneSystem(LineProduct product) {
    return product == LineProduct::SkBroadband || product == LineProduct::SamsungWyz || product == LineProduct::Kt;
}

bool HasNoRecording(LineProduct product) {
    return product == LineProduct::Ucd || product == LineProduct::None || product == LineProduct::Ended;
}

std::vector<RecordingKind> KindsFor(LineProduct product) {
    using enum RecordingKind;
    switch (product) {
        case LineProduct::Centrex: return {None, Centrex, Server, RestApi};
        case LineProduct::ImsCentrex:
        case LineProduct::Dcs:
        case LineProduct::SkBroadband:
        case LineProduct::SamsungWyz:
        case LineProduct::Kt: return {None, Server};
        case LineProduct::Ucc: return {None, Centrex, Server, RestApi, DeskPhone, UccTimer};
        default: return {};
    }
}

CString WhyNotKind(LineProduct product, RecordingKind kind) {
    const std::vector<RecordingKind> allowed = KindsFor(product);
    if (allowed.empty() || std::ranges::find(allowed, kind) != allowed.end()) return "";
    CString names;
    for (const RecordingKind each : allowed) names += (names.IsEmpty() ? "" : ", ") + NameOf(recordKinds, Code(each).Text());
    return "설정할 수 없습니다.\r\n설정가능 항목 : " + names;
}

CString WhyNotLink(const CompanyLine& line, RecordingLink link) {
    const LineProduct product = line.Product();
    if (link == RecordingLink::None) return "";
    if (product == LineProduct::Ucc) return "설정할 수 없습니다.\r\n설정가능 항목 : 연동안함";
    if (line.Recording() != RecordingKind::Server) return "Tapewise 연동 시 설정가능합니다.";
    if (link != RecordingLink::Recordings || product == LineProduct::Centrex || product == LineProduct::Dcs) return "";
    return "설정할 수 없습니다.\r\n설정가능 항목 : 통화내역, 통화내역+녹취, 연동안함\r\n\r\n"
           "Tapewise연동 '녹취' 항목은 Centrex, DCS 상품만 이용가능합니다.";
}

CString WhyNotQuota(int assigned, const CString& quota, const char* what) {
    constexpr int limits[] = {0, 10, 20, 50};
    const int chosen = std::clamp(std::atoi(quota), 0, 3);
    if (chosen == 0 || assigned <= limits[chosen]) return "";
    return CString::Formatted("이미 지정되어있는 %s 회선 수가 \r\n초과되어 변경이 불가합니다.", what);
}

void ChooseRecording(CompanyLine& line, RecordingKind kind) {
    line.Set(recordType, kind);
    line.Set(recordLink, RecordingLink::None);
    if (kind == RecordingKind::Server) return;
    for (const Field field : {recordExtension, recordServer, recordName}) line.Set(field, "");
}

void ChooseProduct(CompanyLine& line, LineProduct chosen) {
    line.Set(product, chosen);
    if (chosen != LineProduct::Dcs) line.Set(exchangeAddress, "");
    ChooseRecording(line, RecordingKind::None);
    if (HasPhoneSystem(chosen)) ChooseRecording(line, RecordingKind::Server);
}

}  // namespace

bool MayChange(const CompanyLine& line, Field setting) {
    const LineProduct kind = line.Product();
    switch (setting.offset) {
        case use.offset: return line.WasOff();  // a line in use stays so here
        case exchangeAddress.offset: return kind == LineProduct::Dcs;
        case recordExtension.offset:
        case recordServer.offset:
        case recordName.offset: return line.Recording() == RecordingKind::Server;
        case recordType.offset:
        case recordLink.offset: return !HasNoRecording(kind) || line.Recording() != RecordingKind::None;
        default: return true;
    }
}

CString WhyNot(const CompanyLine& line, Field setting, const CString& code) {
    switch (setting.offset) {
        case recordType.offset: return WhyNotKind(line.Product(), Code<RecordingKind>(code));
        case recordLink.offset: return WhyNotLink(line, Code<RecordingLink>(code));
        case lamps.offset: return WhyNotQuota(line.Number(lampCount), code, "미르담");
        case dialKeys.offset: return WhyNotQuota(line.Number(dialKeyCount), code, "단축다이얼");
        default: return "";
    }
}

void Choose(CompanyLine& line, Field setting, const CString& code) {
    switch (setting.offset) {
        case product.offset: return ChooseProduct(line, Code<LineProduct>(code));
        case recordType.offset: return ChooseRecording(line, Code<RecordingKind>(code));
        default: line.Set(setting, code);
    }
}

CString CodeAfterRefusal(Field setting) {
    if (setting.offset == recordLink.offset) return Code(RecordingLink::None).Text();
    return Code(RecordingKind::None).Text();
}

CString WhyNotSaved(const CompanyLine& line, const CString& startingPassword) {
    const auto lacks = [&](Field field) { return line.Text(field).Trim().IsEmpty(); };
    const auto missing = [](const char* what) {
        return CString::Formatted("선택하신 회선정보에 필수항목[%s]가 입력되지 않았습니다.", what);
    };
    if (lacks(name) || lacks(userId) || lacks(password) || lacks(extension))
        return "선택하신 회선정보에 필수항목[사용자명/아이디/비밀번호/내선번호]이 입력되지 않았습니다.";
    if (lacks(product)) return "상품구분을 입력하세요.";
    const LineProduct kind = line.Product();
    const RecordingKind recording = line.Recording();
    if (kind == LineProduct::Centrex && recording == RecordingKind::Centrex && line.Text(password) == startingPassword)
        return CString::Formatted(
            "상품구분 : Centrex\r\n녹취설정 : Centrex\r\n비밀번호가 %s이면 녹취파일 다운로드가 불가합니다.\r\n저장이 "
            "취소되었습니다.",
            startingPassword.GetString());
    if (kind == LineProduct::Dcs && recording != RecordingKind::Server && lacks(exchangeAddress)) return missing("DCS IP");
    if (recording != RecordingKind::Server) return "";
    const bool needsServer = line.Link() != RecordingLink::None && lacks(recordServer);
    if (lacks(recordExtension)) return missing(needsServer ? "녹취내선번호/녹취서버IP" : "녹취내선번호");
    return needsServer ? missing("녹취서버IP") : CString();
}
