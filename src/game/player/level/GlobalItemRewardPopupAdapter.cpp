#include "game/player/level/GlobalItemRewardPopupAdapter.h"

#include "engine/base/text/ParseNumber.h"
#include "game/kit/container/Container.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/level/LevelTutorialSystem.h"
#include "game/player/level/RewardItems.h"
#include "game/rewards/items/GlobalItemRewardSignals.h"
#include "game/tutorial/steps/TutorialStep.h"
#include "game/ui/LocalizationData.h"

namespace game {
namespace {

constexpr auto kTutorial = LevelJourneyTutorialType::JourneyRewardReceiveOnboard;

// A song reward that found no song to give has nothing to show.
std::vector<GlobalItemRewardPopupData> ConvertToGlobalItemRewardPopupData(const RewardItemList& items) {
    std::vector<GlobalItemRewardPopupData> rows;
    for (const auto& [item, data] : GroupStackableItem(items)) {
        if (item->Type() == LevelRewardType::Coin) {
            rows.emplace_back(GlobalItemRewardPopupType::SimpleItem, LocalizationData::Get("item.Coin"), "",
                              item->GetItemIconData().ItemIcon, data.Amount, -1);
        } else if (const auto songId = engine::ParseNumber<int>(data.RewardItemId)) {
            rows.push_back(GlobalItemRewardPopupData::OfSong(*songId));
        }
    }
    return rows;
}

}  // namespace

void GlobalItemRewardPopupAdapter::ShowRewardPopup(const RewardItemList& items) {
    const GlobalItemRewardShowManyItemSignal rewards{ConvertToGlobalItemRewardPopupData(items)};
    if (rewards.ItemDataList.empty()) return;
    const auto* tutorials = resolver_.TryResolve<ILevelTutorialSystem>();
    if (tutorials && tutorials->CanPlayTutorial(kTutorial)) ShowWithTutorial(rewards, life_.Token());
    else signalBus_.Fire(rewards);
}

engine::Task<> GlobalItemRewardPopupAdapter::ShowWithTutorial(GlobalItemRewardShowManyItemSignal rewards,
                                                              engine::CancelToken) {
    constexpr double kSettle = 0.2;  // seconds
    EventSystemController::Instance().AddEventSystemLocker(*this);
    const engine::Task<> shown = signalBus_.FireAsync(std::move(rewards));
    co_await engine::Until([&] { return shown.Done(); });  // however it ends, the lock must go
    const auto* tour = resolver_.TryResolve<TutorialConfiguration>(kTutorial);
    const TutorialStepConfig step =
        tour && !tour->StepConfigs.empty() ? tour->StepConfigs.front() : TutorialStepConfig();
    const auto showInfo = [this] { signalBus_.Fire(ShowJourneyInfoPanelSignal()); };
    signalBus_.Fire(GlobalItemRewardTutorialSignal{
        {.TutorialStepConfig = step, .AnalyticsParams = {{"button", "claim"}}, .OnInteract = {*this, showInfo}}});
    co_await engine::Seconds(kSettle);
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
    resolver_.Resolve<ILevelTutorialSystem>().CheckAndPlayTutorial(kTutorial, false);
}

}  // namespace game
