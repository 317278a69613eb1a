#pragma once
#include "engine/scene/Scenes.h"
#include "game/kit/container/Injected.h"
#include "game/kit/scopes/Installer.h"
#include "game/kit/signals/Listening.h"

namespace engine {
class Camera;
}  // namespace engine

namespace game {

class URPCameraOverlay;

// Keeps the stack of every base camera equal to the enabled overlay cameras, lowest priority first. Scenes are loaded
// side by side, so the overlays of one have to be drawn over the cameras of another. Unused in the game.
class URPCameraStackController : Listening {
public:
    URPCameraStackController();
    ~URPCameraStackController() { Dispose(); }

    void AddOverlayCamera(URPCameraOverlay& overlay);
    void RemoveOverlayCamera(URPCameraOverlay& overlay);
    void RebuildCameraStack(const std::string& scene);
    void RebuildAllStacks();
    void Dispose();

private:
    void OnSceneLoaded(engine::Scene& scene, engine::SceneMode);
    void OnSceneUnloaded(const std::string& scene);

    std::map<std::string, std::vector<engine::Ref<engine::Camera>>> _sceneCameraBases;
    std::vector<engine::Ref<URPCameraOverlay>> _overlayCameras;
    bool isDisposed_ = false;
};

// Makes the camera beside it an overlay of all base cameras for as long as it is enabled. Unused in the game.
class URPCameraOverlay : public engine::Component, public Injected<URPCameraOverlay> {
public:
    int _priority = 0;  // lower draws first

    void Construct(URPCameraStackController* controller) { _controller = controller; }
    engine::Camera* Camera() const { return _camera.Get(); }
    int Priority() const { return _priority; }
    DESCRIBED(URPCameraOverlay, _priority)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    engine::Ref<engine::Camera> _camera;
    URPCameraStackController* _controller = nullptr;
};

// Marks a base camera in data. Unused in the game.
class CameraBase : public engine::Component {
public:
    DESCRIBED(CameraBase)
};

// Gives a scope its camera stack controller. Unused in the game.
class URPCameraInstaller : public ScriptableObjectInstaller {
public:
    void Install(ContainerBuilder& builder) override;
    DESCRIBED(URPCameraInstaller)
};

// Tells the blur material of the image beside it how large the image is, so that the blur keeps its proportions.
class BlurBackgroundAspectSync : public engine::Component {
public:
    void SyncSize();
    DESCRIBED(BlurBackgroundAspectSync, SyncSize)
};

}  // namespace game
