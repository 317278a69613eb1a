#include "game/ads/banners/BannerLayout.h"

#include "engine/draw/Screen.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectBox.h"
#include "game/ads/AdsHelperV2.h"
#include "game/ads/banners/BannerController.h"
#include "game/ads/mediation/AdManager.h"
#include "game/ads/mediation/AdsV2.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/Contains.h"
#include "game/kit/utilities/MainThread.h"
#include "game/liveops/popups/IngamePopupSystem.h"
#include "game/player/GlobalService.h"
#include "game/session/losing/popup/ContinuePopUpAB_Apr1.h"
#include "game/tiles/start/TileStart.h"
#include "game/ui/views/SV_Root.h"

namespace game {
namespace {

constexpr const char* kOnlineResult = "ResultOnlineControllerSyncOp3";
constexpr std::array kMessages{MessageBusType::OnPopupClose, MessageBusType::SplashSceneInited,
                               MessageBusType::SplashSceneClose, MessageBusType::RefreshBackfillBanner,
                               MessageBusType::StackViewController_Create};

struct Shared {
    bool isShowingBanner = false;  // the banner's area is open
    bool isResultOnlineControllerSyncOp3 = false;
    engine::Event<> OnRefreshUI;
};
engine::PerRun<Shared> shared;

bool IsEnabled() { return AdsHelperV2::Instance().EnableBanner(); }
bool Allows(const char* location) { return AdsHelperV2::CheckShowBanner(location); }
bool IsAt(std::initializer_list<Scenes> scenes) { return Contains(scenes, SceneManager::CurrentScene()); }
const GamePlayCore* Play() { return engine::TheWorld().FindAny<GamePlayCore>(); }
bool PlayAllowsBanner() { return Play() && Play()->CanShowBanner(); }

float PixelsPerDip() { return engine::TheScreen().dpi / 160; }
float ScreenDips() { return static_cast<float>(engine::TheScreen().height) / PixelsPerDip(); }

float BannerPixels() {
    const float known = AdManager::Instance().AdProvider().GetBannerHeight();
    return known > 0 ? known : PixelsPerDip() * (ScreenDips() > 830 ? 90.0f : 50.0f);
}

}  // namespace

float BannerLayout::BannerHeight() {
    const auto* layout = engine::TheWorld().FindAny<BannerLayout>();
    return layout ? layout->bannerSizeY : 0;
}

bool BannerLayout::CheckTopBannerShown() {
    return AbtestController::Instance().GetOptionAb("AB_TOPBANNER_ADS") >= 0 && shared->isShowingBanner;
}

bool BannerLayout::IsOpen() { return shared->isShowingBanner; }

engine::Event<>& BannerLayout::OnRefreshUI() { return shared->OnRefreshUI; }

// ---------------------------------------------------------------- what it listens to

void BannerLayout::OnCreated() {
    for (const auto& object : worldObjects)
        worldPositions_.push_back(object ? object->LocalPosition() : engine::Vec3(0));
}

void BannerLayout::OnEnabled() {
    Listen(engine::TheScenes().loaded, {this, &BannerLayout::OnSceneLoaded});
    Listen(AdsV2::eventHook(), {this, &BannerLayout::HandleEvent});
    Listen(TileStart::onStartNormal(), {this, &BannerLayout::OnTileStart});
    IngamePopupSystem& messages = IngamePopupSystem::Instance();
    Listen(messages, messages.OnPopupShowAll, {this, &BannerLayout::OnCarouselChanged});
    Listen(messages, messages.OnPopupCloseAll, {this, &BannerLayout::OnCarouselChanged});
    AdsHelperV2& ads = AdsHelperV2::Instance();
    Listen(ads, ads.OnEnableBannerChanged, {this, &BannerLayout::OnEnableBannerChanged});
    if (SV_Root* views = SV_Root::Known()) {
        Listen(*views, views->OnPopupLoaded, {this, &BannerLayout::OnViewLoaded});
        Listen(*views, views->OnSceneLoaded, {this, &BannerLayout::OnViewLoaded});
    }
    for (const auto type : kMessages) Listen(type, {this, &BannerLayout::OnMessage});
}

void BannerLayout::OnMessage(const Message& message) {
    if (message.messageType == MessageBusType::SplashSceneInited) Open("splash");
    else if (message.messageType == MessageBusType::SplashSceneClose) ForceTurnOffBanner();
    else RefreshBackfillBanner();
}

void BannerLayout::OnTileStart() {
    if (!IsEnabled() || !Allows("gameplaynotstart")) return;
    isTileStart_ = true;
    ForceTurnOffBanner();
}

void BannerLayout::HandleEvent(const AdsEvent& event) {
    if (event.type == AdsEventType::BANNERADS_REQUEST_FAILED) {
        LogV2::Log("Banner Ads Request Failed: BANNERADS_NOT_READY");
        return RefreshBackfillBanner();
    }
    const bool isShown = event.type == AdsEventType::BANNERADS_SHOW;
    if (!isShown && event.type != AdsEventType::BANNERADS_REQUEST_SUCCESS) return;
    bannerShowed_ = true;
    Refresh();
    ShowBackfill(false);
    const bool isPlaying = isShown && IsAt({Scenes::GamePlay});
    if (!shared->isShowingBanner || (isPlaying && IsEnabled() && Allows("gameplaynotstart") && isTileStart_)) {
        ForceTurnOffBanner();
    } else if (isPlaying && !PlayAllowsBanner()) {
        MainThread::Do([self = engine::Ref(this)] {
            if (self) self->ForceTurnOffBanner();
        });
    }
}

void BannerLayout::OnLateFrame() {
    const engine::RectBox* canvas = engine::RectBox::Need(Owner()).Parent();
    if (!canvas || !(firstOpenSonglist || GlobalService::IsNewUser())) return;
    if (std::exchange(prevCanvasH_, canvas->Height()) != prevCanvasH_) Refresh();
}

// ---------------------------------------------------------------- the location rule

void BannerLayout::RefreshBackfillBanner(std::string viewName) {
    if (!IsEnabled() || IsAt({Scenes::OnBoarding, Scenes::AB_Intro4})) return;
    if (IngamePopupSystem::Instance().IsShowing) return ForceTurnOffBanner();
    if (IsAt({Scenes::ResultUI})) isTileStart_ = false;
    if (!Allows("gameplayall") && isTileStart_) return ForceTurnOffBanner();
    ShowBackfill(false);
    Lower(0);
    if (shared->isResultOnlineControllerSyncOp3) viewName = kOnlineResult;

    const std::optional<std::string> location = LocationOf(viewName);
    if (!location) shared->isShowingBanner = false;
    else if (*location != "gameplay" || PlayAllowsBanner()) Open(*location);

    const bool isUnderRevive =
        ContinuePopUpAB_Apr1::Shared().isActivePopup && !(Play() && Play()->IsReviveTileShowing());
    if (!shared->isShowingBanner || isUnderRevive) ForceTurnOffBanner();
    MessageBus::Announce({MessageBusType::TopBannerStatus, shared->isShowingBanner});
}

std::optional<std::string> BannerLayout::LocationOf(const std::string& viewName) {
    using enum Scenes;
    if (IsAt({MergeSceneUI_1, MergeSceneUI_3}) && Allows("mainmenu")) return "mainmenu";
    if (IsAt({GamePlay}) && (Allows("gameplayall") || Allows("gameplaynotstart"))) return "gameplay";
    const bool isSubScene = !IsAt({MergeSceneUI_1, MergeSceneUI_3, RoomPlayer, GamePlay, GamePlayOnline, Lobby});
    if (Allows("subscreen") && (isSubScene || Contains(listSubScreen, viewName))) {
        if (viewName == kOnlineResult) {
            shared->isResultOnlineControllerSyncOp3 = true;
            MainThread::Do([self = engine::Ref(this)] {
                if (self) self->Refresh();
            });
        }
        return "subscreen";
    }
    return IsAt({Lobby, RoomPlayer}) ? std::optional<std::string>("lobby") : std::nullopt;
}

void BannerLayout::Open(const std::string& location) {
    const bool isNew = std::exchange(currentSceneShowBanner_, location) != location;
    if (isNew && rectTransformBackfillBanner && !rectTransformBackfillBanner->Owner().OwnActive()) {
        AnalyticsHelper::LogNormalAnalytic("backfill_banner_show", "", "");
    }
    AdsHelperV2::PlaceBanner(true);
    shared->isShowingBanner = true;  // before the show, whose event would find the area closed and hide the banner
    AdsHelperV2::ShowBanner(Owner().name, location, true);
    Refresh();
}

void BannerLayout::ForceTurnOffBanner() {
    ShowBackfill(false);
    Lower(0);
    shared->isShowingBanner = false;
    AdsHelperV2::PlaceBanner(false);
    if (bannerShowed_ && !BannerController::IsAsked()) AdsHelperV2::HideBanner(true);
}

// ---------------------------------------------------------------- the layout

void BannerLayout::Refresh() {
    if (!shared->isShowingBanner) return;
    if (!IsEnabled()) return ResetLayout();
    bannerSizeY = (BannerPixels() + bannerMargin) / engine::Canvas::PixelsOf(Owner());
    Lower(bannerSizeY);
    if (rectTransformBackfillBanner) rectTransformBackfillBanner->SetHeight(bannerSizeY);
    for (const auto& object : deactiveObjects) {
        if (object) object->SetActive(false);
    }
    MoveWorldObjects(ScreenDips() > 720 ? 2 : 1.5f);
    shared->OnRefreshUI();
    ShowBackfill(!bannerShowed_);
}

void BannerLayout::ResetLayout() {
    Lower(0);
    MoveWorldObjects(0);
}

void BannerLayout::ShowBackfill(bool on) const {
    if (rectTransformBackfillBanner) rectTransformBackfillBanner->Owner().SetActive(on);
}

void BannerLayout::Lower(float height) const {
    engine::RectBox& box = engine::RectBox::Need(Owner());
    box.SetOffsets(box.OffsetMin(), {box.OffsetMax().x, -height});
}

void BannerLayout::MoveWorldObjects(float up) const {
    for (std::size_t i = 0; i < worldObjects.size(); ++i) {
        if (worldObjects[i]) worldObjects[i]->SetLocalPosition(worldPositions_[i] + engine::Vec3(0, up, 0));
    }
}

}  // namespace game
