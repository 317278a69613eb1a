#include "game/charts/generated/Token.h"

#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>

#include "engine/base/Log.h"

namespace game::chartwright {

namespace {

constexpr std::size_t kHalfKey = 16, kHead = 25, kSignature = 32;
constexpr std::uint8_t kVersion = 0x80;
using ByteView = std::span<const std::uint8_t>;

// Callers only hear that it failed; the log says why.
void Require(bool condition, const char* problem) {
    if (condition) return;
    engine::LogWarning(problem);
    throw NoteDecryptionException();
}

int Digit(char c) {
    if (c >= 'A' && c <= 'Z') return c - 'A';
    if (c >= 'a' && c <= 'z') return c - 'a' + 26;
    if (c >= '0' && c <= '9') return c - '0' + 52;
    if (c == '-' || c == '+') return 62;
    if (c == '_' || c == '/') return 63;
    Require(false, "Chartwright: Decrypt: the text is not Base64");
    return 0;
}

std::vector<std::uint8_t> FromBase64(std::string_view text) {
    for (int i = 0; i < 2 && text.ends_with('='); i++) text.remove_suffix(1);
    Require(text.size() % 4 != 1, "Chartwright: Decrypt: the text is not Base64");
    std::vector<std::uint8_t> bytes;
    bytes.reserve(text.size() * 3 / 4);
    std::uint32_t bits = 0;
    int count = 0;
    for (char c : text) {
        bits = bits << 6 | static_cast<std::uint32_t>(Digit(c));
        count += 6;
        if (count < 8) continue;
        count -= 8;
        bytes.push_back(static_cast<std::uint8_t>(bits >> count));
    }
    return bytes;
}

bool IsSigned(ByteView token, ByteView key) {
    const ByteView signature = token.last(kSignature), content = token.first(token.size() - kSignature);
    std::uint8_t expected[kSignature];
    unsigned size = 0;
    HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()), content.data(), content.size(), expected, &size);
    return size == kSignature && CRYPTO_memcmp(expected, signature.data(), kSignature) == 0;
}

}  // namespace

std::vector<std::uint8_t> DecryptToken(std::string_view text, std::string_view keyText) {
    const std::vector<std::uint8_t> key = FromBase64(keyText), token = FromBase64(text);
    Require(key.size() == 2 * kHalfKey, "Chartwright: Decrypt: wrong key length!");
    Require(token.size() >= kHead + kSignature, "Chartwright: Decrypt: data length is too short!");
    Require(token[0] == kVersion, "Chartwright:Decrypt: wrong encryption standard version!");
    Require(IsSigned(token, ByteView(key).first(kHalfKey)), "Chartwright:Decrypt: Wrong HMAC!");

    const ByteView cipher = ByteView(token).subspan(kHead, token.size() - kHead - kSignature);
    const std::uint8_t* start = token.data() + 9;  // after the version and a time that is not looked at
    std::vector<std::uint8_t> plain(cipher.size() + 16);
    int size = 0, rest = 0;
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  &EVP_CIPHER_CTX_free);
    const bool isPlain =
        EVP_DecryptInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, key.data() + kHalfKey, start) == 1 &&
        EVP_DecryptUpdate(context.get(), plain.data(), &size, cipher.data(), static_cast<int>(cipher.size())) == 1 &&
        EVP_DecryptFinal_ex(context.get(), plain.data() + size, &rest) == 1;
    Require(isPlain, "Chartwright: Decrypt: the text does not decipher");
    plain.resize(static_cast<std::size_t>(size + rest));
    return plain;
}

}  // namespace game::chartwright
