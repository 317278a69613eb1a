/*
 * A circular collider; setting its radius goes through Change, so the next read of its outline or
 * box places it afresh.
 */
#pragma once
#include "engine/space/Collider.h"

namespace engine {

class CircleCollider : public Collider {
public:
    float Radius() const { return radius_; }
    void SetRadius(float radius) { Change(radius_, radius); }

protected:
    Outline Local() const override;
    DESCRIBED(CircleCollider, (Radius, Sets(&CircleCollider::SetRadius), "radius"))

private:
    float radius_ = 0.5f;
};

}  // namespace engine
