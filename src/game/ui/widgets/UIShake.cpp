/*
 * Records how each box rests, then runs a routine that displaces the boxes every frame by noise of
 * falling strength. StartShake ends a running shake before it takes the targets, so a shake begun
 * during another still records the true rest and not a displaced pose. The end of the routine and
 * disabling both go through StopShake, which puts the boxes back.
 */
#include "game/ui/widgets/UIShake.h"

#include "engine/base/math/Noise.h"
#include "engine/ui/RectBox.h"

namespace game {

void UIShake::Shake(float duration, float posAmount, float rotAmount, float zoomAmt, float frequency, float damping) {
    shakeDuration = duration;
    positionAmount = posAmount;
    rotationAmount = rotAmount;
    scaleAmount = zoomAmt;
    shakeFrequency = frequency;
    dampingSpeed = damping;
    StartShake();
}

void UIShake::StartShake() {
    StopShake();
    TakeTargets();
    if (rests_.empty()) engine::LogWarning("No valid RectTransforms to shake. Aborting shake.");
    else if (Active()) shake_ = Start(Run());
}

void UIShake::StopShake() {
    shake_.End();
    // Strength 0 makes each swing 0, so the boxes get exactly their recorded poses. It has to come
    // before the records are cleared.
    Displace(0);
    rests_.clear();
}

void UIShake::TakeTargets() {
    const auto take = [this](engine::RectBox& box) {
        rests_.push_back({box, box.AnchoredPosition(), box.Owner().LocalAngles(), box.Owner().LocalScale()});
    };
    if (shakeAllChildren) {
        for (const engine::Entity* child : Owner().Children()) {
            if (engine::RectBox* box = engine::RectBox::Of(*child)) take(*box);
        }
    } else {
        for (const engine::Ref<engine::RectBox>& box : targetRectTransforms) {
            if (box) take(*box);
            else
                engine::LogWarning(
                    "One of the target RectTransforms in the list is null. Please check your assignments.");
        }
    }
    if (rests_.empty()) {
        engine::LogWarning(
            "No RectTransforms found or assigned to shake. Please check 'Shake All Children' or assign targets.");
    }
}

void UIShake::Displace(float strength) const {
    // Noise of 0.5 gives no swing, 0 and 1 give the full one to either side.
    const auto swing = [strength](float a, float b) { return strength * (2 * engine::Noise(a, b) - 1); };
    for (const auto& [box, position, angles, scale] : rests_) {
        if (!box) continue;
        // The slot moves each box 0.1 further along the noise, so that siblings don't shake in
        // step.
        const float k =
            static_cast<float>(engine::TheClock().time) * shakeFrequency + static_cast<float>(box->Slot()) * 0.1f;
        // Counted from the recorded pose, not the present one, so displacements don't add up over
        // the frames.
        box->SetAnchoredPosition(position + positionAmount * engine::Vec2(swing(k, 0), swing(0, k)));
        box->Owner().SetLocalAngles(angles + engine::Vec3(0, 0, rotationAmount * swing(k, k)));
        box->Owner().SetLocalScale(scale * (1 + scaleAmount * swing(k, k)));
    }
}

engine::Routine UIShake::Run() {
    for (float elapsed = 0; elapsed < shakeDuration;) {
        elapsed += engine::TheClock().delta;
        // With a duration of 0.5 and a damping of 2, the strength is 0.5 after 0.125 seconds and 0
        // from 0.25 on. A duration of 0 never gets to this division.
        Displace(std::clamp(1 - elapsed / shakeDuration * dampingSpeed, 0.0f, 1.0f));
        co_await engine::NextFrame();
    }
    StopShake();
}

}  // namespace game
