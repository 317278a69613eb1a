// How a loaded song becomes a play that waits for its first tap.
#include "engine/draw/Camera.h"
#include "engine/draw/Rehearsal.h"
#include "engine/files/Preferences.h"
#include "engine/sound/SongPlayer.h"
#include "game/ads/AdsHelperV2.h"
#include "game/ads/banners/IBannerLayout.h"
#include "game/audio/NoctaviaNativeAudio.h"
#include "game/config/ConfigManager.h"
#include "game/config/DeveloperSwitches.h"
#include "game/config/abtest/ConfigABThemeSelection.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/effects/shader/SpriteUIEffect.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/judging/score/IncreaseScoreInGame.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/gameplay/tiles/TileProvider.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/Message.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/SessionSignals.h"
#include "game/session/course/LoadingCurtain.h"
#include "game/session/course/PlayEntry.h"
#include "game/session/course/PlayLoading.h"
#include "game/session/course/StarPhases.h"
#include "game/session/losing/GamePlayLoseLogic.h"
#include "game/session/start/StartTileMaker.h"
#include "game/session/start/ThemeSelection.h"
#include "game/session/start/UIBoost.h"
#include "game/session/tutorials/GameplayTutorialManager.h"
#include "game/themes/TileSet.h"
#include "game/themes/core/CosmeticController.h"
#include "game/themes/core/ThemeController.h"
#include "game/themes/shop/ThemeShop.h"
#include "game/tiles/choice/TileSetItem.h"
#include "game/tiles/start/TileStart.h"
#include "game/tutorial/mechanics/TutorialAdapter.h"

