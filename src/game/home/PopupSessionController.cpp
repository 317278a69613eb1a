#include "game/home/PopupSessionController.h"

#include "engine/base/text/ParseNumber.h"
#include "engine/files/Preferences.h"
#include "engine/host/Device.h"
#include "engine/time/UntilSteady.h"
#include "game/ads/TypeReward.h"
#include "game/app/SceneManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/kit/KeptDate.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/utilities/TimeHelper.h"
#include "game/liveops/events/QuietScreen.h"
#include "game/liveops/popups/IngamePopupSystem.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/result/ResultNews.h"
#include "game/rewards/queues/UIProgressManager.h"
#include "game/rewards/shop/UseCurrencyWithConfig.h"
#include "game/ui/views/SV_Root.h"

namespace game {

namespace {

// Home's queue is about to bring something.
bool IsQueueRunning() { return RuntimeData::Instance().OpenHomeScreenProgress.IsProgressing(); }

void NoteGiftTime() {
    engine::ThePreferences().SetText(PopupSessionController::SPECIAL_GIFT,
                                     std::to_string(engine::DateTime::Now().ticks));
    engine::ThePreferences().SetInt(PopupSessionController::SPECIAL_GIFT_START, 1);
    engine::ThePreferences().Save();
}

// Also true for a game that stays open for days: the check is due again each day.
bool IsGiftCheckedToday() {
    static const engine::PerRun<engine::DateTime> day;
    const engine::DateTime today = engine::DateTime::Now().Date();
    bool& isChecked = SceneManager::Instance().checkedShowGift;
    if (std::exchange(*day, today) != today) isChecked = false;
    return std::exchange(isChecked, true);
}

// The gift asks for a video. When none came, the gift of the day is still to be had.
void KeepGift(const Message& failure) {
    if (failure.data.Or(TypeReward::Ruby) != TypeReward::SpecialGiftRuby) return;
    engine::ThePreferences().SetInt(PopupSessionController::SPECIAL_GIFT_START, 0);
    engine::ThePreferences().Save();
    SceneManager::Instance().checkedShowGift = false;
}

}  // namespace

void PopupSessionController::OnEnabled() {
    for (const auto failure : {MessageBusType::ShowRewardFail, MessageBusType::ShowRewardTimeOut})
        Listen(failure, &KeepGift);
    ContinueProgressScene();
}

bool& PopupSessionController::firstOpenSongList() {
    static engine::PerRun<bool> opened;
    return *opened;
}

bool PopupSessionController::HasInternet() { return engine::TheDevice().network != engine::Network::None; }

void PopupSessionController::ContinueProgressScene() {
    if (!std::exchange(hasStarted_, true)) Start(CheckAndShowPopupWithFlow());
}

engine::Routine PopupSessionController::CheckAndShowPopupWithFlow() {
    if (PlayerDataService& player = PlayerDataService::Instance(); player.forceTutorial) {
        player.SetTutorialState(false);
        SV_Root::Instance().LoadScreen(PopupID::UserProfilerPopup, true);
        MessageBus::Announce({MessageBusType::ForceBGFromTut, {}});
        co_return;
    }
    co_await engine::NextFrame();
    CheckShowRatePopup(SceneManager::Instance().BeforeScene);
    co_await engine::Seconds(1);
    firstOpenSongList() = true;
    co_await ResultNews::UntilTold();
    co_await engine::UntilSteady(0.5, [] { return QuietScreen::IsSongList() && !IsQueueRunning(); });
    if (!IngamePopupSystem::Instance().HasShownThisSession) IngamePopupSystem::Instance().Show();
    co_await ShowWaitingPopups();
}

// These popups come after all that the song itself has earned. There are pauses between those, so home must be quiet
// for a while.
engine::Routine PopupSessionController::ShowWaitingPopups() {
    constexpr float kQuiet = 2;  // seconds
    do {
        co_await engine::UntilSteady(kQuiet, [] { return QuietScreen::IsHome() && !IsQueueRunning(); });
        CheckSpecialGift();
    } while (SceneManager::ShowPopUpWithFlow());
}

void PopupSessionController::CheckShowRatePopup(Scenes beforeScene) {
    if (beforeScene != Scenes::ResultUI) return;
    engine::Preferences& preferences = engine::ThePreferences();
    const std::string rating = preferences.Text("rating");
    const bool isLater = rating == "LATER";
    if (!isLater && !rating.empty()) return;
    if (isLater && !preferences.Bool("showedTooltip")) {
        preferences.SetBool("showedTooltip", true);
        MessageBus::Announce({MessageBusType::ShowToolTip, {}});
    }
    const int due = isLater ? preferences.Int("NUMSONGSLATER", 2)
                            : ConfigManager::Instance().GameConfigsFrb().rating_pop_up.first_show;
    if (GlobalService::CountSongStart() >= due) SV_Root::Instance().LoadPopup(PopupID::RateMessagePopup);
}

void PopupSessionController::CheckSpecialGift() {
    if (UseCurrencyWithConfig::IsRemoveCurrency()) return;  // it is diamonds
    if (SceneManager::Instance().BeforeScene != Scenes::ResultUI || IsGiftCheckedToday()) return;
    engine::Preferences& preferences = engine::ThePreferences();
    const int stage = preferences.Int(SPECIAL_GIFT_START, -1);
    const std::string lastGift = preferences.Text(SPECIAL_GIFT);
    if (auto ticks = engine::ParseNumber<std::int64_t>(lastGift);
        ticks && MendPastDate(*ticks, engine::DateTime::Now())) {
        preferences.SetText(SPECIAL_GIFT, std::to_string(*ticks));  // to the tick: it is known again by that
        return preferences.Save();
    }
    if (stage == -1) {
        preferences.SetInt(SPECIAL_GIFT_START, 0);
        preferences.Save();
    } else if (stage == 1 && lastGift.empty()) {
        NoteGiftTime();
    } else if (stage == 0 || (stage == 1 && TimeHelper::GetDifferenceDayBetweenTimestampsWithNow(lastGift) >= 1)) {
        popupShowed = true;
        SceneManager::RegisterPopupFlowShow(Scenes::GiftPopUp, StackPopUpShowFlow::SpecialGift, {}, &NoteGiftTime);
    }
}

}  // namespace game
