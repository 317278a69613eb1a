#pragma once
#include "engine/scene/Component.h"

namespace game::tabbyfray {

// Fits the camera to the screen: whatever its shape, it sees the same length of the street, with the ground equally far
// above its lower edge.
class StreetView final : public engine::Component {
public:
    float width = 39, ground = 4.5f;
    DESCRIBED(StreetView, width, ground)

private:
    void OnCreated() override { OnFrame(); }
    void OnFrame() override;
};

}  // namespace game::tabbyfray
