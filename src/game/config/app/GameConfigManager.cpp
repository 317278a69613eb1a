/*
 * Hands out the assets a build is made with and tells whether it is a developer's build. Each
 * asset is loaded from its built-in path when it is first asked for and not set, then kept in its
 * member. The developer flag is read from a JSON file once and remembered; SetDevMode changes the
 * remembered value and the file together.
 */
#include "game/config/app/GameConfigManager.h"

#include <nlohmann/json.hpp>

#include "engine/base/Log.h"
#include "engine/base/json/Json.h"
#include "engine/files/DataFolder.h"
#include "engine/scene/Assets.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/app/ActionPhraseSoundSO.h"
#include "game/config/app/GameInfo.h"
#include "game/config/app/NoOpAdSdk.h"
#include "game/config/app/SDKInfoSO.h"
#include "game/config/features/FeatureConfig.h"

namespace game {
namespace {

constexpr const char* kBuildSetting = "buildsetting.json";

// Takes the member by reference, so the loaded asset stays there and later calls skip the load.
template <class T>
T& Complete(engine::Ref<T>& asset, const char* path) {
    if (!asset) asset = engine::TheAssets().Load<T>(path);
    return *asset;
}

// A file that cannot be read counts as an empty object and is no error. Broken JSON, or a value
// that is not an object, throws, and both callers catch that and log it.
engine::Json ReadBuildSetting() {
    engine::Problems problems;
    engine::Json setting = engine::ParseJson(engine::TheDataFolder().Read(kBuildSetting).value_or("{}"), problems);
    if (!problems.empty()) throw std::runtime_error(ToText(problems));
    if (!setting.is_object()) throw std::runtime_error("not an object");
    return setting;
}

}  // namespace

GameInfo& GameConfigManager::GameInfo() { return Complete(gameInfo_, "config/GameInfo"); }
FeatureConfig& GameConfigManager::FeatureConfig() { return Complete(featureConfig_, "config/FeatureConfig"); }
BaseAdSdk& GameConfigManager::AdSdk() { return Complete(adSdk_, "config/AdSdk"); }
SDKInfoSO& GameConfigManager::SDKInfoSO() { return Complete(sdkInfo_, "config/SDKInfo"); }
ActionPhraseSoundSO& GameConfigManager::ActionPhraseSoundSO() {
    return Complete(sounds_, "config/ActionPhraseSoundSO");
}

bool GameConfigManager::IsDevMode() {
    // Asked at every call and before the remembered value, so this switch wins even after
    // SetDevMode(false).
    if (developer::Has(developer::kDevMode)) return true;
    if (isDevMode_) return *isDevMode_;
    // Set before the file is read, so that a failure is remembered as false and the file is not
    // read and logged again at each call.
    isDevMode_ = false;
    try {
        const engine::Json setting = ReadBuildSetting();
        const auto found = setting.find("isDevMode");
        // The type is checked first because get<bool>() throws on a value of another type.
        if (found != setting.end() && found->is_boolean()) isDevMode_ = found->get<bool>();
        else if (found != setting.end())
            engine::LogError("[GameConfigManager] Unable to get isDevMode property value from buildsetting.json !!!");
    } catch (const std::exception& e) {
        engine::LogError(std::string("[GameConfigManager] Reading buildsetting.json failed - error: ") + e.what());
    }
    return *isDevMode_;
}

void GameConfigManager::SetDevMode(bool on) {
    // Comes before the file work, so the change holds for this run even if writing fails.
    isDevMode_ = on;
    try {
        // Reads the whole file and changes one key, which keeps the other settings. If the file is
        // broken, the read throws before Write and the file stays as it is.
        engine::Json setting = ReadBuildSetting();
        setting["isDevMode"] = on;
        engine::TheDataFolder().Write(kBuildSetting, setting.dump(2));
    } catch (const std::exception& e) {
        engine::LogError(std::string("[GameConfigManager] Writing to buildsetting.json failed - error: ") + e.what());
    }
}

}  // namespace game
