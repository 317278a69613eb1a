#include "game/rewards/quests/DailyRewardItemView2.h"

#include <fmt/format.h>

#include "engine/ui/Label.h"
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
    txtQuantity->SetText(fmt::format("×{}", model.song + model.coin + model.diamond));
}

}  // namespace game
