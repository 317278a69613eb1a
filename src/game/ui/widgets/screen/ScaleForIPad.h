#pragma once

namespace game {

// Scales objects by the class of the device.
class ScaleForIPad : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> listScaleObjects;
    DESCRIBED(ScaleForIPad, listScaleObjects)

private:
    void OnEnabled() override;
};

}  // namespace game
