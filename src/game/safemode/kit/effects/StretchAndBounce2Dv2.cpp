/*
 * Turns the object's motion, real or pretended, into a smoothed scale and tilt. Each fixed step
 * measures a velocity, adds it to a history, reads delayed and weakened echoes from that history
 * and lets the strongest candidate decide the pose to ease towards. Speeds can be compared in
 * pixels against the screen's height, for which the conversions between world and screen are used.
 * The positions kept at the end of a step are what the next step measures from.
 */
#include "game/safemode/kit/effects/StretchAndBounce2Dv2.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/math/Random.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"

namespace game::safemode {

using engine::Vec2;
using engine::Vec3;

void StretchAndBounce2Dv2::OnCreated() {
    // The resting pose has to be read before ResetAllStates, which writes it back to the object.
    _originalScale = Owner().LocalScale();
    _originalRotation = Owner().LocalRotation();
    _parentCanvas = engine::Canvas::Of(Owner());
    if (VelocityToStrength.keys.empty()) VelocityToStrength = engine::Curve::Straight(0, 1);
    ResetAllStates();
}
void StretchAndBounce2Dv2::OnDisabled() { Rest(); }

// Clears the damping speeds along with the pose, since a leftover speed would push the object out
// of its rest again on the next step.
void StretchAndBounce2Dv2::Rest() {
    Owner().SetLocalScale(_originalScale);
    Owner().SetLocalRotation(_originalRotation);
    _velocityHistory.clear();
    _currentInertiaStates.clear();
    _currentScaleVelocityRef = _currentRotationVelocityRefEuler = _simulatedVelocityOverride = Vec3(0);
    _simulatedFramesRemaining = 0;
}

// Takes the present positions as the starting point, so a jump made before the reset doesn't count
// as motion.
void StretchAndBounce2Dv2::ResetAllStates() {
    Rest();
    _previousPosition = Owner().Position();
    if (RelativeObject) _relativeObjectPreviousPosition = RelativeObject->Position();
    _currentInverseStretchEffect = BaseInverseStretchEffect;
    // Lies one whole cooldown before time zero, so the first flip needn't wait: -0.05 + 0.05 = 0,
    // which any fixed time from 0 on has reached.
    _lastInverseFlipTime = -static_cast<double>(InverseStretchMinFlipTimer);
    if (DebugText) DebugText->text = "States reset.";
}

// ---------------------------------------------------------------- pretended motion
void StretchAndBounce2Dv2::DoStretchingDirectional(float fX, float fY, int frameDuration) {
    // Cleared before the camera is tested, so a call that gives up also ends the pretended motion
    // of an earlier one.
    _simulatedFramesRemaining = 0;
    if (!engine::Camera::Main()) {
        return engine::LogWarning(
            "DoStretchingDirectional: No main camera found. Cannot simulate screen-based velocity.");
    }
    const Vec2 screen = engine::TheScreen().Size();
    // With fX = 0.5 on a screen 1080 wide this asks for 540 pixels a second, which is 5 units a
    // second where a unit covers 108 pixels.
    _simulatedVelocityOverride = ConvertScreenPixelsToWorldVelocity({screen.x * fX, screen.y * fY, 0});
    _simulatedFramesRemaining = frameDuration;
}

void StretchAndBounce2Dv2::DoStretchingRandom(float minRange, float maxRange, int frameDuration) {
    _simulatedFramesRemaining = 0;
    if (!engine::Camera::Main()) {
        return engine::LogWarning("DoStretchingRandom: No main camera found. Cannot simulate screen-based velocity.");
    }
    // The height scales both axes, so the speed doesn't depend on the angle: 0.5 on a screen 1920
    // high gives 960 pixels a second in any direction.
    const float speed = engine::TheRandom().Float(minRange, maxRange) * engine::TheScreen().Size().y;
    const float angle = glm::radians(engine::TheRandom().Float(0, 360));
    _simulatedVelocityOverride =
        ConvertScreenPixelsToWorldVelocity({std::cos(angle) * speed, std::sin(angle) * speed, 0});
    _simulatedFramesRemaining = frameDuration;
}

// ---------------------------------------------------------------- units and pixels
Vec2 StretchAndBounce2Dv2::PixelsOfUnits() const {
    // Measures how many pixels one world unit covers along x and y at the object's position. A
    // result of zero tells the callers that there is no usable scale.
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera) return Vec2(0);
    const Vec3 here = Owner().Position();
    const auto distance = [&](Vec3 unit) {
        return glm::distance(Vec2(camera->WorldToScreen(here + unit)), Vec2(camera->WorldToScreen(here)));
    };
    return {distance({1, 0, 0}), distance({0, 1, 0})};
}

