#include "game/kit/periphery/JsonWebToken.h"

#include <openssl/evp.h>
#include <openssl/pkcs12.h>

#include "engine/base/DateTime.h"
#include "engine/base/json/Json.h"
#include "engine/base/text/Text.h"
#include "engine/files/Settings.h"
#include "engine/web/WebRequest.h"
#include "game/assets/files/Encryption.h"
#include "game/kit/utilities/FileUtils.h"

namespace game {
namespace {

constexpr const char* kHeader = R"({"typ":"JWT","alg":"RS256"})";
constexpr int kLifeSeconds = 3600;

struct Payload {
    std::string iss, scope, aud;
    std::int64_t iat = 0, exp = 0;
    DESCRIBED(Payload, iss, scope, aud, iat, exp)
};

struct Response {
    std::string id_token, access_token;
    DESCRIBED(Response, id_token, access_token)
};

template <class T>
using Owned = std::unique_ptr<T, void (*)(T*)>;

const unsigned char* Raw(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }
std::string Setting(const std::string& name) { return engine::TheSettings().Text("service_account." + name); }

Owned<EVP_PKEY> KeyIn(std::string_view p12Data) {
    const unsigned char* at = Raw(p12Data);
    const Owned<PKCS12> file(d2i_PKCS12(nullptr, &at, static_cast<long>(p12Data.size())), &PKCS12_free);
    EVP_PKEY* key = nullptr;
    X509* certificate = nullptr;
    if (file) PKCS12_parse(file.get(), Setting("password").c_str(), &key, &certificate, nullptr);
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

engine::Task<> ServiceAccountExample::ReadSheet() {
    const auto now = static_cast<std::int64_t>(engine::DateTime::UtcNow().UnixSeconds());
    const Payload payload{Setting("mail"), Setting("scope"), Setting("token_url"), now, now + kLifeSeconds};
    const std::string key = FileUtils().LoadFile(Setting("key_file"), true).value_or("");
    const engine::WebRequestRef exchange = engine::WebRequest::PostForm(
        payload.aud, {{"grant_type", "urn:ietf:params:oauth:grant-type:jwt-bearer"},
                      {"assertion", JsonWebToken::Create(engine::WriteJson(payload), key)}});
    co_await exchange->Send();
    if (!exchange->Succeeded()) co_return engine::LogError(exchange->Error());
    Response response;
    engine::ReadJson(response, exchange->Text());

    const engine::WebRequestRef values = engine::WebRequest::Get(Setting("sheets_url") + "/v4/spreadsheets/" +
                                                                 Setting("sheet_id") + "/values/Sheet1!A1:AB2200");
    values->SetHeader("Authorization", "Bearer " + response.access_token);
    co_await values->Send();
    if (values->Succeeded()) engine::Log("Values: " + values->Text());
    else engine::LogError(values->Error());
}

}  // namespace game
