#include "game/rewards/quests/DailyQuestActions.h"

#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/base/text/ParseNumber.h"
#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/SceneManager.h"
#include "game/audio/AudioDeviceDetector.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/PlayerDataService.h"
#include "game/player/log/LogActionService.h"
#include "game/rewards/DailyQuestService.h"
#include "game/rewards/RewardSongs.h"
#include "game/rewards/items/GlobalItemRewardSimpleItem.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/rewards/shop/OpenShopData.h"
#include "game/songlists/SongVideoUnlock.h"
#include "game/songs/SongTitle.h"
#include "game/songs/play/StartPlay.h"
#include "game/songs/unlock/SongUtilities.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/popups/Dialog.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SV_Root.h"

namespace game {

engine::Routine CheckHeadPhone(engine::Delegate<void()> reported) {
    while (!AudioDeviceDetector::IsHeadsetConnected()) co_await engine::Seconds(2);
    co_await engine::Seconds(0.5);
    DailyQuestService::Instance().ReportDailyQuest({{DAILYQUEST_PARAM::HEADPHONE, 1}}, true);
    reported();
}

void PayQuest(const ConfigDailyQuestItem& quest) {
    DailyQuestService& quests = DailyQuestService::Instance();
    MessageBus::Announce({MessageBusType::OnClaimQuest, {}});  // also when the day is over: the list is renewed
    if (!quests.OnClaim(quest.id)) return;
    PlayerDataService& player = PlayerDataService::Instance();
    const int diamonds = quests.GetRubyReward(quest.id);
    player.AddRuby(diamonds, false);
    player.GetPlayerData().AddExpLevel(quests.GetExpReward(quest.id), false, false);
    player.ForceSave(true);
    AudioEffectManager::Instance().PlayRubyEffect();
    const auto& all = quests.GetDailyQuest()->quest_data;
    const auto place = std::ranges::find(all, quest.id, &QuestElementModel::id) - all.begin();
    AnalyticsHelper::LogNormalAnalytic("Quest_Claimed", "Quest_Claimed", std::to_string(place + 1));
    LogActionService::Instance().logRubyReceive(diamonds, RubyReceiveType::From_Quest);
    AnalyticsHelper::LogNormalAnalytic("dailyquest_claim", "quest_id", std::to_string(quest.id));
}

}  // namespace game