Vec3 StretchAndBounce2Dv2::ConvertWorldVelocityToScreenPixels(Vec3 velocity) const {
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera) return Vec3(0);
    // On a canvas of this mode velocities pass unchanged, here and in the opposite conversion, so
    // both directions agree.
    if (_parentCanvas && _parentCanvas->mode == engine::CanvasMode::Screen) return velocity;
    const float step = engine::TheClock().fixedStep;
    const Vec3 here = Owner().Position();
    // WorldToScreen maps points, not directions, so the point one step ahead is projected too and
    // the difference divided by the step. At 10 units a second and a step of 0.02 that point is
    // 0.2 units away; with 100 pixels a unit this gives 20 / 0.02 = 1000 pixels a second.
    return (camera->WorldToScreen(here + velocity * step) - camera->WorldToScreen(here)) / step;
}

Vec3 StretchAndBounce2Dv2::ConvertScreenPixelsToWorldVelocity(Vec3 pixels) const {
    if (!engine::Camera::Main()) return Vec3(0);
    if (_parentCanvas && _parentCanvas->mode == engine::CanvasMode::Screen) return pixels;
    const Vec2 unit = PixelsOfUnits();
    // An axis without a pixel size gives 0 instead of a division by zero, and depth is dropped.
    return {unit.x > 0 ? pixels.x / unit.x : 0, unit.y > 0 ? pixels.y / unit.y : 0, 0};
}

// ---------------------------------------------------------------- each fixed step
Vec3 StretchAndBounce2Dv2::TakeVelocity() {
    // Each call uses up one pretended step, so this may be called just once per fixed step. Until
    // they run out, the real motion is ignored.
    if (_simulatedFramesRemaining >= 1) {
        --_simulatedFramesRemaining;
        return _simulatedVelocityOverride;
    }
    const float step = engine::TheClock().fixedStep;
    Vec3 velocity = (Owner().Position() - _previousPosition) / step;
    // Moving together with the other object cancels out. If the owner moves 0.2 and the other 0.1
    // in a step of 0.02, 10 - 5 = 5 units a second remain.
    if (RelativeObject) velocity -= (RelativeObject->Position() - _relativeObjectPreviousPosition) / step;
    return velocity;
}

Vec3 StretchAndBounce2Dv2::Process(Vec3 velocity) const {
    // Every speed that is compared or normalized comes through here, so present motion and echoes
    // are in the same unit.
    const bool inPixels = UseScreenLengthForVelocityCalculation && engine::Camera::Main();
    return inPixels ? ConvertWorldVelocityToScreenPixels(velocity) : velocity;
}

StretchAndBounce2Dv2::Measure StretchAndBounce2Dv2::MeasureMotion() {
    const Vec3 velocity = TakeVelocity();
    const Vec2 unit = UseScreenLengthForVelocityCalculation ? PixelsOfUnits() : Vec2(0);
    const bool hasPixels = unit.x > 0 && unit.y > 0;
    // The divisor matches the unit of the processed speed: the screen's height for pixels, or 1
    // when world units are used and the strengths apply undivided.
    return {velocity, Process(velocity), hasPixels ? engine::TheScreen().Size().y : 1};
}

void StretchAndBounce2Dv2::RememberVelocity(Vec3 velocity, double now) {
    _velocityHistory.push_back({velocity, now});
    // With the defaults, samples are kept for 0.25 * (1 + 0.62 * 4) = 0.87 seconds, longer than
    // the 0.405 that the second echo looks back.
    const double oldest = now - static_cast<double>(InertiaInitialDelay * (1 + InertiaDelayTimeMultiplier * 4));
    const auto kept = std::ranges::find_if(_velocityHistory, [&](const VelocitySample& s) { return s.time >= oldest; });
    // Samples are added in order of time, so everything before the first one that is recent enough
    // can go.
    _velocityHistory.erase(_velocityHistory.begin(), kept);
}

