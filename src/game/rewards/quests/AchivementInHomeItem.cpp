#include "engine/base/text/Text.h"
#include "game/app/SceneManager.h"
#include "game/config/tables/RewardTables.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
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

    void ShowPopUpQuest() { SceneManager::OpenPopup(Scenes::DailyAchivement); }
    void Claim() {
        if (finished_) PayQuest(*finished_);
    }
    DESCRIBED(AchivementInHomeItem, face, state, ShowPopUpQuest, Claim)

private:
    void OnCreated() override {
        LocalizationData::OnLocalize() += {this, &AchivementInHomeItem::ResetQuest};
        messages_.Add(MessageBusType::OnClaimQuest, {*this, [this](const Message&) { ResetQuest(); }});
        TimeManager::Instance().OnNewDay += {*this, [this](engine::DateTime) { ResetQuest(); }};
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
        state->SetState(std::string(finished_ ? "finished" : "running"));
        Owner().SetActive(!DailyQuestService::Instance().GetDailyQuest()->IsClaimedAllQuest());  // until tomorrow
    }

    std::shared_ptr<ConfigDailyQuestItem> finished_;
    MessageSubscriptions messages_;
};

}  // namespace game
