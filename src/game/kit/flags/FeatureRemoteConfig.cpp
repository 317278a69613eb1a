#include "game/kit/flags/FeatureRemoteConfig.h"

#include <fmt/format.h>

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/json/Json.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"
#include "game/kit/flags/RemoteConfigManager.h"

namespace game {
namespace {

struct BadValue : std::runtime_error {
    using runtime_error::runtime_error;
};

void Check(const engine::Problems& problems) {
    if (!problems.empty()) throw BadValue(ToText(problems));
}

engine::Json ParseFeature(std::string_view key, const std::string& text) {
    engine::Problems problems;
    engine::Json value = engine::ParseJson(text, problems, key);
    Check(problems);
    if (!value.is_object() && !value.is_null()) throw BadValue(fmt::format("{}: not a JSON object", key));
    return value;
}

}  // namespace

FeatureRemoteConfig& FeatureRemoteConfig::Instance() {
    static engine::PerRun<FeatureRemoteConfig> instance;
    return *instance;
}

FeatureRemoteConfig::FeatureRemoteConfig() {
    RemoteConfigManager::Instance().OnFetchComplete({this, &FeatureRemoteConfig::OnFetchComplete});
}

void FeatureRemoteConfig::OnFetchComplete(bool success) {
    RemoteConfigManager& manager = RemoteConfigManager::Instance();
    if (success) {
        TakeOver(*manager.Values);
        return;
    }
    // Nobody has to wait for the next fetch: what there is counts until then, unless this build insists on new values.
    if (!Singleton::GameInfo().ForceRemoteConfig) completed_ = true;
    manager.OnFetchComplete({this, &FeatureRemoteConfig::OnFetchComplete});
}

void FeatureRemoteConfig::Restore(engine::OrderedMap<std::string, std::string> values) {
    if (!isFetched_) Replace(std::move(values));
}

void FeatureRemoteConfig::TakeOver(engine::OrderedMap<std::string, std::string> values) {
    Replace(std::move(values));
    isFetched_ = completed_ = true;
}

void FeatureRemoteConfig::Replace(engine::OrderedMap<std::string, std::string> values) {
    values_ = std::move(values);
    enabled_.clear();
    for (auto& [key, config] : configs_) replacedConfigs_.push_back(std::move(config));
    configs_.clear();
}

bool FeatureRemoteConfig::IsEnabled(std::string_view key) {
    const std::string* value = values_.Find(key);
    if (!value) return false;
    const engine::Json feature = ParseFeature(key, *value);
    const auto isEnabled = feature.find("is_enabled");
    return isEnabled != feature.end() && isEnabled->is_boolean() && isEnabled->get<bool>();
}

const void* FeatureRemoteConfig::GetConfig(std::string_view key, const engine::Type& type, Make make) {
    const auto known = configs_.find(key);
    if (known != configs_.end() && known->second) return known->second.get();

    const std::string* value = values_.Find(key);
    const engine::Json feature = value ? ParseFeature(key, *value) : engine::Json();
    const auto config = feature.find("config");
    if (config == feature.end() || config->is_null()) {
        throw std::out_of_range(fmt::format("Key '{}' not found in remote config.", key));
    }
    const std::shared_ptr<void> record = make();
    Check(config->is_string() ? ReadJson(type, record.get(), config->get<std::string>(), engine::kFillingJson, key)
                              : FromJson(type, record.get(), *config));
    configs_[std::string(key)] = record;
    return record.get();
}

std::optional<bool> FeatureRemoteConfig::TryIsEnabled(std::string_view key) {
    const auto known = enabled_.find(key);
    if (known != enabled_.end()) return known->second;
    if (!HasKey(key)) return std::nullopt;
    std::optional<bool> enabled;
    try {
        enabled = IsEnabled(key);
    } catch (const BadValue& e) { Report(key, e.what()); }
    enabled_.emplace(key, enabled);
    return enabled;
}

const void* FeatureRemoteConfig::TryGetConfig(std::string_view key, const engine::Type& type, Make make) {
    const auto known = configs_.find(key);
    if (known != configs_.end()) return known->second.get();
    if (!HasKey(key)) return nullptr;
    try {
        return GetConfig(key, type, make);
    } catch (const BadValue& e) { Report(key, e.what()); } catch (const std::out_of_range&) {
        // the value has only the switch, no settings
    }
    configs_.emplace(key, nullptr);
    return nullptr;
}

void FeatureRemoteConfig::Report(std::string_view key, const char* what) {
    if (reported_.emplace(key).second) {
        engine::LogError(fmt::format("[FeatureRemoteConfig] defaults stand in for {}: {}", key, what));
    }
}

}  // namespace game
