#pragma once
#include "game/songlists/list/CellView.h"

namespace engine {
class Label;
}

namespace game {

struct lblChartData : BaseCellData {
    bool top = true;  // or the foot
};

// The head of the chart of most played songs, which says when it was last updated, or its foot.
class lblChartUGUI : public ItemInSongList {
public:
    engine::Ref<engine::Entity> top, bottom;
    engine::Ref<engine::Label> lbltop;

    void Refresh() override { SetUp(*DataAs<lblChartData>()); }
    void SetUp(const lblChartData& data) const;
    DESCRIBED(lblChartUGUI, top, bottom, lbltop)
};

}  // namespace game
