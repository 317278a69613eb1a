#pragma once
#include "engine/scene/Component.h"

namespace engine {

// Shows what lies below its object only where the object's own graphics are, or with `inverted` only where they are
// not. With `frame` the box itself cuts everything off: quicker, and enough for lists.
class Mask final : public Component {
public:
    bool frame = false;
    bool inverted = false;
    bool showsGraphic = true;  // or only its shape counts
    float leastAlpha = 0.01f;  // what is clearer than that is no part of the shape

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(Mask, frame, inverted, showsGraphic, leastAlpha)
};

}  // namespace engine
