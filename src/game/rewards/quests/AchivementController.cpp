#include "game/analytics/AnalyticsHelper.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/TimeManager.h"
#include "game/rewards/DailyQuestService.h"
#include "game/rewards/quests/AchivementItem.h"
#include "game/rewards/quests/DailyQuestActions.h"
#include "game/ui/popups/Dialog.h"
#include "game/ui/views/SV_Root.h"

namespace game {

// The popup with the day's quests.
class AchivementController : public Dialog {
public:
    engine::Ref<engine::Entity> questContent, itemPref;

    void OpenCalendar() {
        OnClose();
        SV_Root::Instance().LoadPopup(PopupID::DailyRewardPopUp);
    }
    DESCRIBED(AchivementController, questContent, itemPref, OpenCalendar)

private:
    void OnCreated() override {
        Dialog::OnCreated();
        TimeManager::Instance().OnNewDay += {*this, [this](engine::DateTime) {
                                                 if (Active()) HandleQuest();
                                             }};
    }
    void OnSet(const engine::Any&) override {
        HandleQuest();
        AnalyticsHelper::LogNormalAnalytic("dailyquest_popupshow", "", "");
    }
    void OnAfterShow() override {
        Dialog::OnAfterShow();
        messages_.Add(MessageBusType::OnClaimQuest, {*this, [this](const Message&) { HandleQuest(); }});
        Start(CheckHeadPhone({this, &AchivementController::HandleQuest}));
    }
    void OnAfterHide() override {
        messages_.Clear();
        AnalyticsHelper::LogNormalAnalytic("dailyquest_popupclose", "", "");
    }

    void HandleQuest() {
        const DailyQuestModel* day = DailyQuestService::Instance().GetDailyQuest();
        const std::vector<QuestElementModel> quests = day ? day->quest_data : std::vector<QuestElementModel>();
        if (quests.empty()) LogV2::Log("No data Quest. Check file QuestConfig again. PLZ");
        int index = 0;
        for (AchivementItem* row : FillWithCells<AchivementItem>(*questContent, *itemPref, quests.size())) {
            row->OnTrainingQuest = {this, &SVView::OnClose};
            row->ResetUI(quests[static_cast<std::size_t>(index)]);
            ++index;
        }
    }

    MessageSubscriptions messages_;
};

}  // namespace game
