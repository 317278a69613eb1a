#include "game/analytics/prediction/AswPOST.h"

#include <fmt/format.h>

#include "engine/base/DateTime.h"
#include "engine/files/Settings.h"
#include "engine/web/WebRequest.h"
#include "game/kit/logging/LogV2.h"
#include "game/sdk/Digests.h"

namespace game {

std::string RequestSigner::Authorization(std::string_view method, std::string_view path, std::string_view query,
                                         const engine::OrderedMap<std::string, std::string>& headers,
                                         std::string_view body) const {
    std::string lines, names;
    for (const auto& [name, value] : headers) {
        lines += name + ":" + value + "\n";
        names += (names.empty() ? "" : ";") + name;
    }
    const std::string canonical =
        fmt::format("{}\n{}\n{}\n{}\n{}\n{}", method, path, query, lines, names, ToHexString(Sha256(body)));
    const std::string& time = headers.At("x-amz-date");
    const std::string day = time.substr(0, 8), scope = fmt::format("{}/{}/{}/aws4_request", day, region, service);

    std::string key = "AWS4" + secretKey;
    for (const std::string& step : {day, region, service, std::string("aws4_request")}) key = HmacSha256(key, step);
    const std::string toSign = fmt::format("AWS4-HMAC-SHA256\n{}\n{}\n{}", time, scope, ToHexString(Sha256(canonical)));
    return fmt::format("AWS4-HMAC-SHA256 Credential={}/{}, SignedHeaders={}, Signature={}", accessKey, scope, names,
                       ToHexString(HmacSha256(key, toSign)));
}

engine::Task<std::optional<std::string>> AswPOST::SendAmasonS3Request(std::string jsonData) {
    constexpr const char* kPath = "/endpoints/result-screen/invocations";
    const engine::Settings& settings = engine::TheSettings();
    const std::string host = settings.Text("prediction.host");
    if (jsonData.empty() || host.empty()) co_return std::nullopt;

    const engine::DateTime now = engine::DateTime::UtcNow();
    const std::string time = now.ToText("yyyyMMdd") + "T" + now.ToText("HHmmss") + "Z";
    const RequestSigner signer{"sagemaker", "us-east-1", settings.Text("prediction.access_key"),
                               settings.Text("prediction.secret_key")};
    const auto request = engine::WebRequest::PostJson("https://" + host + kPath, jsonData);
    request->SetHeader("x-amz-date", time);
    request->SetHeader(
        "Authorization",
        signer.Authorization("POST", kPath, "",
                             {{"content-type", "application/json"}, {"host", host}, {"x-amz-date", time}}, jsonData));
    LogV2::Log("orvix", "ASW amz_date:" + time);
    co_await request->Send();

    if (request->Succeeded()) co_return request->Text();
    LogV2::LogWarning("orvix", "AswPOST call www error " + request->Error() + " for URL: " + request->Url());
    co_return std::nullopt;
}

}  // namespace game
