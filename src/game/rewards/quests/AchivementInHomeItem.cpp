#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "game/app/SceneManager.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/notices/NotificationsManager.h"
#include "game/player/TimeManager.h"
#include "game/rewards/DailyQuestService.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/rewards/quests/DailyQuestActions.h"
#include "game/rewards/quests/QuestFace.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {

using enum DailyQuestStatus;

// The home screen's cell: it shows the current daily quest and opens the list. A finished one stays, lit, until it is
// claimed here or there. When all are claimed, the cell leads to the calendar until its gift of the day is collected:
// there is no other way to it then.
class AchivementInHomeItem : public engine::Component {
public:
    QuestFace face;
    engine::Ref<VisualState> state;  // running, finished, gift
    engine::Ref<engine::Entity> claim;

    void ShowPopUpQuest() { SceneManager::OpenPopup(isForGift_ ? Scenes::DailyRewardPopUp : Scenes::DailyAchivement); }
    void Claim() {
        if (finished_) PayQuest(*finished_, *claim);
    }
    DESCRIBED(AchivementInHomeItem, face, state, claim, ShowPopUpQuest, Claim)

private:
    void OnCreated() override {
        LocalizationData::OnLocalize() += {this, &AchivementInHomeItem::ResetQuest};
        messages_.Add(MessageBusType::OnClaimQuest, {*this, [this](const Message&) { ResetQuest(); }});
        TimeManager::Instance().OnNewDay += {*this, [this](engine::DateTime) { ResetQuest(); }};
        const auto onNotice = [this](NotificationType type, int) {
            if (type == NotificationType::G2_dailyReward) ResetQuest();
        };
        NotificationsManager::Instance().NotifiChange += {*this, onNotice};
    }
    void OnEnabled() override {
        ResetQuest();
        const QuestElementModel* quest = DailyQuestService::Instance().GetCurrentQuest();
        if (quest && quest->Config() && engine::ToUpper(quest->Config()->paramEffect) == "HEADPHONE") {
            Start(CheckHeadPhone({this, &AchivementInHomeItem::ResetQuest}));
        }
    }

    void ResetQuest() {
        const QuestElementModel* quest = DailyQuestService::Instance().GetCurrentQuest();
        if (!quest) return LogV2::LogWarning("QuestElementModel in HomeScreen is null. Check code or config file. PLZ");
        const DailyQuestModel& day = *DailyQuestService::Instance().GetDailyQuest();
        const auto finished = std::ranges::find(day.quest_data, Finished, &QuestElementModel::status);
        finished_ = finished != day.quest_data.end() ? finished->Config() : nullptr;
        isForGift_ = day.IsClaimedAllQuest() && NotificationsManager::IsDailyRewardOpen();
        face.Show(finished_ ? *finished : *quest);
        if (isForGift_) {
            face.title->SetText(LocalizationData::Get("calendar.title"));
            face.emblem->SetState("CALENDAR");
        }
        state->SetState(std::string(isForGift_ ? "gift" : finished_ ? "finished" : "running"));
        Owner().SetActive(isForGift_ || !day.IsClaimedAllQuest());  // until tomorrow
    }

    std::shared_ptr<ConfigDailyQuestItem> finished_;
    bool isForGift_ = false;
    MessageSubscriptions messages_;
};

}  // namespace game
