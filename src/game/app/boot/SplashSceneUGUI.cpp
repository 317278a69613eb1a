#include "game/app/boot/SplashSceneUGUI.h"

#include "engine/files/Preferences.h"
#include "engine/files/Settings.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/app/boot/GameInitializer.h"
#include "game/app/boot/IntroLogo.h"
#include "game/app/boot/StartUpChecks.h"
#include "game/app/boot/TutorialSong.h"
#include "game/app/loading/LoadingBarController.h"
#include "game/assets/requests/R2_AssetUpdater.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/app/GameConst.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/safemode/kit/SmallGames.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/table/BuiltInSongs.h"
#include "game/tutorial/SkipTutorial.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/images/ImageFactory.h"

namespace game {
namespace {

engine::PerRun<engine::Ref<SplashSceneUGUI>> live;
engine::PerRun<engine::Event<>> finishedLoading;

// Only a picture that the party has fetched before: the splash is over too soon for a download.
engine::Task<> ShowPartyPicture(engine::Ref<engine::Image> image, std::string preference) {
    const std::string url = engine::ThePreferences().Text(preference);
    if (!image || !R2_AssetUpdater::IsInWebCache(url)) co_return;
    const engine::Ref<engine::Sprite> sprite = co_await ImageFactory::Load(url);
    if (!image || !sprite) co_return;
    image->sprite = sprite;
    image->SetEnabled(true);
}

// For developers: the setting "song" names one to play at once.
bool PlayAskedSong() {
    const std::string asked = engine::TheSettings().Text("song", engine::ThePreferences().Text("song"));
    if (asked.empty()) return false;
    const SongPtr song = FindBuiltInSong(asked);
    if (!song) {
        LogV2::LogError("there is no song " + asked, true);
        return false;
    }
    TheSkipTutorial().isSkipped = true;
    StartPlay(song, {.from = "home", .transition = PlayTransition::AtOnce});
    return true;
}

// Who left during the first song gets it again, where the tutorial shapes the song list. Who had won it keeps its
// stars: they are paid once.
bool NeedsFirstSong() {
    if (GlobalService::IsNewUser()) return IntroLogo::WasShown();
    const auto& flow = ConfigManager::Instance().GameConfigsFrb().TutorialFlow;
    if (!flow || !flow->NeedRearrange() || engine::ThePreferences().Int(GameConst::IS_NEW_USER, -1) > 1) return false;
    PlayerDataService& player = PlayerDataService::Instance();
    if (player.GetPlayerData().PlayerSongCount() >= 2) {
        player.SetTutorialDone(true);
        return false;
    }
    if (!IntroLogo::WasShown()) return false;
    if (player.GetPlayerData().GetTotalStar() == 0) player.ClearSongData();
    player.ForceSave(true);
    return true;
}

}  // namespace

SplashSceneUGUI* SplashSceneUGUI::me() { return live->Get(); }
engine::Event<>& SplashSceneUGUI::OnGameFinishedLoading() { return *finishedLoading; }

void SplashSceneUGUI::OnCreated() {
    *live = this;
    ShowPartyPicture(loadingBg, "Party_LoadingUrl");
    ShowPartyPicture(loadingImage, "Party_IndicatorUrl");
}

void SplashSceneUGUI::OnEnableFS() {
    const GameInfo& game = Singleton::GameInfo();
    const bool isNewLook = Singleton::FeatureConfig().SplashScreenConfig.IsEnabled();
    canvasLayer->SetActive(ConfigManager::Instance().GameConfigsFrb().showXmasSnow2);
    _bgDefault->SetActive(!isNewLook);
    _bgCustom->SetActive(isNewLook);
    loadingVFX->SetActive(isNewLook);
    if (!isNewLook && game.SplashBackgroundSprite()) background->sprite = game.SplashBackgroundSprite();
    if (!isNewLook) logo->sprite = game.SplashLogoSprite();
    logo->Owner().SetActive(!isNewLook && game.ShowLogo && logo->sprite);
}

void SplashSceneUGUI::OnDisabled() {
    if (MessageBus::IsInstanceValid()) MessageBus::Announce({MessageBusType::SplashSceneClose, {}});
}

// ---------------------------------------------------------------- while the game loads

void SplashSceneUGUI::Initialize() {
    HideRetryButton();
    ShowWords(engine::ThePreferences().Bool("CHECK_LANGUAGE"));
}

void SplashSceneUGUI::OnLanguageChosen() { ShowWords(true); }

void SplashSceneUGUI::ShowWords(bool show) const {
    for (const engine::Ref<engine::Entity>& object : arrObjectHideDefault) object->SetActive(show);
}

void SplashSceneUGUI::CalculateLoadingProgress() {
    ShowMessage(LocalizationData::Get("289"));
    _loadingBar->SetProgress(std::nearbyint(std::clamp(GameInitializer::dataProgress(), 0.0f, 1.0f) * 100));
}

void SplashSceneUGUI::ShowMessage(std::string text) {
    message->text = text;
    _loadingBar->SetMessage(std::move(text));
}

void SplashSceneUGUI::ShowRetryButton() {
    retryButton->SetActive(true);
    _loadingBar->Owner().SetActive(false);
}

void SplashSceneUGUI::HideRetryButton() {
    retryButton->SetActive(false);
    _loadingBar->Owner().SetActive(true);
}

// ---------------------------------------------------------------- the way in

void SplashSceneUGUI::EnterGame() {
    const bool isNew = GlobalService::IsNewUser();
    if (isNew) engine::ThePreferences().SetInt("song_start_total", 0);
    StartUpChecks::CheckSession();
    if (isNew) {
        AnalyticsHelper::LogNormalAnalytic("FN New User");
        AnalyticsHelper::LogNormalAnalytic("FN Loading End");
        AnalyticsHelper::DelayLog("FN Game Start");
    }
    if (ConfigManager::Instance().GameConfigs().USING_CODE_ONOFF_MULTI_TOUCH)
        engine::TheInput().multiTouchEnabled = false;
    if (engine::Scenes::Has("MainMenu_OP3")) SceneManager::LoadMenuFirst({});
    CheckShowIntro();
    OnGameFinishedLoading()();
}

void SplashSceneUGUI::CheckShowIntro() {
    if (PlayAskedSong() || safemode::SmallGames::OpenAtStart()) return;
    if (NeedsFirstSong()) TutorialSong::AutoplayTutorialSong(LifeToken());
    else SceneManager::OpenScene(Scenes::MergeSceneUI_3, MergeSceneType::HOME);
}

}  // namespace game
