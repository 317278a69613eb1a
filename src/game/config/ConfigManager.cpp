#include "game/config/ConfigManager.h"

#include "engine/base/math/Random.h"
#include "engine/files/Preferences.h"
#include "game/app/GameConfigModel.h"
#include "game/app/GameSettingInitial.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/remote/FireBaseConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/player/GlobalService.h"

namespace game {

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

void ConfigManager::SetCurrentSceneType(MergeSceneType type) {
    currentSceneType_ = type;
    GlobalService::Instance().CurrentSongPlayType = type == MergeSceneType::DISCOVERY       ? "discovery"
                                                    : type == MergeSceneType::QUEST         ? "mission"
                                                    : type == MergeSceneType::COSMETIC_SHOP ? "shop"
                                                                                            : "home";
}

bool ConfigManager::UseLongNoteHaptic() const {
    return isLongNoteHapticSupport && AbtestController::Instance().GetOptionAb("AB_LONG_NOTE_HAPTIC") >= 0;
}

bool ConfigManager::GetEffectAudio(int abTestChangePitchGameplay, int percent) {
    if (abTestChangePitchGameplay != -1) return abTestChangePitchGameplay == 0;
    constexpr const char* kDrawn = "EffectAudioPitchGameplay";
    engine::Preferences& preferences = engine::ThePreferences();
    if (!preferences.Has(kDrawn)) preferences.SetInt(kDrawn, engine::TheRandom().Int(0, 100) < percent);
    return preferences.Int(kDrawn) == 0;
}

}  // namespace game
