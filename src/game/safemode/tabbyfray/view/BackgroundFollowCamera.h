#pragma once
#include "engine/scene/Entity.h"

namespace game::tabbyfray {

// A backdrop that goes with the camera: all the way, or for the layers in front of the sky a part of it.
class BackgroundFollowCamera final : public engine::Component {
public:
    engine::Ref<engine::Entity> cameraTransform;  // the main one's, unless it is set
    float share = 1;
    float repeats = 0;  // units after which it looks the same again; 0 for a picture that ends
    bool onlySideways = false;
    DESCRIBED(BackgroundFollowCamera, cameraTransform, share, repeats, onlySideways)

private:
    void OnFirstFrame() override;
    void OnLateFrame() override;
    engine::Vec3 lastCameraPosition{0};
    float behind_ = 0;  // how far it was from the camera at the start
};

}  // namespace game::tabbyfray
