#pragma once
#include "engine/base/math/Math.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

// A cloud that crosses the screen again and again, each time in another shape.
class CloudsMove : public engine::Component {
public:
    float randomDelay = 2;
    float speed = 10;  // seconds of a crossing
    engine::Vec2 startPos{0}, endPos{0};
    engine::Ref<engine::Entity> tfMove;
    engine::Ref<engine::SpriteRenderer> rend;
    std::vector<engine::Ref<engine::Sprite>> clounds;

    void SetStartPos();  // where it stands now
    void SetEndPos();
    DESCRIBED(CloudsMove, randomDelay, speed, startPos, endPos, tfMove, rend, clounds, SetStartPos, SetEndPos)

private:
    void OnEnabled() override { Start(Move()); }
    void OnDisabled() override { crossing_.Kill(); }
    engine::Routine Move();
    engine::Tween crossing_;
};

}  // namespace game
