/*
 * Puts the popups that may come up on the home screen into its queues, each as a coroutine wrapped
 * in a TaskUIProgress with a number and a name. The coroutines defined here answer true whether or
 * not they had something to show. Some wait for their popup to end, while the owed chest only
 * fires a signal and moves on. The daily quests are set up before the steps are added, and the two
 * offer services are started after them.
 */
#include "game/rewards/StartRewards.h"

#include "engine/files/Preferences.h"
#include "game/kit/composition/GameService.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/PlayerDataService.h"
#include "game/player/inventory/Counter.h"
#include "game/prompts/RequireUpdatePopup.h"
#include "game/result/AfterPlay.h"
#include "game/rewards/DailyQuestService.h"
#include "game/rewards/items/GlobalItemRewardSignals.h"
#include "game/rewards/offers/AppShortcutsReturnService.h"
#include "game/rewards/offers/GiveAwayRewardsService.h"
#include "game/rewards/offers/VIPAlbumPromotePopup.h"
#include "game/rewards/quests/BoxCollectController.h"
#include "game/rewards/queues/UIProgressManager.h"
#include "game/rewards/shop/UseCurrencyWithConfig.h"
#include "game/rewards/songs/SongRewardManager.h"

namespace game {
namespace {

engine::Task<bool> OfferCalendar() {
    // Both conditions are checked when the step runs, not when it is added, so a calendar that is
    // not due just lets the step end.
    if (!UseCurrencyWithConfig::IsRemoveCurrency() && PlayerDataService::Instance().CanShowDailyRewardNormalPopUp())
        co_await ShowPopupAndWait(PopupID::DailyRewardPopUp, true);
    co_return true;
}

// Opens a chest that was reached, but not opened before the game ended or the song was left.
engine::Task<bool> OpenOwedChest() {
    std::vector<GlobalItemRewardPopupData> songs;
    for (const SongPtr& song : SongRewardManager::OpenOwedChest("home"))
        songs.push_back(GlobalItemRewardPopupData::OfSong(song->id));
    auto* signals = FindGameService<SignalBus>();
    // Without songs no signal is fired, so no empty popup is asked for. The list is moved into the
    // signal, and the step does not wait for the popup.
    if (!songs.empty() && signals) signals->Fire(GlobalItemRewardShowManyItemSignal{std::move(songs)});
    co_return true;
}

// Those of a song that was left, or whose result was cut off.
engine::Task<bool> OpenGiftBoxes() {
    const int boxes = engine::ThePreferences().Int(kUnopenedBoxes);
    if (boxes < 1 || IsResultOnHome()) co_return true;  // the result's card comes after them
    // The counter is set before the popup opens, so that the count is in place by then: with 3
    // stored boxes bonusTileHit becomes 3.
    TheCounter().bonusTileHit = boxes;
    co_await ShowPopupAndWait(PopupID::BoxEventCollecting);
    co_return true;
}

engine::Task<bool> PromoteAlbum() {
    QueueAlbumPromotion();
    co_return true;
}

}  // namespace

void StartRewards() {
    DailyQuestService::Instance().Init();

    RuntimeData& queues = RuntimeData::Instance();
    // One step object is shared by both queues, so opening the home screen and returning to it run
    // the same check.
    const auto calendar = std::make_shared<TaskUIProgress>(500, "DailyRewardCalendar", &OfferCalendar);
    queues.OpenHomeScreenProgress.AddUIProgress(calendar);
    queues.HomeFocusFromBackgroundProgress.AddUIProgress(calendar);
    queues.OpenHomeScreenProgress.AddUIProgress(std::make_shared<TaskUIProgress>(600, "OwedChest", &OpenOwedChest));
    queues.OpenHomeScreenProgress.AddUIProgress(std::make_shared<TaskUIProgress>(650, "GiftBoxes", &OpenGiftBoxes));
    queues.OpenHomeScreenProgress.AddUIProgress(std::make_shared<TaskUIProgress>(
        0, "RequireUpdate", [] { return RequireUpdatePopupHandler::Instance().AskIfDue(); }));
    queues.OpenHomeScreenProgress.AddUIProgress(std::make_shared<TaskUIProgress>(2000, "PromoteAlbum", &PromoteAlbum));
    GiveAwayRewardsService::Instance().Initialize();
    AppShortcutsReturnService::Instance().Initialize();
}

}  // namespace game
