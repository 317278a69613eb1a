#include "game/kit/periphery/JsonWebToken.h"

#include <openssl/evp.h>
#include <openssl/pkcs12.h>

#include "engine/base/text/Text.h"
#include "engine/files/Settings.h"
#include "game/assets/files/Encryption.h"

namespace game {
namespace {

constexpr const char* kHeader = R"({"typ":"JWT","alg":"RS256"})";

template <class T>
using Owned = std::unique_ptr<T, void (*)(T*)>;

const unsigned char* Raw(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }

Owned<EVP_PKEY> KeyIn(std::string_view p12Data) {
    const unsigned char* at = Raw(p12Data);
    const Owned<PKCS12> file(d2i_PKCS12(nullptr, &at, static_cast<long>(p12Data.size())), &PKCS12_free);
    EVP_PKEY* key = nullptr;
    X509* certificate = nullptr;
    const std::string password = engine::TheSettings().Text("service_account.password");
    if (file) PKCS12_parse(file.get(), password.c_str(), &key, &certificate, nullptr);
    X509_free(certificate);
    if (!key) throw std::invalid_argument("P12 cert not found or invalid.");
    return {key, &EVP_PKEY_free};
}

std::string SignWithRS256(std::string_view data, EVP_PKEY& key) {
    const Owned<EVP_MD_CTX> context(EVP_MD_CTX_new(), &EVP_MD_CTX_free);
    auto size = static_cast<std::size_t>(EVP_PKEY_get_size(&key));
    std::string signature(size, '\0');
    auto* to = reinterpret_cast<unsigned char*>(signature.data());
    if (!EVP_PKEY_is_a(&key, "RSA") || EVP_DigestSignInit(context.get(), nullptr, EVP_sha256(), nullptr, &key) != 1 ||
        EVP_DigestSign(context.get(), to, &size, Raw(data), data.size()) != 1) {
        throw std::runtime_error("Hash algorithm not supported.");
    }
    signature.resize(size);
    return signature;
}

}  // namespace

std::string JsonWebToken::Create(std::string_view payloadJson, std::string_view p12Data) {
    const std::string content = Base64UrlEncode(kHeader) + "." + Base64UrlEncode(payloadJson);
    return content + "." + Base64UrlEncode(SignWithRS256(content, *KeyIn(p12Data)));
}

std::string JsonWebToken::Base64UrlEncode(std::string_view input) {
    const std::string text = Encryption::ToBase64(input);
    return engine::Replace(engine::Replace(text.substr(0, text.find('=')), "+", "-"), "/", "_");
}

std::string JsonWebToken::Base64UrlDecode(std::string_view input) {
    if (input.empty()) return {};
    std::string text = engine::Replace(engine::Replace(input, "-", "+"), "_", "/");
    text.append((4 - text.size() % 4) % 4, '=');
    std::optional<std::string> bytes = Encryption::FromBase64(text);
    if (!bytes) throw std::invalid_argument("Illegal base64url string!");
    return std::move(*bytes);
}

}  // namespace game
