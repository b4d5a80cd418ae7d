#include "admin/lines/linerules.h"

#include <algorithm>
#include <string_view>

using namespace tr9004::line;

namespace {

constexpr const char* noRecording = "0";
constexpr const char* recordingServer = "2";
constexpr const char* noLink = "X";
constexpr const char* exchange = "3";  // the product that has one

bool IsOneOf(const CString& code, std::string_view codes) {
    return code.GetLength() == 1 && codes.find(code[0]) != std::string_view::npos;
}

bool HasPhoneSystem(const CString& product) {
    return IsOneOf(product, "789");
}

bool HasNoRecording(const CString& product) {
    return IsOneOf(product, "60X");
}

struct AllowedKinds {
    std::string_view products, kinds;
    const char* names;
};
constexpr AllowedKinds allowedKinds[] = {
    {"1", "0123", "사용안함, Centrex, Tapewise, RESTAPI"},
    {"23789", "02", "사용안함, Tapewise"},
    {"5", "012345", "사용안함, Centrex, Tapewise, RESTAPI, GYR, UCC TIMER"},
};

CString WhyNotKind(const CString& product, const CString& kind) {
    for (const AllowedKinds& each : allowedKinds)
        if (IsOneOf(product, each.products) && !IsOneOf(kind, each.kinds))
            return CString("설정할 수 없습니다.\r\n설정가능 항목 : ") + each.names;
    return "";
}

CString WhyNotLink(const CompanyLine& line, const CString& link) {
    const CString product = line.Text(tr9004::line::product);
    if (link == noLink) return "";
    if (product == "5") return "설정할 수 없습니다.\r\n설정가능 항목 : 연동안함";
    if (line.Text(recordType) != recordingServer) return "Tapewise 연동 시 설정가능합니다.";
    if (link != "0" || IsOneOf(product, "13")) return "";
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
    if (code != exchange) line.Set(exchangeAddress, "");
    ChooseRecording(line, noRecording);
    if (HasPhoneSystem(code)) ChooseRecording(line, recordingServer);
}

}  // namespace

bool MayChange(const CompanyLine& line, Field setting) {
    const CString kind = line.Text(product);
    switch (setting.offset) {
        case use.offset: return line.Saved(use) == "1";  // a line in use stays so here
        case exchangeAddress.offset: return kind == exchange;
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
        case recordType.offset: return WhyNotKind(line.Text(product), code);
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
    const CString kind = line.Text(product), recording = line.Text(recordType);
    if (kind == "1" && recording == "1" && line.Text(password) == startingPassword)
        return CString::Formatted(
            "상품구분 : Centrex\r\n녹취설정 : Centrex\r\n비밀번호가 %s이면 녹취파일 다운로드가 불가합니다.\r\n저장이 "
            "취소되었습니다.",
            startingPassword.GetString());
    if (kind == exchange && recording != recordingServer && lacks(exchangeAddress)) return missing("DCS IP");
    if (recording != recordingServer) return "";
    const bool needsServer = line.Text(recordLink) != noLink && lacks(recordServer);
    if (lacks(recordExtension)) return missing(needsServer ? "녹취내선번호/녹취서버IP" : "녹취내선번호");
    return needsServer ? missing("녹취서버IP") : CString();
}
