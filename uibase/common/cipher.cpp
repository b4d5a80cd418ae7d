#include "uibase/common/cipher.h"

#include "uibase/common/UserKey.h"

namespace {

std::string Hex(std::string_view bytes, const char* digits) {
    std::string text;
    text.reserve(bytes.size() * 2);
    for (const unsigned char byte : bytes) {
        text += digits[byte >> 4];
        text += digits[byte & 15];
    }
    return text;
}

int HexDigit(char digit) {
    if (digit >= '0' && digit <= '9') return digit - '0';
    if (digit >= 'a' && digit <= 'f') return digit - 'a' + 10;
    if (digit >= 'A' && digit <= 'F') return digit - 'A' + 10;
    return 0;
}

char KeyAt(std::size_t index) {
    const std::string& key = UserKey();
    return key[index % key.size()];
}

}  // namespace

CString EncodeKeyedHex(std::string_view data) {
    std::string sums(data);
    for (std::size_t index = 0; index < sums.size(); ++index) sums[index] = static_cast<char>(sums[index] + KeyAt(index));
    return Hex(sums, "0123456789ABCDEF");
}

std::string DecodeKeyedHex(std::string_view hex) {
    std::string data = HexToBytes(hex);
    for (std::size_t index = 0; index < data.size(); ++index) data[index] = static_cast<char>(data[index] - KeyAt(index));
    return data;
}

CString BytesToHex(std::string_view bytes) {
    return Hex(bytes, "0123456789abcdef");
}

std::string HexToBytes(std::string_view hex) {
    std::string bytes;
    for (std::size_t index = 0; index + 1 < hex.size(); index += 2)
        bytes += static_cast<char>(HexDigit(hex[index]) * 16 + HexDigit(hex[index + 1]));
    return bytes;
}
