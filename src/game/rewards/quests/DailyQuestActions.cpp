#include "game/rewards/quests/DailyQuestActions.h"

#include "engine/draw/Sprite.h"
#include "engine/scene/Assets.h"
#include "engine/scene/World.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioDeviceDetector.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/tables/RewardTables.h"
#include "game/home/bars/DiamondTopbar.h"
#include "game/kit/bus/MessageBus.h"
#include "game/player/PlayerDataService.h"
#include "game/player/log/LogActionService.h"
#include "game/rewards/DailyQuestService.h"
#include "game/ui/parts/FlyingRewards.h"

namespace game {
namespace {

constexpr int kMostFlying = 10;

}  // namespace

engine::Routine CheckHeadPhone(engine::Delegate<void()> reported) {
    while (!AudioDeviceDetector::IsHeadsetConnected()) co_await engine::Seconds(2);
    co_await engine::Seconds(0.5);
    DailyQuestService::Instance().ReportDailyQuest({{DAILYQUEST_PARAM::HEADPHONE, 1}}, true);
    reported();
}

void PayQuest(const ConfigDailyQuestItem& quest, engine::Entity& button) {
    DailyQuestService& quests = DailyQuestService::Instance();
    MessageBus::Announce({MessageBusType::OnClaimQuest, {}});  // also when the day is over: the list is renewed
    if (!quests.OnClaim(quest.id)) return;
    PlayerDataService& player = PlayerDataService::Instance();
    const int diamonds = quests.GetRubyReward(quest.id);
    player.AddRuby(diamonds, false);
    player.GetPlayerData().AddExpLevel(quests.GetExpReward(quest.id), false, false);
    player.ForceSave(true);
    AudioEffectManager::Instance().PlayRubyEffect();
    const auto* counter = engine::TheWorld().FindAny<DiamondTopbar>();
    FlyRewards({.sprite = engine::TheAssets().Load<engine::Sprite>("pictures/marks/gem"),
                .from = button,
                .to = counter ? counter->diamondAnm : nullptr,
                .count = std::min(diamonds, kMostFlying)});
    const auto& all = quests.GetDailyQuest()->quest_data;
    const auto place = std::ranges::find(all, quest.id, &QuestElementModel::id) - all.begin();
    AnalyticsHelper::LogNormalAnalytic("Quest_Claimed", "Quest_Claimed", std::to_string(place + 1));
    LogActionService::Instance().logRubyReceive(diamonds, RubyReceiveType::From_Quest);
    AnalyticsHelper::LogNormalAnalytic("dailyquest_claim", "quest_id", std::to_string(quest.id));
}

}  // namespace game
