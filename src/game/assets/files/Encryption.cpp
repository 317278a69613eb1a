#include "game/assets/files/Encryption.h"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <openssl/evp.h>

#include "engine/base/Log.h"

namespace game {
namespace {

constexpr std::size_t kBlock = 16;

const unsigned char* Raw(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }

struct Cipher {
    Cipher(std::string_view key, bool encrypts) {
        std::array<unsigned char, kBlock> k{};
        std::copy_n(key.begin(), std::min(key.size(), kBlock), k.begin());
        EVP_CipherInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, k.data(), k.data(), encrypts);
    }
    // Nothing when the last block does not end as it should.
    std::optional<std::string> Run(const unsigned char* data, std::size_t size) {
        std::string out(size + kBlock, '\0');
        auto* to = reinterpret_cast<unsigned char*>(out.data());
        int written = 0, last = 0;
        if (!EVP_CipherUpdate(context.get(), to, &written, data, static_cast<int>(size))) return {};
        if (!EVP_CipherFinal_ex(context.get(), to + written, &last)) return {};
        out.resize(static_cast<std::size_t>(written + last));
        return out;
    }
    std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context{EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free};
};

}  // namespace

std::string Encryption::ToBase64(std::string_view bytes) {
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    const int size =
        EVP_EncodeBlock(reinterpret_cast<unsigned char*>(text.data()), Raw(bytes), static_cast<int>(bytes.size()));
    text.resize(static_cast<std::size_t>(size));
    return text;
}

std::optional<std::string> Encryption::FromBase64(std::string_view text) {
    text = text.substr(0, text.find_last_not_of(" \t\r\n") + 1);  // editors and servers put a line break at the end
    if (text.empty() || text.size() % 4 != 0) return {};
    std::string bytes(text.size() / 4 * 3, '\0');
    auto* to = reinterpret_cast<unsigned char*>(bytes.data());
    if (EVP_DecodeBlock(to, Raw(text), static_cast<int>(text.size())) < 0) return {};
    const std::size_t padding = text.size() - (text.find_last_not_of('=') + 1);
    if (padding > 2) return {};
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string Encryption::Encrypt(std::string_view plain, std::string_view key) {
    return ToBase64(Cipher(key, true).Run(Raw(plain), plain.size()).value_or(""));
}

std::optional<std::string> Encryption::TryDecrypt(std::string_view encrypted, std::string_view key) {
    const std::optional<std::string> bytes = FromBase64(encrypted);
    if (!bytes || bytes->size() % kBlock != 0) return {};
    return Cipher(key, false).Run(Raw(*bytes), bytes->size());
}
std::string Encryption::Decrypt(std::string_view encrypted, std::string_view key) {
    if (std::optional<std::string> plain = TryDecrypt(encrypted, key)) return std::move(*plain);
    engine::LogWarning("Decode Exception: the text is not enciphered");
    return std::string(encrypted);
}
std::string Encryption::DecryptNetworkMessage(std::string_view encrypted, std::string_view key) {
    if (std::optional<std::string> plain = TryDecrypt(encrypted, key)) return std::move(*plain);
    engine::LogError("Decode Exception:the text is not enciphered");
    return "";
}

std::string Encryption::GetMD5Hash(std::string_view plain) {
    std::array<unsigned char, EVP_MAX_MD_SIZE> digest;
    unsigned int size = 0;
    EVP_Digest(plain.data(), plain.size(), digest.data(), &size, EVP_md5(), nullptr);
    return fmt::format("{:02X}", fmt::join(digest.begin(), digest.begin() + size, ""));
}
std::string Encryption::EncryptWithChecksum(std::string_view plain, std::string_view key) {
    return Encrypt(GetMD5Hash(plain) + "," + std::string(plain), key);
}
std::optional<std::string> Encryption::DecryptWithChecksum(std::string_view encrypted, std::string_view key) {
    const std::string both = TryDecrypt(encrypted, key).value_or("");
    const std::size_t comma = both.find(',');
    if (comma == both.npos || comma == 0) return {};
    std::string text = both.substr(comma + 1);
    if (GetMD5Hash(text) != both.substr(0, comma)) return {};
    return text;
}

}  // namespace game
