#include "game/sdk/Digests.h"

#include <fmt/format.h>
#include <openssl/hmac.h>
#include <openssl/sha.h>

namespace game {
namespace {

using Digest = std::array<unsigned char, SHA256_DIGEST_LENGTH>;
const unsigned char* Raw(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }

}  // namespace

std::string Sha256(std::string_view bytes) {
    Digest digest;
    SHA256(Raw(bytes), bytes.size(), digest.data());
    return {digest.begin(), digest.end()};
}

std::string HmacSha256(std::string_view key, std::string_view bytes) {
    Digest digest;
    HMAC(EVP_sha256(), key.data(), static_cast<int>(key.size()), Raw(bytes), bytes.size(), digest.data(), nullptr);
    return {digest.begin(), digest.end()};
}

std::string ToHexString(std::string_view bytes) {
    std::string text;
    for (const char byte : bytes) text += fmt::format("{:02x}", static_cast<unsigned char>(byte));
    return text;
}

}  // namespace game
