#pragma once
#include "engine/scene/Entity.h"
#include "game/discovery/rows/BaseSearchScrollviewData.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// The songs of the day, with the time that is left.
class FY_SOTDScrollView : public BaseSearchScrollviewData<ConfigSongDataItem> {
public:
    engine::Ref<engine::Label> _sotdTimer;
    engine::Ref<engine::Entity> _clockIconTrans;
    DESCRIBED(FY_SOTDScrollView, _sotdTimer, _clockIconTrans)

private:
    void OnEnabled() override { vibrateClockTime_ = 0; }
    void OnFrame() override;
    engine::ListCell* OnGetItemByIndex(engine::VirtualList& list, int index) override;  // as wide as the row
    float vibrateClockTime_ = 0;
};

}  // namespace game
