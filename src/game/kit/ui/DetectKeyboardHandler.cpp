/*
 * Compares the keyboard's share of the screen height with the last one at each fixed step, and
 * slides the popup when it has changed. The resting height is read before the first move and held
 * until the popup is back. Disabling ends the movement and puts the popup back at once.
 */
#include "game/kit/ui/DetectKeyboardHandler.h"

#include "engine/base/math/Numbers.h"
#include "engine/host/Device.h"
#include "engine/motion/TweenValue.h"
#include "game/kit/logging/LogV2.h"

namespace game {

namespace {

float KeyboardHeightRatio() {
    const engine::Device& device = engine::TheDevice();
    return static_cast<float>(device.keyboardHeight) / static_cast<float>(device.height);
}

}  // namespace

void DetectKeyboardHandler::OnCreated() {
    if (!popupRectTransform) LogV2::LogError("Popup RectTransform is not assigned.");
}

void DetectKeyboardHandler::OnFixedStep() {
    if (!popupRectTransform || !popupRectTransform->Parent()) return;
    const float ratio = KeyboardHeightRatio();
    if (engine::NearlyEqual(ratio, lastRatio_)) return;
    lastRatio_ = ratio;
    // Read only while none is held. A keyboard that grows, or reopens while the popup is still
    // sinking, would otherwise make a raised position the resting one.
    if (!restY_) restY_ = popupRectTransform->Owner().LocalPosition().y;
    MoveTo(ratio > 0 ? CalculateTargetPositionY(ratio) : *restY_);
    if (ratio <= 0) moving_.OnComplete([this] { restY_.reset(); });
}

void DetectKeyboardHandler::MoveTo(float localY) {
    moving_.Kill();
    moving_ = engine::MoveLocalYTo(popupRectTransform->Owner(), localY, moveDuration).SetEase(engine::Ease::OutQuad);
}

float DetectKeyboardHandler::CalculateTargetPositionY(float keyboardHeightRatio) const {
    const engine::Rect parent = popupRectTransform->Parent()->Area(), popup = popupRectTransform->Area();
    // Subtracting popup.y places the popup's lower edge, not its origin. With a parent from -500
    // and 1000 high, a ratio of 0.3, a margin of 20 and popup.y at -100 the result is -80, which
    // puts the edge at -180.
    return parent.y + keyboardHeightRatio * parent.height + marginAboveKeyboard - popup.y;
}

void DetectKeyboardHandler::OnDisabled() {
    moving_.Kill();
    // A keyboard that is still open then counts as a change after the next enabling.
    lastRatio_ = 0;
    if (!restY_ || !popupRectTransform) return;
    engine::Entity& popup = popupRectTransform->Owner();
    popup.SetLocalPosition({popup.LocalPosition().x, *std::exchange(restY_, {}), popup.LocalPosition().z});
}

}  // namespace game
