#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Animator;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class BoxAnimation;

// Shows the boxes that are tapped in the older play scene, and how they fly to their place.
class EventBoxInGameController : public engine::Component {
public:
    std::vector<engine::Ref<BoxAnimation>> listAnm;  // several may be under way
    engine::Ref<engine::Animator> showBoxCollected;
    engine::Ref<engine::SpriteRenderer> text;
    std::vector<engine::Ref<engine::Sprite>> sps;  // by the number of boxes

    void PlayAnimation(engine::Vec3 startPos) const;
    DESCRIBED(EventBoxInGameController, listAnm, showBoxCollected, text, sps)
};

}  // namespace game
