/*
 * Turns each block collision into a new combo count and a text over its lane. The count is updated
 * before the text is chosen, so the first hit on blue already shows X1.
 */
#include "game/safemode/quillarc/feedback/ComboManager.h"

#include "game/safemode/quillarc/events/EventManager.h"
#include "game/safemode/quillarc/feedback/CameraShake.h"
#include "game/safemode/quillarc/feedback/TextFly.h"
#include "game/safemode/quillarc/play/GameController.h"
#include "game/safemode/quillarc/play/PlayPool.h"

namespace game::quillarc {

void ComboManager::OnEnabled() { Listen(EventManager::SubscribeBlockOnCollision({this, &ComboManager::HandleCombo})); }

void ComboManager::UpdateCombo(const CollisionEvent& collisionEvent) {
    // Any block type but blue ends the row.
    countCombo = collisionEvent.typeBlock == TypeBlock::Blue ? countCombo + 1 : 0;
}

void ComboManager::HandleCombo(const CollisionEvent& collisionEvent) {
    constexpr float kAbove = 1, kInLane = 0.7f, kHalfText = 0.6f;
    UpdateCombo(collisionEvent);
    const float edge = GameController::ScreenSize().x / 2;
    // The cap keeps the text on the screen at the right. With a screen 6 wide and lanes of 1.5,
    // lane 3 gives 3.7 * 1.5 - 3 = 2.55, which is cut to 3 - 0.6 = 2.4.
    const float x = std::min((static_cast<float>(collisionEvent.lane) + kInLane) * GameController::LaneWidth() - edge,
                             edge - kHalfText);
    TextFly* text = Spawn(countCombo > 0 ? _perfect : _miss, {x, GameController::POS_SPAWN_TAP_Y + kAbove, 0});
    // The combo stands even when no text could be had.
    if (!text) return;
    if (countCombo > 0) text->SetText("X" + std::to_string(countCombo));
    text->ShowEffect();
}

void ComboManager::HandleCameraShake() const {
    if (CameraShake* shake = CameraShake::Instance(); shake && countCombo > 0) shake->Shake(0.07f, 0.04f);
}

}  // namespace game::quillarc
