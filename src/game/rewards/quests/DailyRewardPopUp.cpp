// The login calendar: a reward for each of 28 days.
#include <fmt/format.h>

#include "engine/ui/widgets/Button.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/ConfigManager.h"
#include "game/config/abtest/AbtestController.h"
#include "game/config/tables/RewardTables.h"
#include "game/player/PlayerDataService.h"
#include "game/rewards/quests/DailyRewardItemView2.h"
#include "game/ui/parts/TimeLeftLabel.h"
#include "game/ui/popups/Dialog.h"

namespace game {

// The calendar's popup. Its data is true when it opened by itself.
class DailyRewardPopUp : public Dialog {
public:
    engine::Ref<engine::Entity> tb2, dayTemplate;
    engine::Ref<engine::Button> btnClaim;
    engine::Ref<TimeLeftLabel> txtTime;  // until the next day's reward, in place of the button

    static bool DefaultInvisibleGameMode() {
        const int option = AbtestController::Instance().GetOptionAb("AB_INVISIBLE_GAME_MODE");
        return option != 2 && option != 4;
    }
    void OnSet(const engine::Any& given) override {
        isAuto_ = given.Or(false);
        InitUI();
        if (isAuto_ && std::exchange(loggedDay_, dayActiveReward_) != dayActiveReward_) LogShown();
    }
    void OnClaimDailyRewardItem() {
        if (isClosing || Claims().claimed) return;
        OnClose();
        PlayerDataService::Instance().UpdateDayClaimDailyReward(dayActiveReward_);
        PlayerDataService::Instance().ForceSave(true);
        AudioEffectManager::Instance().PlayRubyEffect();
    }
    void OnAfterHide() override {  // it does not come by itself again today
        if (isAuto_) PlayerDataService::Instance().GetPlayerData().ResetTimeDailyReward(engine::DateTime::Now().ticks);
    }
    void OnNextDay() { InitUI(); }
    DESCRIBED(DailyRewardPopUp, tb2, dayTemplate, btnClaim, txtTime, OnClaimDailyRewardItem, OnNextDay)

private:
    static DailyRewardNormalUserClaimed& Claims() { return PlayerDataService::Instance().GetUserDailyReward(); }

    // From the second round on, a song's day pays what the day before it does.
    static ConfigDailyReward::Records Calendar() {
        const auto& table = ConfigManager::Instance().config_daily_reward;
        const ConfigDailyReward::Records days = table ? table->GetTotalReward() : ConfigDailyReward::Records();
        for (std::size_t i = 1; Claims().loop && i < days.size(); ++i) {
            if (!days[i]->isSong()) continue;
            days[i]->coin = days[i - 1]->coin;
            days[i]->diamond = days[i - 1]->diamond;
            days[i]->song = days[i - 1]->song;
        }
        return days;
    }

    void InitUI() {
        PlayerDataService::Instance().ResetDailyRewardState();
        const bool isClaimed = Claims().claimed;
        const auto days = Calendar();
        dayActiveReward_ = Claims().currentClaimed + (isClaimed ? 0 : 1);
        if (dayActiveReward_ == 0) dayActiveReward_ = static_cast<int>(days.size());  // the next round begins tomorrow
        const auto cells = FillWithCells<DailyRewardItemView2>(*tb2, *dayTemplate, days.size());
        for (std::size_t i = 0; i < days.size(); ++i) cells[i]->RefreshView(*days[i], dayActiveReward_, isClaimed);
        btnClaim->Owner().SetActive(!isClaimed);
        txtTime->Owner().SetActive(isClaimed);
        const engine::DateTime next = engine::DateTime{Claims().timeOpen}.Date() + engine::TimeSpan::FromSeconds(86401);
        if (isClaimed) txtTime->Follow([next] { return next - engine::DateTime::Now(); });
    }

    void LogShown() const {
        const std::string ofDay = fmt::format("Dailyreward_show_d{}", dayActiveReward_);
        AnalyticsHelper::LogNormalAnalytic("Dailyreward_show", "day", std::to_string(dayActiveReward_));
        AnalyticsHelper::LogNormalAnalytic(ofDay, "", "");
        AnalyticsHelper::LogAFAnalyticDic(ofDay);
    }

    int dayActiveReward_ = 0, loggedDay_ = 0;
    bool isAuto_ = false;
};

}  // namespace game
