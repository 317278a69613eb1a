#pragma once
#include "game/app/stack/SSController.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listening.h"
#include "game/session/course/PlayFunnel.h"
#include "game/session/endless/EndlessAnswers.h"

namespace engine {
class AudioSource;
class Camera;
}  // namespace engine

namespace game {

class AdBreak;
class CosmeticController;
class IBannerLayout;
class LoadingCurtain;
class MusicalizationTut;
class PlayExits;
class PlayLoading;
class Session;
class SignalBus;
class StarPhases;
class StartTileMaker;
class ThemeController;
class ThemeSelection;
class ThemeShop;
class TileSet;
class TileSetItem;
class TileStart;
class UIBoost;
class UIEndLessModePopup;
enum class MusicTut : int;
template <class Tutorial>
class ITutorialManager;
struct Message;

// Leads through a play: has song and theme loaded, sets the play up, and ends it. The play itself begins with a tap on
// the start tile. Each job on the way has a component of its own, in course/.
class GamePlaySceneController : public SSController, public Injected<GamePlaySceneController>, protected Listening {
public:
    using SongPtr = std::shared_ptr<ConfigSongDataItem>;

    static engine::Event<>& OnInitialized();
    // Percent, what to tell the player, and whether it has failed.
    static engine::Event<float, const std::string&, bool>& OnLoadingInfoUpdated();

    // --- the scene
    engine::Ref<PlayLoading> loading;
    engine::Ref<LoadingCurtain> curtain;
    engine::Ref<StartTileMaker> startTileMaker;
    engine::Ref<StarPhases> starPhases;
    engine::Ref<AdBreak> adBreak;
    engine::Ref<PlayExits> exits;
    engine::Ref<CosmeticController> cosmetics;
    engine::Ref<engine::AudioSource> source;  // of songs that are clips
    engine::Ref<UIEndLessModePopup> uiEndLessModePopup;
    // --- and what it may have
    engine::Ref<MusicalizationTut> musicalizationTut;  // explains new tiles
    engine::Ref<UIBoost> uiBoost;                      // the older presentation, where there is no start card
    engine::Ref<ThemeShop> themeShop;
    engine::Ref<ThemeSelection> themeSelection;
    engine::Ref<engine::Entity> greenBackground;  // for those who record test songs
    std::vector<engine::Ref<IBannerLayout>> bannerLayouts;
    bool isSelectTheme = false;  // the tiles are settled: choices change nothing

    void Construct(SignalBus* signalBus, ITutorialManager<MusicTut>* gameplayTutorialManager) {
        signalBus_ = signalBus;
        gameplayTutorialManager_ = gameplayTutorialManager;
    }

    // --- the scene stack
    void OnSet(const engine::Any& data) override;
    void OnStartWithoutSceneManager() override { OnSet({}); }
    void OnKeyBack() override;

    // --- when loading has failed
    void OnClick_Retry();
    void OnClick_Home();

    // --- other tiles, before the first tap
    void ReloadTileSet();     // those of the theme that was loaded meanwhile
    void OfferStart() const;  // once more, for a replay in place
    void ChangeTileSet(TileSetItem* item);
    void setLaneDefault(const TileSet* tileSet = nullptr) const;  // its start tile, or the one in use
    ThemeController* GetCurTheme() const;
    TileSet* GetTileSet() const;
    static engine::Camera& GetCamera();
    float GetCurrentAudioDuration() const;  // seconds of the song that are played; 0 until it is set up

    // Asks whether the player wants another round; an advertisement may come first.
    void ShowEndlessPopup(engine::Delegate<void()> onFinishShowAds, EndlessAnswers answers);
    // Ends the play and leaves the scene. Once.
    void EndGame(const std::string& reason, bool isRestartFlow = false);
    engine::Task<> Restart();  // ends it as failed after an advertisement, to be played anew
    void LeaveForHome();       // with what was earned so far
    bool IsOver() const { return isOver_; }

    bool isInSafetyNet = false;
    bool bIsReviveTileShowing = false;
    bool IsEndLessPopupShowing = false;
    std::string reasonGameLose;  // "wrong_note", "red_tile_note" or "tile_go_out_of_screen"
    engine::Ref<TileStart> startTile;
    SongPtr songItem;
    std::shared_ptr<Session> session;

    DESCRIBED(GamePlaySceneController, loading, curtain, startTileMaker, starPhases, adBreak, exits, cosmetics, source,
              uiEndLessModePopup, musicalizationTut, uiBoost, themeShop, themeSelection, greenBackground, bannerLayouts,
              isSelectTheme)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnAppResumed() override;
    void RegisterEvents();
    void Init();

    // --- setting up: GamePlaySetup.cpp
    void SetupGame();
    void CheckAndChangeBGGreen(const Message& message);
    void UseTileSet(TileSet& tileSet) const;
    void RespawnTiles(TileSet& tileSet) const;
    void SetupCore() const;
    void StartLogicGame();
    engine::Task<> HandleShowPopupAsync();
    void ShowBoostUI() const;
    bool IsThemeShopOpen() const;
    void ShowThemeShop();
    void HideBanner() const;

    // --- playing
    void OnGameStarted(int loopCount);
    void OnStartFromCheckPoint(int star, int point) const;
    engine::Task<> AskForEndless(engine::Delegate<void()> onFinishShowAds, EndlessAnswers answers);
    void OnEndGame(const Message& message);

    SignalBus* signalBus_ = nullptr;
    ITutorialManager<MusicTut>* gameplayTutorialManager_ = nullptr;
    PlayFunnel funnel_;
    bool ignoreFirstCb_ = false;  // the first start is the tutorial's
    bool isOver_ = false;
    bool leavesForHome_ = false;
};

}  // namespace game
