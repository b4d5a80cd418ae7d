#include "common/cipher.h"

#include "common/UserKey.h"

#include <openssl/rand.h>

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

constexpr std::size_t nameLength = 16;  // the first bytes, random as they are, name the key

std::string KeyName(std::string_view sums) {
    return BytesToHex(sums.substr(0, nameLength)).Text();
}

}  // namespace

CString EncodeKeyedHex(std::string_view data) {
    std::string key(data.size(), '\0');
    if (data.size() < nameLength) return {};
    if (RAND_bytes(reinterpret_cast<unsigned char*>(key.data()), static_cast<int>(key.size())) != 1) return {};
    std::string sums(data);
    for (std::size_t index = 0; index < sums.size(); ++index) sums[index] = static_cast<char>(sums[index] + key[index]);
    return LeaveKey(KeyName(sums), key) ? CString(Hex(sums, "0123456789ABCDEF")) : CString();
}

std::string DecodeKeyedHex(std::string_view hex) {
    std::string data = HexToBytes(hex);
    if (data.size() < nameLength) return {};
    const std::string key = TakeKey(KeyName(data));
    if (key.size() != data.size()) return {};
    for (std::size_t index = 0; index < data.size(); ++index) data[index] = static_cast<char>(data[index] - key[index]);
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
