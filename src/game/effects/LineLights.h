#pragma once
#include "engine/scene/Component.h"

namespace game {

class GamePlayCore;
class LightPlayer;
class TileBase;
struct OnTileHit_PointerDownArgs;

// The perfect line answers each hit with light, in the lane where it was struck.
class LineLights : public engine::Component {
public:
    std::vector<engine::Ref<LightPlayer>> lanes;
    engine::Ref<LightPlayer> stripEnd;  // where a tile that was followed from lane to lane is done
    DESCRIBED(LineLights, lanes, stripEnd)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnHit(const OnTileHit_PointerDownArgs& hit);
    void OnCompleted(TileBase& tile);
    engine::Ref<GamePlayCore> core_;
};

}  // namespace game
