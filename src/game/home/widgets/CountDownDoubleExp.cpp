#include "game/home/widgets/CountDownDoubleExp.h"

#include "engine/base/text/Format.h"
#include "engine/files/Preferences.h"
#include "engine/ui/Label.h"
#include "game/config/ConfigManager.h"
#include "game/config/app/GameConst.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/player/GlobalService.h"

namespace game {

void CountDownDoubleExp::OnEnabled() {
    messages_.Add(MessageBusType::LogedIntoServer,
                  {*this, [this](const Message&) {
                       if (engine::ThePreferences().Text(GameConst::CACHE_DOUBLE_EXP_MAR1).empty())
                           Owner().SetActive(false);
                   }});
}

void CountDownDoubleExp::ShowFirstReward(std::int64_t dateCache) {
    Begin(false, engine::DateTime{dateCache} +
                     engine::TimeSpan::FromHours(ConfigManager::Instance().GameConfigsFrb().timeForDoubleEXPMar1));
}

void CountDownDoubleExp::ShowDaily(std::int64_t dateCache) {
    Begin(true, engine::DateTime{dateCache} +
                    engine::TimeSpan::FromMinutes(ConfigManager::Instance().GameConfigsFrb().DailyAdOfferReward.at(2)));
}

void CountDownDoubleExp::Begin(bool daily, engine::DateTime end) {
    isDaily = daily;
    end_ = end;
    totalSeconds = GetCountdownType().TotalSeconds();
    Owner().SetActive(true);
    EndRoutines();
    Start(CountDown());
}

engine::TimeSpan CountDownDoubleExp::GetCountdownType() const {
    return end_ - (isDaily ? engine::DateTime::Now() : GlobalService::Instance().GetCurrentUTCTime());
}

engine::Routine CountDownDoubleExp::CountDown() {
    while (totalSeconds > 0) {
        co_await engine::Seconds(1);
        --totalSeconds;
        ShowUI();
    }
    if (isDaily) lbCountDown->text = "00:00:00";
    else Owner().SetActive(false);
}

void CountDownDoubleExp::ShowUI() const {
    if (totalSeconds <= 0) Owner().SetActive(false);
    const engine::TimeSpan time = GetCountdownType();
    lbCountDown->text = engine::Format("{0}:{1}:{2:00}", time.Hours(), time.Minutes(), time.Seconds());
}

}  // namespace game
