#include "game/rewards/quests/DailyRewardItemView2.h"

#include <fmt/format.h>

#include "engine/ui/Label.h"
#include "game/config/ConfigManager.h"
#include "game/config/remote/GameConfigFirebase.h"
#include "game/config/tables/RewardTables.h"
#include "game/ui/LocalizationData.h"
#include "game/ui/states/VisualState.h"

namespace game {

void DailyRewardItemView2::RefreshView(const ConfigDailyRewardModel& model, int activeDay, bool isActiveClaimed) const {
    const bool isPast = model.day < activeDay, isToday = model.day == activeDay;
    const char* ahead = !model.isHighLight() ? "nextday_normal" : model.isSong() ? "nextday_song" : "nextday_diamond";
    const char* item = model.isSong() ? "song" : model.isDiamond() ? "diamond" : model.isCoin() ? "coin" : "coin_big";
    bgState->SetState(isPast ? "claimed" : isToday ? "today" : ahead);
    itemStates->SetState(isPast || isToday || model.isHighLight() ? item : "gift");
    status->SetState(isPast || (isToday && isActiveClaimed) ? "done" : isToday ? "today" : "normal");
    txtDay->SetText(isToday ? LocalizationData::Get("calendar.today")
                            : LocalizationData::Fill("737", {{"{0}", model.day}}, "Day {0}"));
    const int named = model.song + model.coin + model.diamond;
    const int coins = ConfigManager::Instance().GameConfigsFrb().coinRewardWhenOffContinueItemInDailyBonus;
    txtQuantity->SetText(fmt::format("×{}", model.continue_item > 0 && named == 0 ? coins : named));
}

}  // namespace game
