#include "game/safemode/sablestep/maps/MapController.h"

#include <fmt/format.h>

#include "engine/files/Preferences.h"
#include "game/safemode/kit/SafeModeSceneManager.h"
#include "game/safemode/sablestep/SafeModeSableclashGlobalService.h"

namespace game::sablestep {
namespace {

constexpr int kEasy = 4, kHard = 6;

std::string KeyOf(const char* kind, const std::string& code, int difficulty) {
    return kind + code + "-" + std::to_string(difficulty);
}
void Keep(const std::string& key, int value) { engine::ThePreferences().SetInt(key, value); }

}  // namespace

std::string ScoreText(int score) { return fmt::format("{:08}", score); }
const char* DifficultyName(int difficulty) {
    return difficulty == kHard ? "Hard" : difficulty == kEasy ? "Easy" : "Normal";
}

void MapController::InitializeMapsPrefs() const {
    if (engine::ThePreferences().Has("hs-diff-" + mapCode)) return;
    ChangePredefinedDifficulty(startDifficulty);
    for (int difficulty = kEasy; difficulty <= kHard; ++difficulty) SetHighscore(difficulty, "00000000", "?", "");
    SetModApprentice(0);
    SetModPhantoms(0);
    SetModHardcore(0);
}

ActiveMods MapController::GetActiveMods() const {
    const auto isOn = [&](const char* key) { return engine::ThePreferences().Int(key + mapCode) != 0; };
    return {isOn("act-mod-apprentice-"), isOn("act-mod-phantoms-"), isOn("act-mod-hardcore-")};
}
void MapController::SetModApprentice(int active) const { Keep("act-mod-apprentice-" + mapCode, active); }
void MapController::SetModPhantoms(int active) const { Keep("act-mod-phantoms-" + mapCode, active); }
void MapController::SetModHardcore(int active) const { Keep("act-mod-hardcore-" + mapCode, active); }

Highscore MapController::GetHighscore(int difficulty) const {
    const engine::Preferences& kept = engine::ThePreferences();
    return {kept.Text(KeyOf("hs-score-", mapCode, difficulty)), kept.Text(KeyOf("hs-rank-", mapCode, difficulty)),
            kept.Text(KeyOf("hs-mods-", mapCode, difficulty))};
}
void MapController::SetHighscore(int difficulty, std::string score, std::string rank, std::string mods) const {
    engine::Preferences& kept = engine::ThePreferences();
    kept.SetText(KeyOf("hs-score-", mapCode, difficulty), std::move(score));
    kept.SetText(KeyOf("hs-rank-", mapCode, difficulty), std::move(rank));
    kept.SetText(KeyOf("hs-mods-", mapCode, difficulty), std::move(mods));
    kept.Save();
}

int MapController::GetMapDifficulty() const { return engine::ThePreferences().Int("hs-diff-" + mapCode); }
void MapController::ChangePredefinedDifficulty(int difficulty) const { Keep("hs-diff-" + mapCode, difficulty); }

engine::Ref<GameModeDataAsset> MapController::DataOf(int difficulty) const {
    const engine::Ref<GameModeDataAsset> all[] = {EasyModeDataAsset, NormalModeDataAsset, HardModeDataAsset};
    if (difficulty < kEasy || difficulty > kHard) return {};
    return all[difficulty - kEasy];
}

void MapController::StartMap(int difficulty) {
    CurrentModeDataAsset = DataOf(difficulty);
    if (!CurrentModeDataAsset) return;
    safemode::SafeModeSceneManager::LoadScene(sceneName);
    SafeModeSableclashGlobalService::CurrentScene() = sceneName;
}

}  // namespace game::sablestep
