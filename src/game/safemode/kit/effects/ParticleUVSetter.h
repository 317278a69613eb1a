#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class Material;
class Particles;
}  // namespace engine

namespace game::safemode {

// Gives each living particle another cell of an atlas in every frame, as data for its material.
class ParticleUVSetter final : public engine::Component {
public:
    engine::Ref<engine::Material> targetMaterial;
    std::vector<engine::Ref<engine::Particles>> targetSystems;  // the particles whose material reads the cells
    std::vector<engine::Vec4> uvInfos{                          // x, y, width and height of each cell
                                      {0, 0.9346f, 0.0654f, 0.0654f},      {0.0654f, 0.4961f, 0.25f, 0.2549f},
                                      {0.3154f, 0.4961f, 0.124f, 0.124f},  {0.4443f, 0.4971f, 0.0625f, 0.0625f},
                                      {0.5645f, 0.4863f, 0.1377f, 0.249f}, {0.0078f, 0.7588f, 0.2412f, 0.2412f},
                                      {0.3145f, 0.7461f, 0.127f, 0.127f}};
    DESCRIBED(ParticleUVSetter, targetMaterial, uvInfos)

private:
    void OnFirstFrame() override;
    void OnLateFrame() override;
};

}  // namespace game::safemode
