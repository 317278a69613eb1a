/*
 * Collects base cameras per scene and writes the enabled overlay cameras into each one's stack.
 * Scene events change the base lists, and overlay components add or remove themselves as they are
 * enabled and disabled. Both paths end in RebuildCameraStack, which refills a stack from scratch.
 */
#include "game/effects/camera/CameraStack.h"

#include "engine/draw/Camera.h"
#include "engine/draw/material/Material.h"
#include "engine/scene/World.h"
#include "engine/ui/Image.h"

namespace game {

URPCameraStackController::URPCameraStackController() {
    Listen(engine::TheScenes().loaded, {this, &URPCameraStackController::OnSceneLoaded});
    Listen(engine::TheScenes().unloaded, {this, &URPCameraStackController::OnSceneUnloaded});
}

// The destructor calls this too, so the flag turns a second call into a no-op.
void URPCameraStackController::Dispose() {
    if (std::exchange(isDisposed_, true)) return;
    _sceneCameraBases.clear();
    _overlayCameras.clear();
    StopListening();
}

// FindAll searches the whole world, so an overlay has to carry its flag by now or it would be
// listed as a base.
void URPCameraStackController::OnSceneLoaded(engine::Scene& scene, engine::SceneMode) {
    for (engine::Camera* camera : engine::TheWorld().FindAll<engine::Camera>()) {
        if (!camera->overlay) _sceneCameraBases[scene.name].push_back(camera);
    }
    RebuildCameraStack(scene.name);
}

// Its list may name cameras of scenes that stay: those get their overlays back at once.
void URPCameraStackController::OnSceneUnloaded(const std::string& scene) {
    _sceneCameraBases.erase(scene);
    RebuildAllStacks();
}

void URPCameraStackController::RebuildCameraStack(const std::string& scene) {
    const auto bases = _sceneCameraBases.find(scene);
    if (bases == _sceneCameraBases.end()) return;
    // Dead references go first, because the sort below reads a priority through each one.
    std::erase_if(_overlayCameras, [](const auto& overlay) { return !overlay; });
    // Stable, so equal priorities keep the order they were added in: 5, 0, 5 becomes 0, first 5,
    // second 5.
    std::ranges::stable_sort(_overlayCameras, {}, [](const auto& overlay) { return overlay->Priority(); });
    for (const auto& base : bases->second) {
        if (!base) continue;
        base->stack.clear();
        for (const auto& overlay : _overlayCameras) {
            if (overlay->Camera()) base->stack.push_back(overlay->Camera());
        }
    }
}

void URPCameraStackController::RebuildAllStacks() {
    for (const auto& [scene, bases] : _sceneCameraBases) RebuildCameraStack(scene);
}

// A second add is ignored; otherwise the camera would stand twice in every stack.
void URPCameraStackController::AddOverlayCamera(URPCameraOverlay& overlay) {
    if (std::find(_overlayCameras.begin(), _overlayCameras.end(), &overlay) != _overlayCameras.end()) return;
    _overlayCameras.push_back(overlay);
    RebuildAllStacks();
}

void URPCameraStackController::RemoveOverlayCamera(URPCameraOverlay& overlay) {
    if (std::erase(_overlayCameras, &overlay) != 0) RebuildAllStacks();
}

void URPCameraOverlay::OnCreated() {
    _camera = Owner().Get<engine::Camera>();
    if (_camera) _camera->overlay = true;
}

void URPCameraOverlay::OnEnabled() {
    if (_controller) _controller->AddOverlayCamera(*this);
}

void URPCameraOverlay::OnDisabled() {
    if (_controller) _controller->RemoveOverlayCamera(*this);
}

void URPCameraInstaller::Install(ContainerBuilder& builder) {
    builder.Register<URPCameraStackController>(Lifetime::Singleton);
    ScriptableObjectInstaller::Install(builder);
}

// Writes the size once, so a later resize needs another call. Without an image or material it does
// nothing.
void BlurBackgroundAspectSync::SyncSize() {
    auto* image = Owner().Get<engine::Image>();
    if (!image || !image->material) return;
    image->OwnMaterial().Set("_RectSize", engine::Vec4(image->Box().Size(), 0, 0));
}

}  // namespace game
