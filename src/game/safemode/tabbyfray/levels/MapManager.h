#pragma once
#include "game/safemode/tabbyfray/core/GameConstHelper.h"
#include "game/safemode/tabbyfray/core/Managers.h"

namespace game::tabbyfray {

// The furthest level that is open, as it is kept.
struct MapData {
    std::int32_t currentPlayMainLevel = 1, currentPlaySmallLevel = 1;
    DESCRIBED(MapData, currentPlayMainLevel, currentPlaySmallLevel)
};

// Which levels are open, and which one is played.
class MapManager final : public SingletonAutoMono<MapManager> {
public:
    using Level = GameConstHelper::Level;
    static const std::map<int, int>& MaxSmallLevel();  // how many levels a chapter has, where one leads to the next

    bool UnlockAllLevel = false;  // until the game ends
    bool GameFirstInit = true;    // the story has not been told yet
    engine::Event<> OnLevelStatusChanged;

    void Load();
    void Save() const;
    Level Progress() const { return {_progress.currentPlayMainLevel, _progress.currentPlaySmallLevel}; }
    bool IsLevelUnlocked(int levelMain, int levelSmall) const;
    bool IsChapterUnlocked(int levelMain) const { return Progress().first >= levelMain; }
    void UnlockAllLevels();
    void CompleteLevel(int currentMain, int currentSmall);
    void CompleteCurLevel();  // unless the hero has died in it

    void UpdateCurLevel(int levelMain, int levelSmall, bool loadScene);
    void LoadCurScene();  // behind the loading panel
    void ReplayCurLevel();
    bool GoToNextLevel();  // false when there is none
    std::string GetCurLevelName() const;
    static std::optional<Level> TryParseLevel(const std::string& btnName);  // of "Level1_3"
    DESCRIBED(MapManager)

private:
    void OnCreated() override;
    void OnAppQuit() override { Save(); }
    void OnLevelEnd() { CompleteCurLevel(); }
    void OnPlayerDie() { isLost_ = true; }
    MapData _progress;
    Level curLevel{1, 1};
    bool isLost_ = false;  // the hero has died in it: whatever ends it then, it is not won
};

}  // namespace game::tabbyfray
