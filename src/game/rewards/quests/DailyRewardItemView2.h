#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

class VisualState;
struct ConfigDailyRewardModel;

// One day of the calendar.
class DailyRewardItemView2 : public engine::Component {
public:
    engine::Ref<VisualState> bgState;     // claimed, today, nextday_song, nextday_diamond, nextday_normal
    engine::Ref<VisualState> itemStates;  // gift, song, diamond, coin, coin_big
    engine::Ref<VisualState> status;      // done, today, normal
    engine::Ref<engine::Label> txtDay, txtQuantity;

    void RefreshView(const ConfigDailyRewardModel& model, int activeDay, bool isActiveClaimed) const;
    DESCRIBED(DailyRewardItemView2, bgState, itemStates, status, txtDay, txtQuantity)
};

}  // namespace game
