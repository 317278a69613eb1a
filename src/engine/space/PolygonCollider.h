#pragma once
#include "engine/space/Collider.h"

namespace engine {

// Any outline, dents included; the last point joins the first.
class PolygonCollider : public Collider {
public:
    const std::vector<Vec2>& Points() const { return points_; }
    void SetPoints(const std::vector<Vec2>& points) { Change(points_, points); }

protected:
    Outline Local() const override;
    DESCRIBED(PolygonCollider, (Points, Sets(&PolygonCollider::SetPoints), "points"))

private:
    std::vector<Vec2> points_;
};

}  // namespace engine
