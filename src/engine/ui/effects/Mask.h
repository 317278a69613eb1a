#pragma once
#include "engine/draw/material/ShaderValues.h"
#include "engine/scene/Component.h"

namespace engine {

class Graphic;
class Material;

// Shows what lies below its object only where the object's own graphics are, or with `inverted` only where they are
// not. With `frame` the box itself cuts everything off: quicker, and enough for lists.
class Mask final : public Component {
public:
    bool frame = false;
    Vec4 fades{0};  // of a frame: how far inside its left, top, right and bottom edge all is seen in full
    bool inverted = false;
    bool soft =
        false;  // the more clear its graphic, the more clear what is below. Own materials there stay as they are
    bool showsGraphic = true;  // or only its shape counts
    float leastAlpha = 0.5f;   // what is clearer than that is no part of the shape

    // What a soft one paints with.
    const Material& GetMaterial(const Graphic& shape) const;
    const ShaderValues& Values() const { return values_; }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(Mask, frame, fades, inverted, soft, showsGraphic, leastAlpha)

private:
    mutable ShaderValues values_;
};

}  // namespace engine
