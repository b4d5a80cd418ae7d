/*
 * Seals short secrets with AES-256-GCM under a key made from UserKey, and opens them again.
 * SealSecret writes nonce, tag and text as one hex string, and OpenSecret takes them apart by the
 * same sizes. Cipher does the part that both share; each caller then finishes the context itself,
 * because the tag is fetched after that step but must be set before it.
 */
#include "common/secrets.h"

#include "common/cipher.h"
#include "common/UserKey.h"

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <openssl/sha.h>

#include <memory>

namespace {

constexpr std::size_t nonceSize = 12, tagSize = 16;

struct FreeContext {
    void operator()(EVP_CIPHER_CTX* context) const { EVP_CIPHER_CTX_free(context); }
};
using Context = std::unique_ptr<EVP_CIPHER_CTX, FreeContext>;

unsigned char* Bytes(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}

// AES-256-GCM with the user's key. The result is as long as the text.
std::string Cipher(const Context& context, std::string text, std::string nonce, bool encrypts) {
    const std::string& userKey = UserKey();
    unsigned char key[SHA256_DIGEST_LENGTH];
    // Hashing makes the 32 bytes that AES-256 needs from a user key of any length.
    SHA256(reinterpret_cast<const unsigned char*>(userKey.data()), userKey.size(), key);
    int length = 0;
    EVP_CipherInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, key, Bytes(nonce), encrypts);
    EVP_CipherUpdate(context.get(), Bytes(text), &length, Bytes(text), static_cast<int>(text.size()));
    return text;
}

}  // namespace

CString SealSecret(std::string_view secret) {
    if (secret.empty()) return {};
    std::string nonce(nonceSize, '\0'), tag(tagSize, '\0');
    // GCM must not meet the same nonce twice under one key, so without random bytes nothing is
    // sealed.
    if (RAND_bytes(Bytes(nonce), nonceSize) != 1) return {};
    const Context context(EVP_CIPHER_CTX_new());
    std::string text = Cipher(context, std::string(secret), nonce, true);
    int length = 0;
    EVP_CipherFinal_ex(context.get(), Bytes(tag), &length);
    EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, tagSize, tag.data());
    return BytesToHex(nonce + tag + text);
}

std::string OpenSecret(std::string_view sealed) {
    const std::string bytes = HexToBytes(sealed);
    // 28 bytes or fewer hold no text, and an empty secret is never sealed.
    if (bytes.size() <= nonceSize + tagSize) return {};
    std::string tag = bytes.substr(nonceSize, tagSize);
    const Context context(EVP_CIPHER_CTX_new());
    std::string text = Cipher(context, bytes.substr(nonceSize + tagSize), bytes.substr(0, nonceSize), false);
    int length = 0;
    EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, tagSize, tag.data());
    // Only here is the tag compared. Text deciphered before that is dropped if it doesn't match.
    return EVP_CipherFinal_ex(context.get(), Bytes(tag), &length) == 1 ? text : std::string();
}
