#pragma once
#include "engine/scene/Component.h"

namespace game {

// Keeps the play field as wide as the screen, whatever the screen's shape.
class FieldCamera : public engine::Component {
public:
    static constexpr int kCreationOrder = -10;  // the field is measured by what it shows
    float width = 9.84f;                        // units
    float RestSize() const;                     // of the camera, while no effect zooms it
    DESCRIBED(FieldCamera, width)

private:
    void OnCreated() override;
    void Fit();
};

}  // namespace game
