#include "game/ads/progress/FSAdProgressionAdapter.h"

#include <fmt/format.h>

#include "engine/base/text/ParseNumber.h"
#include "engine/time/Clock.h"
#include "game/ads/AdHelper.h"
#include "game/ads/progress/FSProgressionPopup.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/app/GameConfigModel.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/logging/LogV2.h"
#include "game/kit/utilities/CoroutineHandler.h"
#include "game/player/GlobalService.h"
#include "game/player/inventory/Counter.h"
#include "game/ui/views/SV_Root.h"

namespace game {

FSAdProgressionAdapter::FSAdProgressionAdapter() {
    AdHelper::eventHook() += {this, &FSAdProgressionAdapter::OnAdEvent};
}

FSAdProgressionAdapter::~FSAdProgressionAdapter() { step_.End(); }

bool FSAdProgressionAdapter::CanShowAd() {
    ConfigManager& configs = ConfigManager::Instance();
    const int leastSeconds =
        engine::ParseNumber<int>(AbtestController::Instance().GetDataOptionAb("AB_NO_AD_SONG_START3")).value_or(0);
    const bool followsPlay =
        SceneManager::Instance().BeforeScene == Scenes::GamePlay || configs.GameConfigs().AlwayshowFullAds;
    if (!followsPlay || TheCounter().time_played < static_cast<float>(leastSeconds)) return false;
    if (configs.GameConfigsFrb().ad_song_fail.isFSAdType() && !GlobalService::Instance().isShowFSAdsEndGameMode())
        return false;
    return !AdHelper::IsBeginner();
}

void FSAdProgressionAdapter::ShowInterstitialAdWithReward(Action onAdComplete, Action onAdFailed) {
    step_.End();
    onComplete_ = std::move(onAdComplete);
    onFailed_ = std::move(onAdFailed);
    terminalDone_ = false;
    const bool declined = TheCounter().user_not_play_endless, show = CanShowAd() && !declined;
    LogV2::Log(fmt::format("[FSAdProgressionAdapter] user play endless: {} | can show ads {}", declined, show));
    LogV2::Log(fmt::format("[FSAdProgressionAdapter] not in tutorial, can show ads: {}", show));
    if (!show) return Finish(declined);  // players who declined another round have already seen this ad
    const engine::Started asking = CoroutineHandler::GetStaticCoroutineRunner().StartStep(ShowAd());
    if (!terminalDone_) step_ = asking;
}

// After an ad that was seen, its event has ended the flow. If none was due, nothing is earned.
engine::Routine FSAdProgressionAdapter::ShowAd() {
    co_await AdHelper::ShowFullAds({}, "result_normal");
    Finish(false);
}

void FSAdProgressionAdapter::OnAdEvent(const AdsEvent& event) {
    if (event.type == AdsEventType::INTER_LOAD_FAILED && !isAdOnScreen_) {
        if (const Action failed = std::exchange(onFailed_, nullptr)) failed();
        Finish(false);
    } else if (event.type == AdsEventType::INTER_OPEN) {
        isAdOnScreen_ = true;
    } else if (event.type == AdsEventType::INTER_CLOSE) {
        isAdOnScreen_ = false;
        OnInterAdClose();
    }
}

void FSAdProgressionAdapter::Finish(bool allowProgression) {
    if (std::exchange(terminalDone_, true)) return;
    step_.End();
    const SV_Root* views = SV_Root::Known();
    if (!allowProgression || !AdSongProgress::IsClaimable() || (views && views->IsBlockingPopup())) return Complete();
    FSProgressionPopup::OnClosed() += {this, &FSAdProgressionAdapter::Complete};
    step_ = CoroutineHandler::GetStaticCoroutineRunner().StartStep(GuardOpening());
    Reward();
}

void FSAdProgressionAdapter::Reward() {
    if (AdSongProgress::IsClaimable()) SV_Root::Instance().LoadPopup(PopupID::FSProgressionPopup, {}, true, 10);
}

engine::Routine FSAdProgressionAdapter::GuardOpening() {
    for (double waited = 0; waited < FS_PROGRESSION_OPEN_GRACE_SECONDS; waited += engine::TheClock().unscaledDelta) {
        if (FSProgressionPopup::IsCurrentlyShowing()) co_return;
        co_await engine::NextFrame();
    }
    Complete();
}

void FSAdProgressionAdapter::Complete() {
    FSProgressionPopup::OnClosed() -= {this, &FSAdProgressionAdapter::Complete};
    step_.End();
    onFailed_ = nullptr;
    if (const Action complete = std::exchange(onComplete_, nullptr)) complete();
}

}  // namespace game
