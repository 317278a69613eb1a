#include "game/session/loading/CryptoHelper.h"

#include <openssl/evp.h>
#include <openssl/sha.h>

#include "engine/files/Settings.h"
#include "game/player/device/GlobalKey.h"

namespace game {
namespace {

using Bytes = const unsigned char*;
constexpr int kIterations = 1000;
constexpr std::size_t kKey = 32, kVector = 16;

struct Cipher {
    EVP_CIPHER_CTX* context = EVP_CIPHER_CTX_new();
    Cipher() = default;
    Cipher(const Cipher&) = delete;
    Cipher& operator=(const Cipher&) = delete;
    ~Cipher() { EVP_CIPHER_CTX_free(context); }
};

void Check(int result, const char* what) {
    if (result != 1) throw std::runtime_error(what);
}

std::string Decipher(std::string_view bytes, const EVP_CIPHER* kind, Bytes key, Bytes vector) {
    const Cipher cipher;
    Check(EVP_DecryptInit_ex(cipher.context, kind, nullptr, key, vector), "deciphering cannot begin");
    std::string plain(bytes.size() + kVector, '\0');
    auto* out = reinterpret_cast<unsigned char*>(plain.data());
    int length = 0, rest = 0;
    Check(EVP_DecryptUpdate(cipher.context, out, &length, reinterpret_cast<Bytes>(bytes.data()),
                            static_cast<int>(bytes.size())),
          "it is not enciphered");
    Check(EVP_DecryptFinal_ex(cipher.context, out + length, &rest), "it is damaged, or has another key");
    plain.resize(static_cast<std::size_t>(length + rest));
    return plain;
}

}  // namespace

std::string CryptoHelper::DeCryptMidiFile(std::string_view bytesToBeDecrypted) {
    const std::string key = GlobalKey::GetMidiKey();
    if (key.empty()) throw std::runtime_error("there is no key to charts");
    unsigned char digest[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<Bytes>(key.data()), key.size(), digest);
    return AES_Decrypt(bytesToBeDecrypted, {reinterpret_cast<const char*>(digest), sizeof digest});
}

std::string CryptoHelper::AES_Decrypt(std::string_view bytesToBeDecrypted, std::string_view passwordBytes) {
    const std::string salt = engine::TheSettings().Text("charts.salt");
    std::array<unsigned char, kKey + kVector> secret{};
    Check(PKCS5_PBKDF2_HMAC_SHA1(passwordBytes.data(), static_cast<int>(passwordBytes.size()),
                                 reinterpret_cast<Bytes>(salt.data()), static_cast<int>(salt.size()), kIterations,
                                 static_cast<int>(secret.size()), secret.data()),
          "no key can be made");
    return Decipher(bytesToBeDecrypted, EVP_aes_256_cbc(), secret.data(), secret.data() + kKey);
}

std::string CryptoHelper::DecryptWithKey(std::string_view bytesToBeDecrypted, std::string_view key) {
    if (key.size() != kVector) throw std::runtime_error("a key of 16 letters is wanted");
    return Decipher(bytesToBeDecrypted, EVP_aes_128_cbc(), reinterpret_cast<Bytes>(key.data()),
                    reinterpret_cast<Bytes>(key.data()));
}

}  // namespace game
