#pragma once
#include "engine/scene/Entity.h"
#include "game/safemode/kit/SafeModeSceneName.h"
#include "game/safemode/sablestep/maps/GameModeDataAsset.h"

namespace game::sablestep {

struct ActiveMods {
    bool apprentice = false, phantoms = false, hardcore = false;
};
struct Highscore {
    std::string score, rank, mods;  // "00052680", "A", "PH"
};

// A map: its fight scene, its art, its difficulties, and what the player has kept of it in the preferences.
class MapController final : public engine::Asset {
public:
    std::string mapCode;      // its name in the preferences; "tutorial" has no choice of difficulties
    std::string title, song;  // as the menu shows them
    safemode::SafeModeSceneName sceneName = safemode::SafeModeSceneName::EmptyScene;
    int startDifficulty = 4;
    engine::Ref<engine::Entity> mapArt, mapTransition;  // templates
    engine::Ref<GameModeDataAsset> EasyModeDataAsset, NormalModeDataAsset, HardModeDataAsset;
    engine::Ref<GameModeDataAsset> CurrentModeDataAsset;  // settings of the fight that was started last

    void InitializeMapsPrefs() const;  // writes a new map's first values, and only once
    ActiveMods GetActiveMods() const;
    void SetModApprentice(int active) const;
    void SetModPhantoms(int active) const;
    void SetModHardcore(int active) const;
    Highscore GetHighscore(int difficulty) const;
    void SetHighscore(int difficulty, std::string score, std::string rank, std::string mods) const;
    bool HasDifficulty(int difficulty) const { return DataOf(difficulty) != nullptr; }
    int GetMapDifficulty() const;
    void ChangePredefinedDifficulty(int difficulty) const;
    void StartMap(int difficulty);  // opens the fight; does nothing for a difficulty that the map lacks
    DESCRIBED(MapController, mapCode, title, song, sceneName, startDifficulty, mapArt, mapTransition, EasyModeDataAsset,
              NormalModeDataAsset, HardModeDataAsset)

private:
    engine::Ref<GameModeDataAsset> DataOf(int difficulty) const;
};

// A score as it is kept and shown: at least eight digits.
std::string ScoreText(int score);
const char* DifficultyName(int difficulty);

}  // namespace game::sablestep
