#pragma once
#include "engine/space/Collider.h"

namespace engine {

// A box whose shorter sides are half circles.
class CapsuleCollider : public Collider {
public:
    Vec2 Size() const { return size_; }
    void SetSize(Vec2 size) { Change(size_, size); }

protected:
    Outline Local() const override;
    DESCRIBED(CapsuleCollider, (Size, Sets(&CapsuleCollider::SetSize), "size"))

private:
    Vec2 size_{1, 2};
};

}  // namespace engine
