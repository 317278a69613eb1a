/*
 * A box-shaped collider; setting its size goes through Change, so the next read places the outline
 * afresh.
 */
#pragma once
#include "engine/space/Collider.h"

namespace engine {

class BoxCollider : public Collider {
public:
    Vec2 Size() const { return size_; }
    void SetSize(Vec2 size) { Change(size_, size); }

protected:
    Outline Local() const override;
    DESCRIBED(BoxCollider, (Size, Sets(&BoxCollider::SetSize), "size"))

private:
    Vec2 size_{1};
};

}  // namespace engine
