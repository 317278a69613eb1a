#include "game/discovery/rows/FY_SOTDScrollView.h"

#include "engine/base/DateTime.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "game/player/GlobalService.h"
#include "game/player/TimeManager.h"

namespace game {

using namespace engine;

ListCell* FY_SOTDScrollView::OnGetItemByIndex(VirtualList& list, int index) {
    ListCell* card = BaseSearchScrollviewData::OnGetItemByIndex(list, index);
    if (card) {
        const float room = RectBox::Need(list.Owner()).Width();
        RectBox::Need(card->Owner()).SetWidth(room - list.padding.x - list.padding.z);
    }
    return card;
}

void FY_SOTDScrollView::OnFrame() {
    constexpr float VIBRATE_CLOCK_SPEED = 20, VIBRATE_CLOCK_FACTOR = 5;
    if (_sotdTimer) {
        const TimeSpan left = GlobalService::Instance().endOfSOTD() - TimeManager::Instance().GameTime();
        _sotdTimer->text = left.ticks > 0 ? left.ToText(R"(hh\:mm\:ss)") : (-left).ToText("ss");
    }
    if (!_clockIconTrans) return;
    _clockIconTrans->SetLocalAngles({0, 0, std::sin(vibrateClockTime_) * VIBRATE_CLOCK_FACTOR});
    vibrateClockTime_ += TheClock().delta * VIBRATE_CLOCK_SPEED;
}

}  // namespace game
