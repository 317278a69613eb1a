#pragma once
#include "engine/scene/Component.h"

namespace game {

class EarlierStars;
class InfoTile;
class NoteBonus;
class OlderTileField;
class SpriteNumberGeneric;

// The rules of the older play scene: its states, which tile of the song comes next, points, stars, and whether a lost
// play may go on.
class ZivuzEzuvazediGamePlaySyncOp3 : public engine::Component {
public:
    enum class GameState : int {
        Invalid = 0,
        Initialized = 1,
        Playing = 2,
        Paused = 3,
        GameOver = 4,
        Continue = 5,  // the next tap goes on
        AutoPlay = 6,  // the song plays itself
        Tutorial = 7,
    };
    static constexpr int TILE_COLUMN = 4;

    engine::Ref<OlderTileField> field;
    engine::Ref<engine::Entity> tilesContainer;  // seen until the play begins
    engine::Ref<engine::Entity> endLessIcon, questFinishIcon;
    engine::Ref<engine::Entity> StarLocationControler;             // holds these:
    std::vector<engine::Ref<engine::Entity>> starList, crownList;  // a crown takes the place of its star
    engine::Ref<EarlierStars> earlierStars;                        // the earlier variant shows these instead
    engine::Ref<engine::Entity> endlessLabel;                      // tells in the earlier variant of the second crown
    engine::Ref<SpriteNumberGeneric> scoreDisplay;
    engine::Ref<InfoTile> infoTile;
    engine::Event<> OnGameOver;

    void PrepareNewGame();
    void SpawnTiles();
    void ResetNumtileGeneratedFlowCoffLoop();  // the next tile is the first one of its turn
    void GenerateNextTile2();
    void OnStartGame();
    void IncreaseAndShowScore(int mode, int score);  // mode 0: points of a held tile
    void EffectStar();
    void ProcessBonusTile(const NoteBonus& tile);  // pays a diamond, if there is one in it
    void ReportHeadset();                          // to the day's quest, once a play

    bool CanContinue() const;
    int GetPriceForContinuePlaying() const;  // diamonds
    void ContinueGame(bool afterPausing);
    void ChangeStatusToGameOver();
    void ProcessGameOverEvent();

    GameState CurrentState() const { return gameState_; }
    void SetState(GameState state) { gameState_ = state; }
    bool PlaysItself() const;  // a developer has switched that on, or the song is only listened to

    int numContinue = 0;
    bool isListenThisSong = false;  // it plays itself, without points
    bool isHeadsetReported = false;

    DESCRIBED(ZivuzEzuvazediGamePlaySyncOp3, field, tilesContainer, endLessIcon, questFinishIcon, StarLocationControler,
              starList, crownList, earlierStars, endlessLabel, scoreDisplay, infoTile)

private:
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnAppPaused() override;
    void OnAppResumed() override;
    void OnDeveloperPause(bool isPaused);
    void ResetGame();
    void ShowRecordProgress(int stars);
    void ReportThreeStars();
    engine::Routine HideNotices();
    engine::Routine WaitForTap();

    GameState gameState_ = GameState::Invalid;
    int numTileGenerated_ = 0;  // in all turns of the song
    bool isPausedByPhone_ = false;
};

}  // namespace game
