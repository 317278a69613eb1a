#include "game/ads/banners/BannerController.h"

#include "engine/draw/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectBox.h"
#include "game/ads/AdsHelperV2.h"
#include "game/ads/banners/BannerCover.h"
#include "game/ads/banners/BannerLayout.h"
#include "game/ads/mediation/AdManager.h"
#include "game/ads/mediation/AdsV2.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/utilities/DeviceUtils.h"
#include "game/ui/parts/SafeAreaBox.h"

namespace game {
namespace {

constexpr std::array kPopupMessages{MessageBusType::OnPopupOpen, MessageBusType::OnPopupClose};

engine::PerRun<int> showBannerCount;

float PixelsToRaise() {
    if (const float known = AdManager::Instance().AdProvider().GetBannerHeight(); known > 0) return known;
    return std::max(DeviceUtils::IsAndroidTablet() ? 90.0f : 0.0f, engine::TheScreen().dpi / 160 * 50);
}

}  // namespace

bool BannerController::IsAsked() { return *showBannerCount > 0; }

bool BannerController::IsPlacementEnabled() const {
    const auto& banner = Singleton::FeatureConfig().Banner;
    return banner.IsEnabled() && banner.Config().IsPlacementEnabled(placement);
}

// A popup makes room also for a banner that the screen below it has asked for.
bool BannerController::MakesRoom() const { return placement == BannerConfig::Placement::Popup || IsPlacementEnabled(); }

void BannerController::OnEnabled() {
    if (!MakesRoom()) return;
    Listen(AdsV2::eventHook(), {this, &BannerController::HandleEvent});
    if (placement != BannerConfig::Placement::Popup) {
        debounce_ = Start(Debounce(true));  // a screen that begins hides the banner of the one before it
        return;
    }
    for (const auto type : kPopupMessages) Listen(type, {this, &BannerController::OnPopupMessage});
}

// Takes its request back even if the feature has been switched off since.
void BannerController::OnDisabled() {
    HideBanner();
    StopListening();
}

void BannerController::OnPopupMessage(const Message& message) {
    debounce_.End();
    debounce_ = Start(Debounce(message.messageType == MessageBusType::OnPopupOpen));
}

engine::Routine BannerController::Debounce(bool shows) {
    co_await engine::Seconds(debounceTime);
    shows ? ShowBanner() : HideBanner();
}

void BannerController::ShowBanner() {
    if (!IsPlacementEnabled() || std::exchange(hasAsked_, true)) return;
    ++*showBannerCount;
    if (!BannerCover::IsUp()) AdsHelperV2::ShowBanner(Owner().name, engine::KeyToText(placement), true);
    if (refreshLayoutImmediately || AdsV2::Api().isShowingBanner()) RefreshLayout();
}

void BannerController::HideBanner() {
    if (std::exchange(hasAsked_, false) && --*showBannerCount == 0 && !BannerLayout::IsOpen())
        AdsHelperV2::HideBanner(true);
    const AdsV2* core = AdsV2::GetInstance(false);
    if (!Active() || !MakesRoom() || !core || !core->isShowingBanner()) ResetLayout();
}

void BannerController::HandleEvent(const AdsEvent& event) {
    if (event.type == AdsEventType::BANNERADS_SHOW || event.type == AdsEventType::BANNERADS_READY) {
        MakesRoom() ? RefreshLayout() : HideBanner();
    } else if (event.type == AdsEventType::BANNERADS_HIDE && !(hasAsked_ && refreshLayoutImmediately)) {
        ResetLayout();
    }
}

void BannerController::RefreshLayout() { Raise(PixelsToRaise() / engine::Canvas::PixelsOf(Owner()) + bannerMargin); }

void BannerController::ResetLayout() { Raise(0); }

void BannerController::Raise(float height) const {
    for (engine::RectBox* box : {engine::RectBox::Of(Owner()), contentRectTransform.Get()}) {
        if (!box) continue;
        if (auto* safe = box->Owner().Get<SafeAreaBox>()) safe->raised = height;
        else box->SetOffsets({box->OffsetMin().x, height}, box->OffsetMax());
    }
}

}  // namespace game
