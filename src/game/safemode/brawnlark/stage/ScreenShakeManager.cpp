/*
 * Shakes the camera around its local origin, harder or longer depending on how a move was judged.
 * OnNoteHit sets a strength and a time, and OnFrame lets the shake fade as that time runs out, on
 * top of the constant globalShakeAmount.
 */
#include "game/safemode/brawnlark/stage/ScreenShakeManager.h"

#include "engine/base/math/Random.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"
#include "game/safemode/brawnlark/play/EMoveCompletionType.h"

namespace game::brawnlark {

void ScreenShakeManager::OnEnabled() {
    Listen(safemode::SafeModeEventManager::Subscribe(safemode::SafeModeEventID::OnNoteHit,
                                                     {this, &ScreenShakeManager::OnNoteHit}));
}
void ScreenShakeManager::OnFirstFrame() {
    if (!shakedCamera) shakedCamera = engine::Camera::Main();
}

void ScreenShakeManager::OnNoteHit(const safemode::EventData& data) {
    const auto* completion = safemode::Payload<EMoveCompletionType>(data);
    if (!completion) return;
    switch (*completion) {
        case EMoveCompletionType::Early:
        case EMoveCompletionType::Late: return SetTempShake(0.3f, 0.2f);
        // The shake starts at about value times time: 0.16 here, 0.06 for early or late, 0.25 for
        // wrong.
        case EMoveCompletionType::Perfect: return SetTempShake(0.8f, 0.2f);
        case EMoveCompletionType::Wrong: return SetTempShake(0.5f, 0.5f);
        default: return;
    }
}
void ScreenShakeManager::SetTempShake(float value, float time) {
    // A new answer replaces the shake that is still running; they do not add up.
    tempShakeAmount = value;
    tempShakeTimer = time;
}

void ScreenShakeManager::OnFrame() {
    if (!shakedCamera) return;
    tempShakeTimer = std::max(0.0f, tempShakeTimer - engine::TheClock().delta);
    const float amount = globalShakeAmount + tempShakeTimer * tempShakeAmount;
    engine::Entity& camera = shakedCamera->Owner();
    // Overwrites x and y each frame, so any other offset of the camera belongs on a parent. Only z
    // is kept.
    camera.SetLocalPosition({amount * engine::TheRandom().Float(-1, 1), amount * engine::TheRandom().Float(-1, 1),
                             camera.LocalPosition().z});
}

}  // namespace game::brawnlark
