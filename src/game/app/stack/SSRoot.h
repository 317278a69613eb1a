#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Camera;
enum class CameraClear : std::uint8_t;
}  // namespace engine

namespace game {

// Marks the root object of every scene that the scene stack opens. The object is called like the scene.
class SSRoot : public engine::Component {
public:
    std::vector<engine::Ref<engine::Camera>> m_Cameras;
    // How they began their picture before the scene stack laid one over the other.
    std::map<engine::Ref<engine::Camera>, engine::CameraClear> AllCameraClearFlags;
    virtual void Report();  // called when the whole scene has come to life
    DESCRIBED(SSRoot, m_Cameras)

protected:
    void OnCreated() override;
};

}  // namespace game
