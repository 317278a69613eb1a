#include "engine/base/text/Text.h"
#include "engine/ui/Label.h"
#include "game/app/SceneManager.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/liveops/notices/NotificationsManager.h"
#include "game/player/PlayerDataService.h"
#include "game/player/TimeManager.h"
#include "game/rewards/DailyQuestService.h"
#include "game/rewards/items/GlobalItemRewardSimpleItem.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"
#include "game/rewards/quests/DailyQuestActions.h"
#include "game/rewards/quests/QuestFace.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {

using enum DailyQuestStatus;

// The home screen's cell: it shows the current daily quest and opens the list. A finished one stays, lit, until it is
// claimed here or there.
class AchivementInHomeItem : public engine::Component {
public:
    QuestFace face;
    engine::Ref<VisualState> state;  // running, finished

    void ShowPopUpQuest() {
        if (isForGift_) SceneManager::OpenPopup(Scenes::DailyRewardPopUp);
        else SceneManager::OpenPopup(Scenes::DailyAchivement);
    }
    void Claim() {
        if (finished_) PayQuest(*finished_);
    }
    DESCRIBED(AchivementInHomeItem, face, state, ShowPopUpQuest, Claim)

private:
    void OnCreated() override {
        LocalizationData::OnLocalize() += {this, &AchivementInHomeItem::ResetQuest};
        messages_.Add(MessageBusType::OnClaimQuest, {*this, [this](const Message&) { ResetQuest(); }});
        TimeManager::Instance().OnNewDay += {*this, [this](engine::DateTime) { ResetQuest(); }};
        NotificationsManager::Instance().NotifiChange += {*this, [this](NotificationType type, int) {
                                                              if (type == NotificationType::G2_dailyReward) ResetQuest();
                                                          }};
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
        const auto& quests = DailyQuestService::Instance().GetDailyQuest()->quest_data;
        const auto finished = std::ranges::find(quests, Finished, &QuestElementModel::status);
        finished_ = finished != quests.end() ? finished->Config() : nullptr;
        face.Show(finished_ ? *finished : *quest);
        const bool isOver = DailyQuestService::Instance().GetDailyQuest()->IsClaimedAllQuest();
        PlayerDataService::Instance().ResetDailyRewardState();
        isForGift_ = isOver && !PlayerDataService::Instance().GetUserDailyReward().claimed;
        if (isForGift_) face.title->SetText(LocalizationData::Get("calendar.title"));
        state->SetState(std::string(isForGift_ ? "gift" : finished_ ? "finished" : "running"));
        Owner().SetActive(isForGift_ || !isOver);  // until tomorrow
    }

    std::shared_ptr<ConfigDailyQuestItem> finished_;
    bool isForGift_ = false;
    MessageSubscriptions messages_;
};

}  // namespace game
