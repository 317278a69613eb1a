/*
 * Remembers how each camera clears, then turns that off so that scenes laid over one another stay
 * visible. Without a scene stack the cameras are left alone.
 */
#include "game/app/stack/SSRoot.h"

#include "engine/draw/Camera.h"
#include "game/app/stack/SSApplication.h"
#include "game/app/stack/SSSceneManager.h"

namespace game {

void SSRoot::OnCreated() {
    if (!SSSceneManager::Instance()) return;
    for (const engine::Ref<engine::Camera>& camera : m_Cameras) {
        if (!camera) continue;
        AllCameraClearFlags[camera] = camera->clear;
        camera->clear = engine::CameraClear::Nothing;
    }
}

void SSRoot::Report() { SSApplication::OnLoaded(Owner()); }

}  // namespace game