void StretchAndBounce2Dv2::UpdateInertias(double now) {
    _currentInertiaStates.clear();
    if (!IsBouncy) return;
    // With the defaults the echoes look back 0.25 and 0.25 + 0.155 = 0.405 seconds, at strengths
    // 0.62 and 0.3844.
    float delay = InertiaInitialDelay, nextDelay = InertiaInitialDelay, strength = InertiaInitialStrength;
    for (int i = 0; i < InertiaCount; ++i) {
        const double since = now - static_cast<double>(delay);
        // Takes the first sample that isn't older than the delay. While the history is still
        // shorter than that, this is its oldest sample.
        const auto sample =
            std::ranges::find_if(_velocityHistory, [&](const VelocitySample& s) { return s.time >= since; });
        // Even indexes ask for the flipped stretch and odd ones don't, which makes the echoes
        // alternate.
        _currentInertiaStates.push_back(
            {sample == _velocityHistory.end() ? Vec3(0) : sample->velocity, strength, i % 2 == 0});
        nextDelay *= InertiaDelayTimeMultiplier;
        delay += nextDelay;
        strength *= InertiaStrengthMultiplier;
    }
}

// The strongest of the present motion and the inertias.
StretchAndBounce2Dv2::Motion StretchAndBounce2Dv2::ChooseMotion(const Measure& measure, float threshold) const {
    const float present = glm::length(measure.processed);
    Motion motion{1, present, measure.velocity, BaseInverseStretchEffect};
    // Without bounce even a motion below the threshold is returned, and Ease then leaves the
    // target at rest because of its magnitude.
    if (!IsBouncy) return motion;
    // A present motion that is too weak drops to zero, so that an echo above the threshold can
    // win. If none does, the object returns to rest.
    if (present <= threshold) motion = {0, 0, Vec3(0), BaseInverseStretchEffect};
    for (const InertiaState& inertia : _currentInertiaStates) {
        const float magnitude = inertia.strength * glm::length(Process(inertia.velocity));
        // On a tie the earlier candidate stays. An echo of 2000 pixels a second at strength 0.62
        // counts as 1240 and beats a present 1000.
        if (magnitude <= threshold || magnitude <= motion.magnitude) continue;
        // The inequality works as an exclusive or: an echo that wants a flip gets the opposite of
        // the base setting, any other gets the base setting itself.
        motion = {inertia.strength, magnitude, inertia.velocity,
                  inertia.wantsToFlipInverse != BaseInverseStretchEffect};
    }
    return motion;
}

void StretchAndBounce2Dv2::Ease(const Motion& motion, const Measure& measure, float threshold) {
    const float normal = measure.normalization;
    Vec3 scale = _originalScale;
    engine::Quat rotation = _originalRotation;
    const Vec3 decisive = motion.strength * Process(motion.velocity);
    // The curve is read at the speed's share of the normalization, per axis: 960 pixels a second
    // on a screen 1920 high reads it at 0.5.
    stretch_ = {VelocityToStrength.At(std::abs(decisive.x) / normal),
                VelocityToStrength.At(std::abs(decisive.y) / normal)};
    if (motion.magnitude >= threshold) {
        // Uses the stored state rather than motion.isInverse, because the cooldown in OnFixedStep
        // may still hold a flip back. When swapped, sideways motion stretches the height.
        const bool swaps = _currentInverseStretchEffect;
        const Vec2 amount = swaps ? Vec2(stretch_.y, stretch_.x) : stretch_;
        // The curve saw absolute speeds, so the direction of the tilt has to come from the signs
        // here.
        const Vec2 sign(((swaps ? decisive.y : decisive.x) >= 0) ? 1 : -1,
                        ((swaps ? decisive.x : decisive.y) >= 0) ? 1 : -1);
        // In degrees: the default 0.5 allows 45 either way.
        const float most = RotationMax * 90;
        const auto tilt = [&](float strength, bool isLocked) {
            // A curve value of 0.5 on a screen 1920 high gives 0.5 * 75000 / 1920, about 19.5
            // degrees.
            return isLocked ? 0 : std::clamp(strength * RotationStrength / normal, -most, most);
        };
        // The same 0.5 gives 1 + 0.5 * 500 / 1920, about 1.13. The default ScaleMax stops the
        // growth at 2.
        const auto grow = [&](float strength) { return std::min(1 + strength * ScaleStrength / normal, 1 + ScaleMax); };
        scale *= Vec3(grow(amount.x), grow(amount.y), 1);
        rotation = _originalRotation * engine::FromEuler({tilt(sign.x * amount.x, LockRotationAxisX),
                                                          tilt(sign.y * amount.y, LockRotationAxisY), 0});
    }

    const float step = engine::TheClock().fixedStep;
    // Damping starts from the present scale and keeps its speed in the member between steps, so a
    // new target bends the movement instead of restarting it.
    Owner().SetLocalScale(engine::SmoothDamp(Owner().LocalScale(), scale, _currentScaleVelocityRef, SmoothTime, step));
    Vec3 angles = Owner().LocalAngles();
    const Vec3 wanted = engine::ToEuler(rotation);
    for (int axis = 0; axis < 3; ++axis) {  // the shorter way round
        // From 350 towards 10 the difference of -340 becomes 20, so the angle heads for 370 and
        // not back through 180.
        const float nearest = angles[axis] + std::remainder(wanted[axis] - angles[axis], 360.0f);
        angles[axis] =
            engine::SmoothDamp(angles[axis], nearest, _currentRotationVelocityRefEuler[axis], SmoothTime, step);
    }
    Owner().SetLocalAngles(angles);
}

