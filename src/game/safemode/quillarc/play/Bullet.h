#pragma once
#include "engine/scene/Component.h"

namespace engine {
class BoxCollider;
}

namespace game::quillarc {

class Block;

// A bullet on its way up. It checks the whole way of each frame, so that a long frame never takes it through the wall.
class Bullet final : public engine::Component {
public:
    engine::Ref<engine::BoxCollider> area;
    bool isCollision = false;  // has hit something
    int damage = 1;            // hits that it counts for

    void Fly(float toY, float seconds);
    void Hide();
    DESCRIBED(Bullet, area)

private:
    void OnFrame() override;
    Block* Meets(float fromY, float toY) const;
    float _fromY = 0, _toY = 0, _seconds = 0, _time = 0;
};

}  // namespace game::quillarc
