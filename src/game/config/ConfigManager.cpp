#include "game/config/ConfigManager.h"

#include "engine/base/math/Random.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "game/app/GameSettingInitial.h"
#include "game/app/SceneManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/ABTestSongOfTheDay.h"
#include "game/config/remote/FireBaseConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/tables/ConfigArtistAndGenreData.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"

namespace game {

ConfigManager::ConfigManager() : CosmeticsShop(std::make_shared<ConfigCosmeticsShop>()) {}

GameConfigFirebase& ConfigManager::GameConfigsFrb() {
    if (!configsFrb) FireBaseConfigManager::Instance().InitDefaultData();
    return *configsFrb;
}

GameConfigModel& ConfigManager::GameConfigs() {
    if (!configs) GameSettingInitial::LoadLocalGameVersions();
    return *configs;
}

const SongSuggestionOption& ConfigManager::SongSuggestionOption() {
    if (!songSuggestionOption_) songSuggestionOption_ = SongSuggestionOption::OfPlayer();
    return *songSuggestionOption_;
}

const ABTestSongOfTheDay& ConfigManager::configSOTD() {
    if (configSOTD_) return *configSOTD_;
    configSOTD_ = std::make_shared<ABTestSongOfTheDay>();
    const std::string& text = GameConfigsFrb().sotd_config;
    const engine::Problems problems =
        text.empty() ? engine::Problems() : engine::ReadJson(*configSOTD_, text, engine::kReplacingJson);
    if (!problems.empty()) {
        LogV2::LogError("Cant parse SOTD config " + ToText(problems));
        *configSOTD_ = {};
    }
    return *configSOTD_;
}

void ConfigManager::SetArtistAndGenreConfigData(std::shared_ptr<ConfigArtistAndGenreData> table) {
    if (table) table->SplitArtistAndGenre();
    artistsAndGenres_ = std::move(table);
}

void ConfigManager::SetCurrentSceneType(MergeSceneType type) {
    using enum SceneLocationForAnalytics;
    const auto [playType, location] = type == MergeSceneType::DISCOVERY       ? std::pair("discovery", discovery)
                                      : type == MergeSceneType::QUEST         ? std::pair("mission", mission)
                                      : type == MergeSceneType::COSMETIC_SHOP ? std::pair("shop", shop)
                                                                              : std::pair("home", home);
    currentSceneType_ = type;
    GlobalService::Instance().CurrentSongPlayType = playType;
    SceneManager::Instance().SceneLocation = location;
}

const std::string& ConfigManager::LongNoteDefaultAHAP() {
    if (!longNoteDefaultAHAP_) {
        const std::string path = "StreamingAssets/LongNoteAhap";
        longNoteDefaultAHAP_ = engine::TheResources().Read(path, ".json").value_or("");
        if (longNoteDefaultAHAP_->empty()) LogV2::Log("xxx no file: " + path + ".json");
    }
    return *longNoteDefaultAHAP_;
}

bool ConfigManager::UseLongNoteHaptic() const {
    return isLongNoteHapticSupport && AbtestController::Instance().GetOptionAb("AB_LONG_NOTE_HAPTIC") >= 0;
}

bool ConfigManager::GetEffectAudio() {
    const GameConfigModel& config = GameConfigs();
    if (config.abTestChangePitchGameplay != -1) return config.abTestChangePitchGameplay == 0;
    constexpr const char* kDrawn = "EffectAudioPitchGameplay";
    engine::Preferences& preferences = engine::ThePreferences();
    if (!preferences.Has(kDrawn)) {
        preferences.SetInt(kDrawn, engine::TheRandom().Int(0, 100) < config.abTestChangePitchGameplayPercent);
    }
    return preferences.Int(kDrawn) == 0;
}

}  // namespace game
