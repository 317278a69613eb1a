#pragma once
#include "engine/scene/Component.h"

namespace game {

class LightPlayer;
struct OnTileHit_PointerDownArgs;

// The perfect line answers each hit with light, in the lane where it was struck.
class LineLights : public engine::Component {
public:
    std::vector<engine::Ref<LightPlayer>> lanes;
    DESCRIBED(LineLights, lanes)

private:
    void OnEnabled() override;
    void OnDisabled() override;
    void OnHit(const OnTileHit_PointerDownArgs& hit);
};

}  // namespace game
