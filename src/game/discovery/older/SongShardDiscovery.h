#pragma once
#include "engine/scene/Entity.h"
#include "game/discovery/rows/DiscoveryRow.h"

namespace engine {
class Label;
class ProgressBar;
}  // namespace engine

namespace game {

// The row of the songs that music notes unlock, with the player's way to the next one.
class SongShardDiscovery : public FY_SongScrollView {
public:
    engine::Ref<engine::Entity> SongShardUI;
    engine::Ref<engine::ProgressBar> sldCurrentShard;
    engine::Ref<engine::Label> txtShardProgress;

    void Refresh() override;
    void OnClickInfo();
    DESCRIBED(SongShardDiscovery, SongShardUI, sldCurrentShard, txtShardProgress, OnClickInfo)
};

}  // namespace game
