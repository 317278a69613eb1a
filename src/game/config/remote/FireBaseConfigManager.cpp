#include "game/config/remote/FireBaseConfigManager.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "engine/base/json/Json.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/time/Workers.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/config/ConfigManager.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/app/GameInfo.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/flags/FeatureRemoteConfig.h"
#include "game/kit/flags/RemoteConfigManager.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/log/ReportLogService.h"

namespace game {
namespace {

using engine::Json;
using ModelPtr = std::shared_ptr<GameConfigFirebase>;
using RemoteValues = engine::OrderedMap<std::string, std::string>;

constexpr const char* kStored = "CONFIG_FIREBASE_LOCAL";
constexpr const char* kLastVersion = "LAST_GAME_VERSION";
constexpr std::string_view kTag = "log_config";

// Names must match exactly, and one bad value spoils the whole text: better an older configuration than half a new one.
constexpr engine::JsonProfile kStrict{.anyCase = false, .extendLists = false};

std::string BuiltIn(std::string_view name) {
    return engine::TheResources().Read("config/" + std::string(name), ".json").value_or("");
}

Json Parse(std::string_view text, std::string_view name) {
    engine::Problems problems;
    Json json = engine::ParseJson(text, problems, name);
    if (!problems.empty()) throw std::runtime_error(ToText(problems));
    return json;
}

ModelPtr Read(std::string_view text) {
    auto model = std::make_shared<GameConfigFirebase>();
    const engine::Problems problems = engine::ReadJson(*model, text, kStrict, "game configuration");
    if (!problems.empty()) throw std::runtime_error(ToText(problems));
    return model;
}

void Merge(Json& local, const Json& remote) {
    for (const auto& [name, value] : remote.items()) {
        if (value.is_null()) continue;
        const auto own = local.find(name);
        if (own != local.end() && own->is_object() && value.is_object()) Merge(*own, value);
        else local[name] = value;
    }
}

bool LooksLikeJson(std::string_view trimmed) {
    return (trimmed.starts_with('{') && trimmed.ends_with('}')) || (trimmed.starts_with('[') && trimmed.ends_with(']'));
}

const engine::Member* SettingOf(std::string_view key) {  // null for a feature
    std::size_t hint = 0;
    return engine::TypeOf<GameConfigFirebase>().FieldByKey(key, hint);
}

// Some members are texts that hold JSON, which is read only where it is needed.
bool IsText(std::string_view key) {
    const engine::Member* setting = SettingOf(key);
    return setting && setting->type().kind == engine::TypeKind::Text;
}

Json TreeOf(const RemoteValues& values) {
    Json tree = Json::object();
    for (const auto& [key, value] : values) {
        if (!LooksLikeJson(engine::Trim(value))) {
            tree[key] = value;
            continue;
        }
        try {
            Json parsed = Parse(value, key);
            tree[key] = IsText(key) ? Json(value) : std::move(parsed);
        } catch (const std::exception&) {  // the value itself may hold what nobody should read
            LogV2::LogError(
                fmt::format("RemoteConfig => value of {} is not a valid json [{} bytes]", key, value.size()));
        }
    }
    return tree;
}

// Undoes TreeOf: the served values in a stored text, features included, which the model does not know.
RemoteValues ValuesIn(std::string_view text) {
    const Json tree = Parse(text, "game configuration");
    RemoteValues values;
    for (const auto& [key, value] : tree.items()) {
        values[key] = value.is_string() ? value.get<std::string>() : value.dump();
    }
    return values;
}

// A text with its own settings, and in place of its features those that are served now.
std::string WithFeatures(std::string_view text, const Json& served) {
    const Json old = Parse(text, "game configuration");
    Json all = Json::object();
    for (const auto& [key, value] : old.items()) {
        if (SettingOf(key)) all[key] = value;
    }
    for (const auto& [key, value] : served.items()) {
        if (!SettingOf(key)) all[key] = value;
    }
    return all.dump(2, ' ', false, Json::error_handler_t::replace);
}

struct Merged {
    std::string text;
    ModelPtr model;
};
Merged MergeAndRead(const std::string& builtIn, const std::string& remote) {
    Merged merged{FireBaseConfigManager::MergeRemoteAndLocalConfig(builtIn, remote), nullptr};
    merged.model = Read(merged.text);
    return merged;
}

void AddFocusTests(GameConfigFirebase& model) {
    if (model.listAllAbtest_2019Jan2.empty()) return;
    std::vector<AbTestModel>& tests = model.listAllAbtest_2019Jan2.back().data;
    std::vector<AbTestModel> focus;
    const engine::Problems problems = engine::ReadJson(focus, BuiltIn("focusabtest"), kStrict, "focusabtest");
    if (!problems.empty()) throw std::runtime_error(ToText(problems));
    for (AbTestModel& test : focus) {
        const bool known = std::ranges::find(tests, test.abName, &AbTestModel::abName) != tests.end();
        if (test.state == "FOCUS" && !known) tests.push_back(std::move(test));
    }
}

}  // namespace

std::string FireBaseConfigManager::MergeRemoteAndLocalConfig(std::string_view localConfigString,
                                                             std::string_view remoteJsonString) {
    Json local = Parse(localConfigString, "firebaseconfig");
    Merge(local, Parse(remoteJsonString, "remote configuration"));
    return local.dump(2);
}

void FireBaseConfigManager::InitDefaultData() {
    fetchCompleteOK = true;
    if (std::exchange(isInit_, true)) return;
    LogV2::Log("InitialData");

    const engine::Preferences& preferences = engine::ThePreferences();
    const std::int64_t build = Singleton::GameInfo().BuildNumber;
    std::int64_t storedBy = engine::ParseNumber<std::int64_t>(preferences.Text(kLastVersion)).value_or(-1);
    if (developer::Has(developer::kManualConfig)) storedBy = build;

    const std::string stored = preferences.Text(kStored);
    if (stored.empty() || storedBy < build || !PutInForce(stored, "what was stored")) {
        const std::string builtIn = BuiltIn("firebaseconfig");
        Store(builtIn);
        if (!PutInForce(builtIn, "the built-in text")) {
            ConfigManager::Instance().configsFrb = std::make_shared<GameConfigFirebase>();
        }
    }
    LogV2::Log(kTag,
               "CONFIG FIREBASE: Get file config local: " + ConfigManager::Instance().configsFrb->checkversion_config);
    UpdateLogV2TagHash();
}

bool FireBaseConfigManager::PutInForce(const std::string& text, const char* what) {
    try {
        ModelPtr model = Read(text);
        AddFocusTests(*model);
        FeatureRemoteConfig::Instance().Restore(ValuesIn(text));
        ConfigManager::Instance().configsFrb = std::move(model);
        text_ = text;
        return true;
    } catch (const std::exception& e) {
        LogV2::LogError(kTag, fmt::format("CONFIG FIREBASE: {} cannot be read: {}", what, e.what()), true);
        return false;
    }
}

// With the build that it belongs to: after an update of the game the built-in text counts first.
void FireBaseConfigManager::Store(std::string text) {
    engine::Preferences& preferences = engine::ThePreferences();
    preferences.SetText(kStored, std::move(text));
    preferences.SetText(kLastVersion, std::to_string(Singleton::GameInfo().BuildNumber));
}

void FireBaseConfigManager::InitializeFirebase() {
    InitDefaultData();
    if (!developer::Has(developer::kManualConfig)) Fetchdata();
}

void FireBaseConfigManager::Fetchdata() {
    LogV2::Log("FB fetch data ....");
    fetchCompleteOK = false;
    fetchStarted_ = engine::TheClock().Real();
    RemoteConfigManager::Instance().OnFetchComplete({this, &FireBaseConfigManager::OnFetchComplete});
    RemoteConfigManager::Instance().FetchConfig();
}

void FireBaseConfigManager::OnFetchComplete(bool success) {
    if (!success) {  // the next fetch may do better
        RemoteConfigManager::Instance().OnFetchComplete({this, &FireBaseConfigManager::OnFetchComplete});
    }
    ApplyRemoteConfigsAsync();
}

engine::Task<> FireBaseConfigManager::ApplyRemoteConfigsAsync() {
    LogV2::Log("OnFetchComplete ");
    if (const auto& values = RemoteConfigManager::Instance().Values) {
        const Json remote = TreeOf(*values);
        try {
            Merged merged =
                co_await engine::TheWorkers().Run([builtIn = BuiltIn("firebaseconfig"), remote = remote.dump()] {
                    return MergeAndRead(builtIn, remote);
                });
            AddFocusTests(*merged.model);
            Store(text_ = std::move(merged.text));
            ConfigManager::Instance().configsFrb = std::move(merged.model);
            LogV2::Log(kTag, "CONFIG FIREBASE: Fetch file config is success: " +
                                 ConfigManager::Instance().configsFrb->checkversion_config);
            AnalyticsHelper::LogEnterExperiment();
            UpdateLogV2TagHash();
        } catch (const engine::Cancelled&) { throw; } catch (const std::exception& e) {
            const auto message = std::string("FirebaseConfigManager->OnFetchComplete->DecodeJsonfailed:") + e.what();
            ReportLogService::LogException(message);
            LogV2::LogError(kTag, "CONFIG FIREBASE: Fetch file config is error: " + message);
            Store(text_ = WithFeatures(text_, remote));  // a bad setting spoils none of them
        }
        engine::ThePreferences().Save();
    } else {
        LogV2::Log("keys==null ");
    }
    fetchCompleteOK = true;
    LogV2::Log(fmt::format("FIREBASE loading time ============================================== {} s",
                           engine::TheClock().Real() - fetchStarted_));
    MessageBus::Announce({MessageBusType::RemoteConfigFetched, {}});
}

void FireBaseConfigManager::UpdateLogV2TagHash() const {
    LogV2::SetTagHash(ConfigManager::Instance().configsFrb->GetLogV2Config());
}

void FireBaseConfigManager::GM_SaveCurrentConfig() const {
    const std::string model = engine::WriteJson(ConfigManager::Instance().GameConfigsFrb());
    Store(MergeRemoteAndLocalConfig(text_, model));  // over what was served, which is more than the model knows
    LogV2::Log(fmt::format("Save s:: {} bytes", model.size()));
}

}  // namespace game
