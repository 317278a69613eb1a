/*
 * Shows a weekly reward and pays it when the player collects or presses back. OnSet keeps the
 * amount in rubyReward_, and OnClickCollect takes it out again, which makes that field both the
 * amount due and the mark that it is still unpaid.
 */
#include "game/rewards/quests/WeeklyReward.h"

#include <fmt/format.h>

#include "engine/ui/Label.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/app/stack/SSController.h"
#include "game/player/PlayerDataService.h"
#include "game/player/log/LogActionService.h"
#include "game/result/ResultSceneController.h"
#include "game/rewards/items/GlobalItemRewardSongItem.h"

namespace game {

// Pays the diamonds of a weekly challenge, once for each opening.
class WeeklyReward : public SSController {
public:
    engine::Ref<engine::Entity> skilledSprite, beginnerSprite;
    engine::Ref<engine::Label> lblRubyReward;

    void OnSet(const engine::Any& data) override {
        // Without data the defaults hold: the beginner picture and 50 diamonds.
        const DataWeeklyReward reward = data.Or(DataWeeklyReward());
        skilledSprite->SetActive(reward.type == WeeklyRewardType::skilled);
        beginnerSprite->SetActive(reward.type == WeeklyRewardType::beginner);
        lblRubyReward->SetText(fmt::format("+{}", rubyReward_ = reward.rubyReward));
    }
    void OnKeyBack() override { OnClickCollect(); }
    void OnClickCollect() {
        // Sets the amount to 0 as it is read, so after a payment of 50 a second tap finds 0 and
        // just closes.
        if (const int diamonds = std::exchange(rubyReward_, 0)) {
            PlayerDataService::Instance().AddRuby(diamonds, false);
            LogActionService::Instance().logRubyReceive(diamonds, RubyReceiveType::From_Challenge);
            // Comes after the diamonds are added, so that the save includes them.
            PlayerDataService::Instance().ForceSave(true);
        }
        OnClose();
    }
    DESCRIBED(WeeklyReward, skilledSprite, beginnerSprite, lblRubyReward, OnClickCollect)

private:
    int rubyReward_ = 0;
};

}  // namespace game
