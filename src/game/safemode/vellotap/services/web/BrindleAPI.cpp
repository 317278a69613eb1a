#include "game/safemode/vellotap/services/web/BrindleAPI.h"

#include <openssl/x509.h>

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/base/text/Text.h"
#include "engine/files/Settings.h"
#include "game/sdk/Digests.h"

namespace game::vellotap {
namespace {

engine::Task<bool> Complete(engine::WebRequestRef request) {
    co_await request->Send();
    if (request->Succeeded()) engine::Log("API " + request->Url() + " complete! => " + request->Text());
    else engine::Log(request->Error());
    co_return request->Succeeded();
}

engine::Task<APIResult> Open(engine::WebRequestRef request) {
    if (!co_await Complete(request)) co_return APIResult{-1, request->Error(), nullptr};
    const engine::Json body = engine::Json::parse(request->Text());
    if (!body.contains("code")) co_return APIResult{0, "MISSING_CODE", nullptr};
    APIResult result{body["code"].get<int>(), "", nullptr};
    if (result.code == 0) {
        if (body.contains("data")) result.data = std::make_shared<engine::Json>(body["data"]);
    } else if (result.code == 200) {
        result.message = body.at("data").at("message").get<std::string>();
    } else {
        result.message = "WRONG_CODE";
    }
    co_return result;
}

}  // namespace

engine::Task<APIResult> BrindleAPI::Get(std::string url, std::string param) {
    return Open(engine::WebRequest::Get(url + "?" + param));
}
engine::Task<APIResult> BrindleAPI::Post(std::string url, engine::WebHeaders param) {
    return Open(engine::WebRequest::PostForm(std::move(url), param));
}
engine::Task<std::optional<std::string>> BrindleAPI::GetFile(std::string url, std::string param) {
    const engine::WebRequestRef request = engine::WebRequest::Get(url + "?" + param);
    co_return co_await Complete(request) ? std::optional(request->Text()) : std::nullopt;
}

bool AcceptAllCertificatesSignedWithASpecificPublicKey::ValidateCertificate(std::string_view certificateData) {
    const std::string known = engine::TheSettings().Text("vellotap.server_key");
    const auto* at = reinterpret_cast<const unsigned char*>(certificateData.data());
    const std::unique_ptr<X509, void (*)(X509*)> certificate(
        d2i_X509(nullptr, &at, static_cast<long>(certificateData.size())), &X509_free);
    if (!certificate || known.empty()) return false;
    unsigned char* key = nullptr;
    const int size = i2d_PublicKey(X509_get0_pubkey(certificate.get()), &key);
    const std::string own(reinterpret_cast<const char*>(key), static_cast<std::size_t>(std::max(size, 0)));
    OPENSSL_free(key);
    return engine::ToUpper(ToHexString(own)) == known;
}

}  // namespace game::vellotap
