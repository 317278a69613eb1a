#include "game/safemode/vellotap/touch/TouchManager.h"

#include "engine/input/Input.h"
#include "game/safemode/vellotap/start/SceneLoader.h"

namespace game::vellotap {

void TouchManager::OnFrame() {
    const auto& touches = engine::TheInput().Touches();
    const auto touch = std::ranges::find(touches, engine::TouchPhase::Began, &engine::Touch::phase);
    if (touch == touches.end()) return;
    if (!SceneLoader::IsOpen(SafeModeSceneName::SafeMode_Vellotap_Gameplay)) return;
    fxTouch->Stop();
    fxTouch->Owner().SetPosition(canvas->ToWorld(touch->position));
    fxTouch->Restart();
}

}  // namespace game::vellotap
