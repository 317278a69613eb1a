/*
 * Carries a song from the wish to play it to the result screen. Play stores the song in
 * GlobalService and opens the scene; OnSet then builds the scenery, and OnEnabled starts a load
 * behind the cover. The loader's events move currentState_ on, until StartNewGame has the field
 * filled and lifts the cover. A lost play comes back as an event of gamelogic and leads either to
 * a popup, which is handed this controller, or straight to EndGame.
 */
#include "game/legacy/play/OlderPlayController.h"

#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/stack/SSSceneManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/audio/NoctaviaNativeAudio.h"
#include "game/config/app/GameConst.h"
#include "game/home/SmoothSwichScene.h"
#include "game/kit/bus/MessageBus.h"
#include "game/legacy/play/LevelLoader.h"
#include "game/legacy/play/ZivuzEzuvazediGamePlaySyncOp3.h"
#include "game/legacy/play/field/OlderTileField.h"
#include "game/legacy/play/views/TutorialJun2.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/DailyQuestService.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/table/BuiltInSongs.h"
#include "game/themes/backgrounds/ScaleToFill.h"
#include "game/tiles/NoctaviaGameplayData.h"
#include "game/tiles/older/EffectTouchPopularController.h"

namespace game {

// Open writes this ending and IsFor looks for it. Open also checks for the same file as ".older"
// plus ".mid", so a new ending must be changed there too.
static constexpr const char* kChart = ".older.mid";

// Today's charts have tiles that the older play does not know, so a song needs a chart of its own for it.
void OlderPlayController::Open(const std::string& songName) {
    // All three are checked before anything is changed or opened, so a throw leaves the song to
    // play as it was.
    const SongPtr known = FindBuiltInSong(songName);
    const auto sound = engine::TheResources().Find("cached_songs/" + songName, ".ogg");
    const bool hasChart = engine::TheResources().Find("cached_songs/" + songName + ".older", ".mid").has_value();
    if (!known || !sound || !hasChart) throw std::invalid_argument("no song for the older play: " + songName);
    // The chart and the length are changed on the clone, so the built-in entry keeps its own.
    const SongPtr song = known->Clone();
    // Keeps the folder and changes the file: "a/b/x.mid" becomes "a/b/ode-to-joy.older.mid" for
    // the song ode-to-joy. Without a slash, rfind gives npos, npos + 1 wraps to 0, and the bare
    // file name is left.
    song->urlNoteData = known->urlNoteData.substr(0, known->urlNoteData.rfind('/') + 1) + songName + kChart;
    song->musicaliztionMidi.clear();
    NoctaviaNativeAudio& player = NoctaviaNativeAudio::Instance();
    // A sound that does not open is no reason to stop: the clone then keeps the length it came
    // with.
    if (player.OpenAudio(*sound)) song->UpdateSongTrackClip(player.GetClipLength());
    Play(song);
}

// Looks at the end of the address alone; whether the chart can be loaded shows later, in the
// loader.
bool OlderPlayController::IsFor(const ConfigSongDataItem& song) { return song.urlNoteData.ends_with(kChart); }

// The song must be set before the screen opens, since the scene asks GlobalService for it.
void OlderPlayController::Play(const SongPtr& song) {
    GlobalService::Instance().SetSongToPlay(song, "DEFAULT", GAME_PLAY_MODE::NORMAL, "developer");
    AudioEffectManager::Instance().StopBG(false);
    SSSceneManager::Instance()->Screen(kScene);
}

// --- opening

void OlderPlayController::OnCreated() {
    // Hooked up at creation and not in OnEnabled, or a scene shown again would answer each event
    // twice.
    gamelogic->OnGameOver += {this, &OlderPlayController::OnGameOver};
    levelLoader->OnSongParsed += {this, &OlderPlayController::OnSongParsed};
    levelLoader->OnDownloadSongError += {this, &OlderPlayController::OnSongDownloadError};
    levelLoader->OnDownloadSongProgress += {this, &OlderPlayController::OnSongDownloading};
}

void OlderPlayController::OnSet(const engine::Any& data) {
    SceneManager::RegisterSVRoot(kScene);  // or there would be no way back to where the player came from
    InitThemes();
    // True stands for a pause, so this way of going on does not count as a bought one and leaves
    // the price alone.
    if (data.Or(std::string()) == "continue") ContinueGame(true);
    SSSceneManager::Instance()->DestroyInactiveScenes({kScene});
    PlayerDataService::Instance().UpdateRealRewardAdsWhenPlaySong();
}

void OlderPlayController::InitThemes() const {
    const std::string folder = "ThemesActionPhase/", theme = GlobalService::Instance().actionPhaseThemes;
    // A theme without a description of its own falls back to DEFAULT, so a wrong name still gives
    // a scenery.
    const bool isKnown = engine::TheResources().Find(folder + theme, ".json").has_value();
    const auto source = engine::TheAssets().Load<engine::Template>(folder + (isKnown ? theme : "DEFAULT"));
    // A reference to the shared field, so the assignment below replaces the scenery for everyone
    // who asks there. The former one has to be destroyed first, while something still points to
    // it.
    auto& shown = NoctaviaGameplayData::Instance().currentThemes;
    if (shown) engine::Destroy(shown->Owner());
    const engine::Ref<engine::Camera>& camera = gamelogic->field->noteCamera;  // not one of the screen that closes
    engine::Entity& scenery = engine::Copy(*source, themesParent.Get(), [&](engine::Entity& made) {
        // Inactive parts get the camera as well, so that one switched on later already has it.
        for (ScaleToFill* part : made.GetAllBelow<ScaleToFill>(engine::Inactive::Include)) part->mainCam = camera;
    });
    shown = scenery.GetBelow<ActionPhaseBGMainGameController>();
    if (shown->effectTouch) shown->effectTouch->myCam = camera;
    // Announced last, when the shared field and the cameras are set and a listener can use them.
    MessageBus::Announce({MessageBusType::finishInitThemes, {}});
}

std::string OlderPlayController::GMThemesChange() {
    switch (engine::ThePreferences().Int("phasethemes")) {
        case 1: return "PIANO_THEMES";
        case 2: return "ROCK_THEMES";
        case 3: return "BLUE_SKY";
        default: return "NORMAL";
    }
}

// The order counts. The quest session is reset before the headset is reported, and the flag is
// cleared first because ReportHeadset does nothing while it is set. The first load then takes the
// same way as a retry.
void OlderPlayController::OnEnabled() {
    SSController::OnEnabled();
    DailyQuestService::Instance().ResetSession();
    gamelogic->isHeadsetReported = false;
    gamelogic->ReportHeadset();
    OnRetryButtonClicked();
}
void OlderPlayController::OnDisabled() { gamelogic->field->gameStarted = false; }

// --- behind the cover

void OlderPlayController::OnRetryButtonClicked() {
    // StartNewGame lets a play begin only if the state has been set back from
    // TransitioningToGamePlay, as here. The cover needs its alpha again too, since the last start
    // faded it out and switched it off.
    currentState_ = UIState::Downloading;
    buttons->SetActive(false);
    progressbar->Owner().SetActive(true);
    cover->Owner().SetActive(true);
    cover->alpha = 1;
    levelLoader->DownLoadAndCacheSongData();
}
void OlderPlayController::OnHomeButtonClicked() { SceneManager::OpenScene(Scenes::MergeSceneUI_3); }

void OlderPlayController::OnSongDownloading(float progress) { progressbar->Set(progress); }
void OlderPlayController::OnSongDownloadError(const std::string& message) {
    engine::Log("Song download failed with error: " + message);
    currentState_ = UIState::DownloadError;
    lbMessage->text = message;
    progressbar->Owner().SetActive(false);
    buttons->SetActive(true);
}

void OlderPlayController::OnSongParsed(bool) { Start(StartNewGame()); }
engine::Routine OlderPlayController::StartNewGame() {
    co_await engine::EndOfFrame();
    co_await engine::Seconds(0.2);
    // Lets one start through per load: the first routine sets the state, and a second one finds it
    // set and leaves.
    if (std::exchange(currentState_, UIState::TransitioningToGamePlay) == UIState::TransitioningToGamePlay) co_return;
    // Resets the field and makes the first tiles, so it comes before the field is opened to taps.
    gamelogic->PrepareNewGame();
    gamelogic->field->gameStarted = gamelogic->field->canTouch = true;
    if (!engine::ThePreferences().Has(TutorialJun2::kShownKey)) lesson->SetActive(true);
    // The handler holds the cover itself and not this controller, and switches it off only once it
    // has faded.
    engine::FadeTo(*cover, 0, 1).OnComplete([shown = cover] { shown->Owner().SetActive(false); });
}

// The key leads home before a play and while a song is only listened to. A play that has begun ends with a miss alone.
void OlderPlayController::OnKeyBack() {
    using GameState = ZivuzEzuvazediGamePlaySyncOp3::GameState;
    if (gamelogic->CurrentState() == GameState::Invalid || gamelogic->isListenThisSong) OnHomeButtonClicked();
}

// --- after a miss

void OlderPlayController::OnGameOver() {
    // A setting that was never stored counts as 1, so only another stored value keeps the popup
    // away.
    const bool isAllowed = engine::ThePreferences().Int(GameConst::OFF_ADS_TUTORIAL, 1) == 1;
    if (isAllowed && gamelogic->CanContinue() && !NoctaviaGameplayData::IsChallengeMode()) {
        SceneManager::OpenPopup(Scenes::ContinuePopupABApr1, this);
    } else {
        EndGame();
    }
}

int OlderPlayController::NumContinue() const { return gamelogic->numContinue; }
// Touch was taken away when the play was lost and is given back here; gamelogic itself waits
// another half second before a tap goes on.
void OlderPlayController::ContinueGame(bool afterPause) {
    SceneManager::Instance().SceneLocation = SceneLocationForAnalytics::gameplay;
    gamelogic->field->canTouch = true;
    gamelogic->ContinueGame(afterPause);
}

void OlderPlayController::OnFinishlazy() { SceneManager::OpenScene(Scenes::ResultUI, this); }
void OlderPlayController::EndGame() {
    gamelogic->field->gameStarted = false;
    SmoothSwichScene::Instance().Show(true, 0.2f);
    GlobalService& global = GlobalService::Instance();
    OnFinishlazy();
    if (global.isInTutorialNewUser) {
        AnalyticsHelper::LogNormalAnalytic("FN Song End Tutorial");
    } else {
        // Read and cleared in one step, so that the next play is not reported as coming from the
        // chart list as well. An end in the tutorial leaves the flag alone.
        const bool isFromRanking = std::exchange(global.isInChartList, false);
        AnalyticsHelper::LogNormalAnalytic("FN Song End All", "From", isFromRanking ? "ChartList" : "Single");
    }
    AnalyticsHelper::AddFirebaseSegmentTimeEnd();
}

}  // namespace game
