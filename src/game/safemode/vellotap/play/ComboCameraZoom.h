#pragma once
#include "engine/draw/CameraRig.h"

namespace game::vellotap {

// Draws the camera nearer for a moment, in honour of a combo.
class ComboCameraZoom final : public engine::Component {
public:
    engine::Ref<engine::CameraRig> virtualCamera;
    float defaultOrthographicSize = 5.4f;
    void ZoomComboEffect();
    DESCRIBED(ComboCameraZoom, virtualCamera, defaultOrthographicSize, ZoomComboEffect)

private:
    void OnCreated() override;
};

}  // namespace game::vellotap