void StretchAndBounce2Dv2::OnFixedStep() {
    const double now = engine::TheClock().fixedTime;
    const Measure measure = MeasureMotion();
    // Comes before UpdateInertias, so the history holds at least this step's sample. Pretended
    // velocities are stored too and therefore echo like real ones.
    RememberVelocity(measure.velocity, now);
    UpdateInertias(now);
    // The default 0.05 on a screen 1920 high ignores motion up to 96 pixels a second.
    const float threshold = measure.normalization * LowVelocitySkipThresholdPercentage;
    const Motion motion = ChooseMotion(measure, threshold);
    // A flip that comes too early is put off, and happens later if the chosen motion still asks
    // for it.
    const bool mayFlip = now >= _lastInverseFlipTime + static_cast<double>(InverseStretchMinFlipTimer);
    if (mayFlip && motion.isInverse != _currentInverseStretchEffect) {
        _currentInverseStretchEffect = motion.isInverse;
        _lastInverseFlipTime = now;
    }
    Ease(motion, measure, threshold);
    // Updated during pretended motion as well, so the first real velocity afterwards covers one
    // step and not the whole time between.
    _previousPosition = Owner().Position();
    if (RelativeObject) _relativeObjectPreviousPosition = RelativeObject->Position();
    if (DebugText && engine::TheClock().frame % 2 == 0) Report(motion, measure, threshold, now);
}

// Needs DebugText to be set, which OnFixedStep tests before the call. It recomputes the processed
// speeds for display and changes no motion state.
void StretchAndBounce2Dv2::Report(const Motion& motion, const Measure& measure, float threshold, double now) const {
    const Vec3 first = _currentInertiaStates.empty() ? Vec3(0) : _currentInertiaStates.front().velocity;
    // The rest of the cooldown, held at 0 once it has run out.
    const double wait = std::max(0.0, _lastInverseFlipTime + static_cast<double>(InverseStretchMinFlipTimer) - now);
    std::string text;
    const auto line = [&]<class... A>(fmt::format_string<A...> form, A&&... values) {
        text += fmt::format(form, std::forward<A>(values)...) + "\n";
    };
    line("UseScreenLength: {0}", UseScreenLengthForVelocityCalculation);
    line("Normalization Factor: {0:.2f}", measure.normalization);
    line("Eff World Vel Mag: {0:.2f}", glm::length(measure.velocity));
    line("Processed Eff Vel Mag: {0:.2f}", glm::length(measure.processed));
    line("Inertia World Vel Mag (I0): {0:.2f}", glm::length(first));
    line("Inertia Processed Vel Mag (I0): {0:.2f}", glm::length(Process(first)));
    line("Controlling Vel Mag (Pixels): {0:.2f}", motion.strength * glm::length(Process(motion.velocity)));
    line("Low Vel Threshold: {0:.2f}", threshold);
    line("Current Inverse: {0} (Base: {1})", _currentInverseStretchEffect, BaseInverseStretchEffect);
    line("Inv Flip Cooldown: {0:.2f}s", wait);
    line("--- Inertias ---");
    int number = 0;
    for (const InertiaState& inertia : _currentInertiaStates) {
        const float speed = glm::length(Process(inertia.velocity));
        line("I{0} WorldVel: {1:.2f} ProcVel: {2:.2f} Str: {3:.2f} CombMag: {4:.2f} Flip: {5}", ++number,
             glm::length(inertia.velocity), speed, inertia.strength, inertia.strength * speed,
             inertia.wantsToFlipInverse);
    }
    line("--- Vel to Str (Final Effect Vel) ---");
    line("Str Mult X (Curve): {0:.2f}", stretch_.x);
    // Added without the helper, so that the text doesn't end in an empty line.
    text += fmt::format("Str Mult Y (Curve): {0:.2f}", stretch_.y);
    DebugText->text = text;
}

}  // namespace game::safemode
