#include "game/config/remote/ConfigUrlHelper.h"

#include "engine/base/json/Json.h"
#include "engine/base/text/Format.h"
#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/web/HostMap.h"
#include "engine/web/WebRequest.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"

namespace game {
namespace {

constexpr const char* REMOTE_CONFIG_URL_CACHED = "remote_config_url_cached";
constexpr float kTimeout = 10;  // seconds

std::string Setting(const std::string& name) { return engine::TheSettings().Text("config_url." + name); }

}  // namespace

ConfigUrlHelper::ConfigUrlHelper() : configUrl{Setting("url"), Setting("meta")} {}

void ConfigUrlHelper::Init() { Take(engine::ThePreferences().Text(REMOTE_CONFIG_URL_CACHED)); }

bool ConfigUrlHelper::Take(const std::string& answer) {
    ConfigUrl read;
    if (answer.empty() || !engine::ReadJson(read, answer).empty() || read.url.empty()) return false;
    configUrl = std::move(read);
    return true;
}

std::string ConfigUrlHelper::CreateRequestConfigUrl() {
    const GameInfo& game = Singleton::GameInfo();
    return engine::Format("{0}/configUrl?package={1}&platform={2}&version={3}", Setting("api"),
                          engine::EscapeUrl(game.BundleId), "android", engine::EscapeUrl(game.Version));
}

engine::Task<> ConfigUrlHelper::RequestConfig() {
    if (!requested) {
        if (std::exchange(waitingRequest, true)) co_return;
        const engine::WebRequestRef request = engine::WebRequest::Get(CreateRequestConfigUrl());
        request->SetHeader("access-key", Setting("key"));
        request->SetTimeout(kTimeout);
        co_await request->Send();
        waitingRequest = false;
        requested = request->Succeeded() && Take(request->Text());
        if (requested) engine::ThePreferences().SetText(REMOTE_CONFIG_URL_CACHED, request->Text());
        engine::ThePreferences().Save();
    }
    OnRequestConfigCompleted(requested, configUrl);
}

}  // namespace game
