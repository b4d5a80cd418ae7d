#include "admin/lines/linerules.h"

#include <algorithm>
#include <string_view>

using namespace tr9004::line;

namespace {

constexpr const char* noRecording = "0";
constexpr const char* recordingServer = "2";
constexpr const char* noLink = "X";

bool HasPhoneSystem(LineProduct product) {
    return product == LineProduct::SkBroadband || product == LineProduct::SamsungWyz || product == LineProduct::Kt;
}

bool HasNoRecording(LineProduct product) {
    return product == LineProduct::Ucd || product == LineProduct::None || product == LineProduct::Ended;
}

struct AllowedKinds {
    std::string_view kinds;
    const char* names;
};

AllowedKinds KindsFor(LineProduct product) {
    switch (product) {
        case LineProduct::Centrex: return {"0123", "사용안함, Centrex, Tapewise, RESTAPI"};
        case LineProduct::ImsCentrex:
        case LineProduct::Dcs:
        case LineProduct::SkBroadband:
        case LineProduct::SamsungWyz:
        case LineProduct::Kt: return {"02", "사용안함, Tapewise"};
        case LineProduct::Ucc: return {"012345", "사용안함, Centrex, Tapewise, RESTAPI, GYR, UCC TIMER"};
        default: return {};
    }
}

CString WhyNotKind(LineProduct product, const CString& kind) {
    const AllowedKinds allowed = KindsFor(product);
    const bool isAllowed =
        allowed.kinds.empty() || (kind.GetLength() == 1 && allowed.kinds.find(kind[0]) != std::string_view::npos);
    return isAllowed ? CString() : CString("설정할 수 없습니다.\r\n설정가능 항목 : ") + allowed.names;
}

CString WhyNotLink(const CompanyLine& line, const CString& link) {
    const LineProduct product = line.Product();
    if (link == noLink) return "";
    if (product == LineProduct::Ucc) return "설정할 수 없습니다.\r\n설정가능 항목 : 연동안함";
    if (line.Text(recordType) != recordingServer) return "Tapewise 연동 시 설정가능합니다.";
    if (link != "0" || product == LineProduct::Centrex || product == LineProduct::Dcs) return "";
    return "설정할 수 없습니다.\r\n설정가능 항목 : 통화내역, 통화내역+녹취, 연동안함\r\n\r\n"
           "Tapewise연동 '녹취' 항목은 Centrex, DCS 상품만 이용가능합니다.";
}

CString WhyNotQuota(int assigned, const CString& quota, const char* what) {
    constexpr int limits[] = {0, 10, 20, 50};
    const int chosen = std::clamp(std::atoi(quota), 0, 3);
    if (chosen == 0 || assigned <= limits[chosen]) return "";
    return CString::Formatted("이미 지정되어있는 %s 회선 수가 \r\n초과되어 변경이 불가합니다.", what);
}

void ChooseRecording(CompanyLine& line, const CString& kind) {
    line.Set(recordType, kind);
    line.Set(recordLink, noLink);
    if (kind == recordingServer) return;
    for (const Field field : {recordExtension, recordServer, recordName}) line.Set(field, "");
}

void ChooseProduct(CompanyLine& line, const CString& code) {
    line.Set(product, code);
    const LineProduct chosen = line.Product();
    if (chosen != LineProduct::Dcs) line.Set(exchangeAddress, "");
    ChooseRecording(line, noRecording);
    if (HasPhoneSystem(chosen)) ChooseRecording(line, recordingServer);
}

}  // namespace

bool MayChange(const CompanyLine& line, Field setting) {
    const LineProduct kind = line.Product();
    switch (setting.offset) {
        case use.offset: return line.Saved(use) == "1";  // a line in use stays so here
        case exchangeAddress.offset: return kind == LineProduct::Dcs;
        case recordExtension.offset:
        case recordServer.offset:
        case recordName.offset: return line.Text(recordType) == recordingServer;
        case recordType.offset:
        case recordLink.offset: return !HasNoRecording(kind) || line.Text(recordType) != noRecording;
        default: return true;
    }
}

CString WhyNot(const CompanyLine& line, Field setting, const CString& code) {
    switch (setting.offset) {
        case recordType.offset: return WhyNotKind(line.Product(), code);
        case recordLink.offset: return WhyNotLink(line, code);
        case lamps.offset: return WhyNotQuota(line.Number(lampCount), code, "미르담");
        case dialKeys.offset: return WhyNotQuota(line.Number(dialKeyCount), code, "단축다이얼");
        default: return "";
    }
}

void Choose(CompanyLine& line, Field setting, const CString& code) {
    switch (setting.offset) {
        case product.offset: return ChooseProduct(line, code);
        case recordType.offset: return ChooseRecording(line, code);
        default: line.Set(setting, code);
    }
}

CString CodeAfterRefusal(Field setting) {
    return setting.offset == recordLink.offset ? noLink : noRecording;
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
    const CString recording = line.Text(recordType);
    if (kind == LineProduct::Centrex && recording == "1" && line.Text(password) == startingPassword)
        return CString::Formatted(
            "상품구분 : Centrex\r\n녹취설정 : Centrex\r\n비밀번호가 %s이면 녹취파일 다운로드가 불가합니다.\r\n저장이 "
            "취소되었습니다.",
            startingPassword.GetString());
    if (kind == LineProduct::Dcs && recording != recordingServer && lacks(exchangeAddress)) return missing("DCS IP");
    if (recording != recordingServer) return "";
    const bool needsServer = line.Text(recordLink) != noLink && lacks(recordServer);
    if (lacks(recordExtension)) return missing(needsServer ? "녹취내선번호/녹취서버IP" : "녹취내선번호");
    return needsServer ? missing("녹취서버IP") : CString();
}
