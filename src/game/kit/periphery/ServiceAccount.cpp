#include "game/kit/periphery/ServiceAccount.h"

#include "engine/base/DateTime.h"
#include "engine/base/json/Json.h"
#include "engine/files/Resources.h"
#include "engine/files/Settings.h"
#include "engine/web/WebRequest.h"
#include "game/kit/periphery/JsonWebToken.h"

namespace game {
namespace {

std::string Setting(const std::string& name) { return engine::TheSettings().Text("service_account." + name); }

}  // namespace

std::string GetJWTForGoogleCloud() {
    constexpr int kLifeSeconds = 3600;
    const auto now = static_cast<std::int64_t>(engine::DateTime::UtcNow().UnixSeconds());
    const Payload_Main payload{Setting("mail"), Setting("scope"), Setting("token_url"), now, now + kLifeSeconds};
    return JsonWebToken::Create(engine::WriteJson(payload),
                                engine::TheResources().Read(Setting("key_file")).value_or(""));
}

engine::Task<std::optional<std::string>> FetchAccessToken(std::string assertion) {
    const engine::WebRequestRef exchange = engine::WebRequest::PostForm(
        Setting("token_url"),
        {{"grant_type", "urn:ietf:params:oauth:grant-type:jwt-bearer"}, {"assertion", std::move(assertion)}});
    co_await exchange->Send();
    if (!exchange->Succeeded()) {
        engine::LogError(exchange->Error());
        co_return std::nullopt;
    }
    Response_Main response;
    engine::ReadJson(response, exchange->Text());
    co_return response.access_token;
}

engine::Task<> ServiceAccountExample::ReadSheet() {
    const std::optional<std::string> token = co_await FetchAccessToken(GetJWTForGoogleCloud());
    if (!token) co_return;
    const engine::WebRequestRef values = engine::WebRequest::Get(Setting("sheets_url") + "/v4/spreadsheets/" +
                                                                 Setting("sheet_id") + "/values/Sheet1!A1:AB2200");
    values->SetHeader("Authorization", "Bearer " + *token);
    co_await values->Send();
    if (values->Succeeded()) engine::Log("Values: " + values->Text());
    else engine::LogError(values->Error());
}

}  // namespace game
