#pragma once
#include "engine/scene/Component.h"
#include "engine/time/Task.h"
#include "game/charts/NoteData.h"
#include "game/kit/container/Injected.h"

namespace engine {
class AudioSource;
class CanvasGroup;
class Clip;
}  // namespace engine

namespace game {

class CosmeticController;
class LevelLoader2;
class MusicalizationTut;
class Session;
class SignalBus;
class TileStart;
class UIBoost;
class UIEndLessModePopup;
enum class MusicTut : int;
template <class T>
class GameplayProcessHandler;
template <class Tutorial>
class ITutorialManager;
struct AdsEvent;
struct ConfigSongDataItem;
struct Message;
struct MidiParsedSignal;
struct OnLoseContext;
struct OnLoseProcessContext;

// Leads through a play: loads song and theme, sets the play up, and goes where the player belongs when it is over. The
// play itself begins with a tap on the start tile.
class GamePlaySceneController : public engine::Component, public Injected<GamePlaySceneController> {
public:
    using SongPtr = std::shared_ptr<ConfigSongDataItem>;
    enum class LoadingStatus : std::uint8_t { Idle, Loading, Error, Loaded };

    static engine::Event<>& OnInitialized();
    // Percent, what to tell the player, and whether it has failed.
    static engine::Event<float, const std::string&, bool>& OnLoadingInfoUpdated();

    // --- the scene
    engine::Ref<LevelLoader2> levelLoader;
    engine::Ref<CosmeticController> cosmetics;
    engine::Ref<engine::AudioSource> source;         // of songs that are clips
    engine::Ref<engine::CanvasGroup> loadingCanvas;  // fades away when all is ready
    engine::Ref<UIEndLessModePopup> uiEndLessModePopup;
    engine::Ref<MusicalizationTut> musicalizationTut;  // explains new tiles
    engine::Ref<UIBoost> uiBoost;                      // in place of the newer start card
    float loadSongWeight = 0.4f;                       // the song's share of the progress; the rest is the theme's

    void Construct(SignalBus* signalBus, ITutorialManager<MusicTut>* gameplayTutorialManager,
                   GameplayProcessHandler<OnLoseProcessContext>* onLoseHandler) {
        signalBus_ = signalBus;
        gameplayTutorialManager_ = gameplayTutorialManager;
        onLoseHandler_ = onLoseHandler;
    }
    void OnClick_Retry();
    void OnClick_Home();
    void ReloadTileSet();
    // Ends the play and leaves the scene. Once.
    void EndGame(const std::string& reason, bool isRestartFlow = false);

    bool CanContinue() const;  // after a miss

    // --- going on after a round
    struct EndlessAnswers {
        engine::Delegate<void()> onFinishShowAds, onYes, onNo, onTimeOut;
        engine::Delegate<void(const SongPtr&)> onPlayMultiDiff;
    };
    void ShowEndlessPopup(EndlessAnswers answers);

    bool isInSafetyNet = false;
    bool bIsReviveTileShowing = false;
    bool IsEndLessPopupShowing = false;
    std::string reasonGameLose;  // "wrong_note", "red_tile_note" or "tile_go_out_of_screen"
    engine::Ref<TileStart> startTile;
    SongPtr songItem;
    std::shared_ptr<Session> session;

    DESCRIBED(GamePlaySceneController, levelLoader, cosmetics, source, loadingCanvas, uiEndLessModePopup,
              musicalizationTut, uiBoost, loadSongWeight)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnDestroyed() override;
    void OnAppResumed() override;

    // --- loading
    void LoadSong();
    void LoadSong_OnProgress(float progress);
    void LoadSong_UpdateStatus(bool isProcessing, const std::string& info);
    void LoadSong_OnError(const std::string& error);
    void LoadSong_OnComplete(const NoteList& notes, const SongPtr& song, engine::Ref<engine::Clip> clip);
    void OnMidiParsed(const MidiParsedSignal& signal);
    void UpdateProgress();
    void UpdateError(const std::string& error);
    void UpdateComplete();

    // --- setting up
    void SetupGame();
    void MakeStartTile();
    void ApplyTileSet();
    engine::Routine HideLevelLoaderUI();
    void StartLogicGame();
    void ShowTutorials();

    // --- playing
    void OnGameStarted(int loopCount);
    void EventSongStart();
    void onStarChanged(int star, bool manual);
    void ProgressWhenGameLose(const OnLoseContext& context);
    void OnEndGame(const Message& message);

    // --- leaving
    void LogEnd();
    void GoToResultScene();
    void GoToEventScene();
    engine::Routine AskForEndless(EndlessAnswers answers);
    void OnAdsEvent(const AdsEvent& event);

    SignalBus* signalBus_ = nullptr;
    ITutorialManager<MusicTut>* gameplayTutorialManager_ = nullptr;
    GameplayProcessHandler<OnLoseProcessContext>* onLoseHandler_ = nullptr;
    LoadingStatus songLdState_ = LoadingStatus::Idle;
    float songProgress_ = 0, currentPercent_ = 0;
    std::string currentMessage_;
    double startLoadingTime_ = 0;
    bool isShaderPrewarmDone_ = true, isSetUp_ = false, isOver_ = false;
    NoteList notesData_;
    engine::Ref<engine::Clip> clip_;

    bool ignoreFirstCb_ = false;         // the first start is the tutorial's
    float songPlayTime_ = -1;            // of a new player's first song
    std::vector<float> timeEventQueue_;  // when it is told of
    bool canShowPopupAskEndless_ = false;
};

}  // namespace game
