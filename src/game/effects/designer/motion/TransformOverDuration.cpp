/*
 * Drives an object's scale and its targets' colors along curves, either as a single pulse or as a
 * pattern of beats. PulseFromTo sets a pulse, which goes before the pattern in OnFrame and
 * disables the component at its end. The other start methods run the pattern, whose slots of equal
 * length begin a beat or leave a rest. Both ways read the curves through At, relative to the scale
 * taken at creation.
 */
#include "game/effects/designer/motion/TransformOverDuration.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/motion/TweenValue.h"
#include "engine/time/Clock.h"
#include "game/effects/Showing.h"

namespace game {

void TransformOverDuration::OnCreated() {
    // Must come before the loop, which dereferences the colors unchecked and stores them in the
    // order of this list.
    colorApplyTo = WithColor(colorApplyTo);
    for (const auto& target : colorApplyTo) originalColors_.push_back(*ColorOf(target));
    baseScale_ = Owner().LocalScale();
    IsPulsing = IsPulsing && StartOnAwake;
}

void TransformOverDuration::PulseFromTo(float startPoint, float endPoint, float duration, bool isPausingAfterEnd) {
    // A new pulse replaces a running one and takes the scale of this moment as the one to return
    // to.
    oneShot_ = OneShot{Clamp01(startPoint), Clamp01(endPoint), duration, isPausingAfterEnd, Owner().LocalScale()};
    SetEnabled(true);
}

void TransformOverDuration::StartPulsingWithSpeed(float speed) {
    StartPulsingWithSpeedAndScaleAmplifier(speed, EffectChance().Float(sizeAmplifierMin, sizeAmplifierMax));
}

void TransformOverDuration::StartPulsingWithSpeedAndScaleAmplifier(float speed, float amplifier) {
    speed_ = speed;
    amplifier_ = amplifier;
    // The pattern restarts, but a beat still under way goes on until it ends or the next one takes
    // over.
    slot_ = 0;
    slotTimer_ = 0;
    IsPulsing = true;
    SetEnabled(true);
}

void TransformOverDuration::StopPulsing() {
    IsPulsing = false;
    oneShot_.reset();
    beat_.reset();
    Owner().SetLocalScale(baseScale_);
    RestoreColors();
}

void TransformOverDuration::RestoreColors() const {
    for (std::size_t i = 0; i < std::min(originalColors_.size(), colorApplyTo.size()); ++i) {
        if (engine::Color* color = ColorOf(colorApplyTo[i])) *color = originalColors_[i];
    }
}

void TransformOverDuration::OnFrame() {
    if (oneShot_) AdvanceOneShot(engine::TheClock().delta);
    else if (IsPulsing) AdvancePattern(engine::TheClock().delta);
}

TransformOverDuration::State TransformOverDuration::At(float time, float amplifier) const {
    const engine::Vec3 size{sizeXOverDuration.At(time), sizeYOverDuration.At(time), sizeZOverDuration.At(time)};
    // The amplifier acts on the distance from 1: a curve value of 1.2 with amplifier 2 gives 1.4.
    return {baseScale_ * ((size - 1.0f) * amplifier + 1.0f), colorOverDuration.At(time)};
}

void TransformOverDuration::Apply(const State& state) const {
    Owner().SetLocalScale(state.scale);
    for (const auto& target : colorApplyTo) {
        if (engine::Color* color = ColorOf(target)) *color = state.color;
    }
}

void TransformOverDuration::AdvanceOneShot(float delta) {
    OneShot& pulse = *oneShot_;
    pulse.timer += delta;
    // A duration of 0 fails this test, so the pulse goes straight to its end without dividing.
    if (pulse.timer < pulse.duration)
        return Apply(At(std::lerp(pulse.from, pulse.to, pulse.timer / pulse.duration), 1));
    if (pulse.holdsEnd) {
        Apply(At(pulse.to, 1));
    } else {
        Owner().SetLocalScale(pulse.scaleBefore);
        RestoreColors();
    }
    // The local pulse refers into oneShot_, so the reset must follow its last use.
    oneShot_.reset();
    SetEnabled(false);
}

void TransformOverDuration::AdvancePattern(float delta) {
    // One long frame may cover several slots: with slots of 0.1 seconds, 0.25 processes two and
    // leaves 0.05. A slot length of 0 would never let the loop end.
    for (slotTimer_ += delta; timeScaleDuration > 0 && slotTimer_ >= timeScaleDuration; slotTimer_ -= timeScaleDuration)
        ProcessSlot();
    if (!beat_) return;
    beat_->timer += delta;
    const float length = std::abs(beat_->duration);
    const float part = beat_->timer < length ? beat_->timer / length : 1;
    // A negative duration plays the curves backwards over its absolute length.
    State state = At(beat_->duration < 0 ? 1 - part : part, beat_->amplifier);
    // Blending from the look at the interruption lets a new beat take over without a jump.
    if (const auto& from = beat_->interrupted)
        state = {glm::mix(from->scale, state.scale, part), engine::Mix(from->color, state.color, part)};
    Apply(state);
    if (part >= 1) beat_.reset();
}

void TransformOverDuration::ProcessSlot() {
    // An empty pattern still fails the next test, and one that does not repeat stays at its end.
    if (slot_ >= loopingPattern.size() && isRepeatLoopingPattern) slot_ = 0;
    if (slot_ >= loopingPattern.size()) return;
    float duration = OfSlot(loopingPatternDurationMultiplier, "LoopingPatternDurationMultiplier", "duration");
    // Speed 2 halves the beat but not the slot; a negative speed turns the beat backwards.
    if (speed_ != 0) duration /= speed_;
    const float amplifier =
        amplifier_ * OfSlot(loopingPatternAmplifierMultiplier, "LoopingPatternAmplifierMultiplier", "amplifier");
    // Rests advance the slot too. This must follow the OfSlot calls, which read slot_.
    if (loopingPattern[slot_++] != '1') return;
    std::optional<State> interrupted;
    if (beat_) {
        // The first target's color stands for the others, as Apply gives them one color.
        const engine::Color* color = colorApplyTo.empty() ? nullptr : ColorOf(colorApplyTo.front());
        interrupted = State{Owner().LocalScale(), color ? *color : engine::Color()};
    }
    beat_ = Beat{duration * EffectChance().Float(durationMin, durationMax), amplifier, interrupted};
}

float TransformOverDuration::OfSlot(const std::vector<float>& multipliers, std::string_view list,
                                    std::string_view what) const {
    if (slot_ < multipliers.size()) return multipliers[slot_];
    const std::string lack = multipliers.empty() ? "list is empty or null"
                                                 : fmt::format("does not have enough elements for index {}", slot_);
    engine::LogWarning(fmt::format("{} {}. Defaulting {} multiplier to 1.", list, lack, what));
    return 1;
}

}  // namespace game