namespace game {
namespace {

constexpr int kStartLane = 2;

bool IsTutorialDone() { return PlayerDataService::Instance().IsTutorialDone(); }
const ThemeShopConfig& ShopConfig() { return ConfigManager::Instance().GameConfigsFrb().themeShopConfig; }

std::vector<MusicTut> PendingTutorials() {
    std::vector<MusicTut> tutorials;
    for (std::queue<int> waiting = GlobalService::Instance().music_tut_list; !waiting.empty(); waiting.pop()) {
        tutorials.push_back(static_cast<MusicTut>(waiting.front()));
    }
    return tutorials;
}

}  // namespace

ThemeController* GamePlaySceneController::GetCurTheme() const { return cosmetics->dataTheme.Get(); }
TileSet* GamePlaySceneController::GetTileSet() const { return cosmetics->GetTileSet(); }
engine::Camera& GamePlaySceneController::GetCamera() { return *GamePlayCore::Instance().cam; }

void GamePlaySceneController::SetupGame() {
    CheckAndChangeBGGreen({});
    PlayFunnel::EventSetUpGame();
    cosmetics->ApplyTheme(nullptr, GlobalService::Instance().actionPhaseThemes, false);
    TileSet& tileSet = *GetTileSet();
    startTile = startTileMaker->MakeFirst(tileSet);
    UseTileSet(tileSet);
    if (signalBus_) signalBus_->Fire(TilesetAppliedSignal{startTile});
    SetupCore();

    curtain->HideLevelLoaderUI();
    StartLogicGame();
    StarCrownManager::Instance().Setup();
    if (auto* score = engine::TheWorld().FindAny<IncreaseScoreInGame>()) score->ResetScore();
    ShowBoostUI();
    if (signalBus_) signalBus_->Fire(GameplayReadySignal());
    starPhases->InitSliceAnim();
    HideBanner();
    if (GamePlayCore::Instance().showBannerWhenStart) MessageBus::Announce({MessageBusType::RefreshBackfillBanner, {}});
    if (themeSelection) themeSelection->Offer(startTileMaker->Owner());
    ShowThemeShop();
    engine::Rehearse(Owner().Root());  // while the curtain fades
    for (auto* effect : Owner().Root().GetAllBelow<SpriteEffectMaterial>(engine::Inactive::Include)) effect->Rehearse();
}

void GamePlaySceneController::CheckAndChangeBGGreen(const Message&) {
    if (!greenBackground) return;
    greenBackground->SetActive(PlayerDataService::IsUseTestSongList() && TheDeveloperSwitches().isUseGreenBG);
}

void GamePlaySceneController::UseTileSet(TileSet& tileSet) const {
    if (auto* provider = dynamic_cast<TileProvider*>(GamePlayCore::Instance().TileProvider.Get())) {
        provider->isThemeDark = GetCurTheme()->isDark;
    }
    GamePlayCore::Instance().SetTilePrefabs(tileSet.tiles);
    if (tileSet.tileLose) GamePlayLoseLogic::Instance().SetSpriteLose(tileSet.tileLose);
}

void GamePlaySceneController::SetupCore() const {
    GamePlayCore& core = GamePlayCore::Instance();
    const bool hasBanner =
        AdsHelperV2::CheckShowBanner("gameplayall") || AdsHelperV2::CheckShowBanner("gameplaynotstart");
    if (hasBanner && IsTutorialDone()) core.showBannerWhenStart = true;
    // Without a clip the song is open in the native player; from here on all hear that one.
    if (loading->clip) core.source = source;
    else core.source = NoctaviaNativeAudio::Instance().Player();
    core.Setup(songItem, loading->notesData, loading->clip ? loading->clip : core.source->GetClip(),
               loading->notesDataTut);
}

void GamePlaySceneController::StartLogicGame() {
    startTile->Reset();
    PlayEntry::RecordSong(*songItem);
    if (gameplayTutorialManager_) gameplayTutorialManager_->InitializeTutorials(PendingTutorials());
    if (signalBus_) HandleShowPopupAsync();
}

// What is new in the song is explained first; a new theme can wait until that is read.
engine::Task<> GamePlaySceneController::HandleShowPopupAsync() {
    const ShowTutorialRequestSignal request{std::exchange(GlobalService::Instance().music_tut_list, {}),
                                            loading->notesData, musicalizationTut};
    co_await signalBus_->FireAsync(request, LifeToken());
    if (themeSelection && themeSelection->IsOffered()) co_return;  // the gift flies into the shop, which is not there
    const bool wasShown = engine::ThePreferences().Int("NewThemePopupShown") == 1;
    if (!wasShown && Singleton::FeatureConfig().NewThemeUnlock.IsEnabled()) {
        signalBus_->Fire(ThemeUnlockRequestSignal());
    }
}

void GamePlaySceneController::ShowBoostUI() const {
    if (!uiBoost) return;
    const auto& card = Singleton::FeatureConfig().GameplayStartingScreen;
    const bool hasCard = card.IsEnabled() && card.Config().Type != StartingScreenType::Old;
    uiBoost->Owner().SetActive(!hasCard);
    if (!hasCard) uiBoost->InitBoostUI();
}

void GamePlaySceneController::HideBanner() const {
    AdsHelperV2::HideBanner(true);
    for (const auto& layout : bannerLayouts) {
        if (layout) layout->ResetLayout();
    }
}

// A row that offers themes or tiles takes the shop's place, and its start tiles are its own.
bool GamePlaySceneController::IsThemeShopOpen() const {
    return themeShop && IsTutorialDone() && ShopConfig().themeShopEnable &&
           !(themeSelection && themeSelection->IsOffered());
}

void GamePlaySceneController::ShowThemeShop() {
    if (!themeShop) return;
    const bool isOpen = IsThemeShopOpen();
    themeShop->Owner().SetActive(isOpen);
    if (!isOpen || !ShopConfig().useTapToStartTile) return;
    const engine::Color textColor = StartTileMaker::TextColorOf(*startTile);
    StartTileMaker::Discard(*startTile);
    startTile = themeShop->startTile;
    startTile->Reset();
    startTile->SetTextColor(textColor);
    startTile->SetCam(GetCamera());
}

void GamePlaySceneController::OfferStart() const {
    AdsHelperV2::HideBanner(true);  // one at the bottom would cover the themes
    if (GamePlayCore::Instance().showBannerWhenStart) MessageBus::Announce({MessageBusType::RefreshBackfillBanner, {}});
    if (!startTile) return;
    // They have been hidden since the last start.
    if (themeShop) themeShop->Owner().SetActive(IsThemeShopOpen());
    if (themeSelection) themeSelection->Show();
    startTile->Reset();
}

// --- other tiles

void GamePlaySceneController::ReloadTileSet() {
    TileSet& tileSet = *GetTileSet();
    if (IsThemeShopOpen() && ShopConfig().useTapToStartTile) {
        themeShop->startTile->SetTextColor(StartTileMaker::TextColorOf(*tileSet.tileStart));
    } else if (IsThemeShopOpen()) {
        if (startTile) StartTileMaker::Discard(*startTile);
        startTile = startTileMaker->Make(*tileSet.tileStart);
        setLaneDefault();
    }
    RespawnTiles(tileSet);
    if (!tileSet.tileLose) {
        LogV2::LogWarning("[ThemeReload] tileSet.tileLose is null — spriteLose may be unassigned in the theme prefab.");
    }
    if (signalBus_) signalBus_->Fire(TilesetAppliedSignal{startTile});
}

void GamePlaySceneController::ChangeTileSet(TileSetItem* item) {
    if (isSelectTheme || !item || item == themeSelection->Chosen()) return;
    TileSet& tileSet = *item->GetTileSet();
    if (!startTile) {
        setLaneDefault(&tileSet);
    } else if (!themeSelection->OffersThemes()) {
        startTile->Hide();
        tileSet.tileStart->ShowAtLane(startTile->lane);
    }
    startTile = tileSet.tileStart;
    if (ConfigABThemeSelection::RunSelectionThemeV2()) {
        // One that was unlocked stays so when the player comes back to it.
        SelectionThemeV2Data& theme = startTile->selectionThemeV2Data;
        if (theme.name.empty() || theme.name != tileSet.selectionThemeV2Data.name) theme = tileSet.selectionThemeV2Data;
        startTile->UpdateUIThemeSelectionV2();
    }
    RespawnTiles(tileSet);
    themeSelection->Choose(*item);
}

// The first tiles already wait above the screen, in the look that now goes.
void GamePlaySceneController::RespawnTiles(TileSet& tileSet) const {
    GamePlayCore& core = GamePlayCore::Instance();
    core.CleanUpTiles();
    UseTileSet(tileSet);
    core.Spawner().StartRound();
    core.SpawnNewTiles();
}

void GamePlaySceneController::setLaneDefault(const TileSet* tileSet) const {
    if (const engine::Ref<TileStart> tile = tileSet ? tileSet->tileStart : startTile) tile->ShowAtLane(kStartLane);
}

}  // namespace game
