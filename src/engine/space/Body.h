#pragma once
#include "engine/scene/Component.h"
#include "engine/space/Outline.h"

namespace engine {

// Makes its object fall, fly and come to rest on solid colliders. What meets them are the colliders of the object
// itself and the solid ones below it. It moves upright: nothing turns it.
class Body : public Component {
public:
    Vec2 velocity{0};
    float gravityScale = 1;  // 0: moves by its velocity alone
    float mass = 1;
    float bounce = 0;    // the part of its speed that it keeps when it hits something
    bool still = false;  // moved by code alone

    void Push(Vec2 impulse) { velocity += impulse / mass; }
    bool Rests() const { return rests_; }  // stands on something

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(Body, velocity, gravityScale, mass, bounce, still)

private:
    friend class Space;
    void Move();  // one fixed step
    void LeaveSolids();
    bool rests_ = false;
};

}  // namespace engine
