#include "game/safemode/vellotap/touch/TouchManager.h"

#include "engine/input/Input.h"
#include "game/safemode/vellotap/start/SceneLoader.h"

namespace game::vellotap {

void TouchManager::OnFrame() {
    const auto& touches = engine::TheInput().Touches();
    if (touches.empty() || touches.front().phase != engine::TouchPhase::Began) return;
    if (!SceneLoader::IsOpen(SafeModeSceneName::SafeMode_Vellotap_Gameplay)) return;
    fxTouch->Stop();
    fxTouch->Owner().SetPosition(canvas->ToWorld(touches.front().position));
    fxTouch->Restart();
}

}  // namespace game::vellotap
