#pragma once
// Boxes that were tapped in the older play scene fly to their place.
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Animator;
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class BoxAnimation : public engine::Component {
public:
    engine::Vec3 place{0};  // where it flies
    float size = 1;         // that it has there
    float seconds = 1;
    bool canPlay = true;  // it is not under way

    void PlayAnm();  // from where it is
    void EndAnim();
    DESCRIBED(BoxAnimation, place, size, seconds, canPlay, PlayAnm)

private:
    engine::Routine Fly();
    engine::Started flying_;
};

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
