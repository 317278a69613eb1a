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
namespace {

// What analytics calls a tab.
struct TabNames {
    MergeSceneType tab;
    const char* playType;  // of the songs that are started there
    SceneLocationForAnalytics location;
};
// Also for all tabs that are not below.
constexpr TabNames kHomeNames{MergeSceneType::HOME, "home", SceneLocationForAnalytics::home};
constexpr TabNames kTabNames[] = {
    {MergeSceneType::LEADERBOARD, "home", SceneLocationForAnalytics::leaderboard},
    {MergeSceneType::DISCOVERY, "discovery", SceneLocationForAnalytics::discovery},
    {MergeSceneType::QUEST, "mission", SceneLocationForAnalytics::mission},
    {MergeSceneType::COSMETIC_SHOP, "shop", SceneLocationForAnalytics::shop},
    {MergeSceneType::PROFILE, "home", SceneLocationForAnalytics::profile},
    {MergeSceneType::BATTLE_MODE, "home", SceneLocationForAnalytics::battle_mode},
    {MergeSceneType::LEVEL_JOURNEY, "home", SceneLocationForAnalytics::level_journey},
    {MergeSceneType::ARTIST_COLLECTION, "home", SceneLocationForAnalytics::artist_collection},
};

}  // namespace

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
    const auto* own = std::ranges::find(kTabNames, type, &TabNames::tab);
    const TabNames& names = own == std::end(kTabNames) ? kHomeNames : *own;
    currentSceneType_ = type;
    GlobalService::Instance().CurrentSongPlayType = names.playType;
    SceneManager::Instance().SceneLocation = names.location;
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
