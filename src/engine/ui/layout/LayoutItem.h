#pragma once
#include "engine/base/math/Math.h"
#include "engine/ui/layout/Layouts.h"

namespace engine {

// Says what layouts should make of its box, before whatever else is on it does. Below 0: does not say.
//
//     "LayoutItem": { "preferred": [300, -1], "share": [1, 0] }
class LayoutItem final : public Component, public ILayoutSize {
public:
    bool ignored = false;  // layouts pass it over
    Vec2 least{-1}, preferred{-1};
    Vec2 share{-1};  // of the room that is left over
    int rank = 1;

    LayoutWish Wish(int axis) const override { return {least[axis], preferred[axis], share[axis]}; }
    int Rank() const override { return rank; }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(LayoutItem, ignored, least, preferred, share, rank)
};

}  // namespace engine
