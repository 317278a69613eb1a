#pragma once
#include "game/legacy/MainGameSceneControllerSyncOp3.h"

namespace engine {
class CanvasGroup;
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

class LevelLoader;
struct ConfigSongDataItem;
class ZivuzEzuvazediGamePlaySyncOp3;

// Leads through the older play: has the song loaded behind a cover, starts a play, and asks after a lost one whether it
// shall go on. No screen opens it; developers do, with "open.play ode-to-joy".
class OlderPlayController : public MainGameSceneControllerSyncOp3 {
public:
    static constexpr const char* kScene = "MainGameSyncOp3";
    static void Open(const std::string& songName);      // one of the game's own; throws when there is none
    static bool IsFor(const ConfigSongDataItem& song);  // it has a chart for this play
    static void Play(const std::shared_ptr<ConfigSongDataItem>& song);

    enum class UIState : int { Initialized, Downloading, DownloadError, TransitioningToGamePlay };

    engine::Ref<LevelLoader> levelLoader;
    engine::Ref<ZivuzEzuvazediGamePlaySyncOp3> gamelogic;
    engine::Ref<engine::Entity> themesParent;
    engine::Ref<engine::CanvasGroup> cover;
    engine::Ref<engine::ProgressBar> progressbar;
    engine::Ref<engine::Label> lbMessage;
    engine::Ref<engine::Entity> buttons;  // to try again, and to go home

    engine::Ref<engine::Entity> lesson;  // TutorialJun2

    int NumContinue() const override;
    void ContinueGame(bool afterPause) override;
    void EndGame() override;
    void OnFinishlazy();                  // shows the result; the play is neither stored nor paid
    static std::string GMThemesChange();  // the scenery that a developer chose by the command "bg"
    void OnHomeButtonClicked();
    void OnRetryButtonClicked();

    void OnSet(const engine::Any& data) override;
    void OnKeyBack() override;
    UIState State() const { return currentState_; }

    DESCRIBED(OlderPlayController, levelLoader, gamelogic, themesParent, cover, progressbar, lbMessage, buttons, lesson,
              OnHomeButtonClicked, OnRetryButtonClicked)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void InitThemes() const;
    void OnSongDownloading(float progress);
    void OnSongDownloadError(const std::string& message);
    void OnSongParsed(bool);
    engine::Routine StartNewGame();
    void OnGameOver();
    UIState currentState_ = UIState::Initialized;
};

}  // namespace game
