#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

// A song's place in the chart, and how that has changed.
class ItemChartControll : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> lStatus;  // new, up, down, unchanged
    engine::Ref<engine::Image> imgRank;
    std::vector<engine::Ref<engine::Sprite>> listImgRank;  // the last one stands for all further ranks
    engine::Ref<engine::Label> lblRank;

    void SetData(const ChartDataParseItem& data);
    DESCRIBED(ItemChartControll, lStatus, imgRank, listImgRank, lblRank)
};

using ItemChartControllUGUI = ItemChartControll;

}  // namespace game
