#pragma once
#include "engine/scene/Entity.h"
#include "game/songlists/list/CellView.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

struct lblChartData;

// The row above the chart, with its date, or the one below it.
class ChartLabelRow : public ItemInSongList {
public:
    engine::Ref<engine::Entity> top, bottom;
    engine::Ref<engine::Label> lbltop;

    void SetUp(const lblChartData& data);
    DESCRIBED(ChartLabelRow, top, bottom, lbltop)
};

}  // namespace game
