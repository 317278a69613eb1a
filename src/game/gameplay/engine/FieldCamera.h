#pragma once
#include "engine/scene/Component.h"

namespace game {

// Keeps the play field as wide as the screen. A tablet's screen would then be too low to play on: there the field stays
// as high as on a 9:16 phone, and more is seen beside it.
class FieldCamera : public engine::Component {
public:
    static constexpr int kCreationOrder = -10;        // the field is measured by what it shows
    static constexpr float kWidestField = 9.0f / 16;  // of its height
    float width = 9.84f;                              // units
    float RestSize() const;                           // of the camera, while no effect zooms it
    DESCRIBED(FieldCamera, width)

private:
    void OnCreated() override;
    void Fit();
};

}  // namespace game
