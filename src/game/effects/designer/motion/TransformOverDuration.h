#pragma once
#include "engine/motion/Curve.h"
#include "game/effects/designer/Tools.h"

namespace game {

// Pulses its object's scale along curves and the colour of others along a gradient: once on a call, or in a pattern
// whose every "1" starts a pulse.
class TransformOverDuration : public engine::Component {
public:
    bool StartOnAwake = false, IsPulsing = false;
    float durationMin = 0.25f, durationMax = 0.25f;
    float timeScaleDuration = 0.5f;  // of a slot of the pattern
    std::string loopingPattern = "1010";
    std::vector<float> loopingPatternDurationMultiplier{1, 1, 1, 1};  // a negative one plays backwards
    std::vector<float> loopingPatternAmplifierMultiplier{1, 1, 1, 1};
    float sizeAmplifierMin = 1, sizeAmplifierMax = 1;  // of a pattern that is started without an amplifier
    bool isRepeatLoopingPattern = false;
    engine::Curve sizeXOverDuration = engine::Curve::Flat(1), sizeYOverDuration = engine::Curve::Flat(1),
                  sizeZOverDuration = engine::Curve::Flat(1);
    engine::Gradient colorOverDuration{{{0, {}}, {1, {}}}};
    Objects colorApplyTo;

    // Plays a part of the curves, and then holds its end or goes back to how it was.
    void PulseFromTo(float startPoint, float endPoint, float duration, bool isPausingAfterEnd);
    void testPulsingFirstHalf() { PulseFromTo(0, 0.5f, 0.25f, true); }  // to try the curves
    void testPulsingSecondHalf() { PulseFromTo(0.5f, 1, 0.1f, true); }
    // The pattern, from its first slot. Speed shortens its pulses, the amplifier makes them larger.
    void StartPulsing() { StartPulsingWithSpeed(1); }
    void StartPulsingWithSpeed(float speed);
    void StartPulsingWithScaleAmplifier(float amplifier) { StartPulsingWithSpeedAndScaleAmplifier(1, amplifier); }
    void StartPulsingWithSpeedAndScaleAmplifier(float speed, float amplifier);
    void PausePulsing() { IsPulsing = false; }  // it stays as it is now
    void StopPulsing();                         // and back to how it was when it was made
    void StartPulsingIsRepeatLoopingPattern(bool repeat) { isRepeatLoopingPattern = repeat; }

    DESCRIBED(TransformOverDuration, StartOnAwake, IsPulsing, durationMin, durationMax, timeScaleDuration,
              loopingPattern, (loopingPatternDurationMultiplier, Mark::Replaced),
              (loopingPatternAmplifierMultiplier, Mark::Replaced), isRepeatLoopingPattern,
              (sizeXOverDuration, Mark::Replaced), (sizeYOverDuration, Mark::Replaced),
              (sizeZOverDuration, Mark::Replaced), (colorOverDuration, Mark::Replaced), colorApplyTo, sizeAmplifierMin,
              sizeAmplifierMax, PulseFromTo, testPulsingFirstHalf, testPulsingSecondHalf, StartPulsing,
              StartPulsingWithSpeed, StartPulsingWithScaleAmplifier, StartPulsingWithSpeedAndScaleAmplifier,
              PausePulsing, StopPulsing, StartPulsingIsRepeatLoopingPattern)

private:
    struct State {
        engine::Vec3 scale{1};
        engine::Color color;
    };
    struct OneShot {
        float from, to, duration;
        bool holdsEnd;
        engine::Vec3 scaleBefore;
        float timer = 0;
    };
    struct Beat {
        float duration, amplifier;
        std::optional<State> interrupted;  // the look from which the next pulse blends
        float timer = 0;
    };
    void OnCreated() override;
    void OnFrame() override;
    State At(float time, float amplifier) const;
    void Apply(const State& state) const;
    void AdvanceOneShot(float delta);
    void AdvancePattern(float delta);
    void ProcessSlot();
    float OfSlot(const std::vector<float>& multipliers, std::string_view list, std::string_view what) const;
    void RestoreColors() const;

    engine::Vec3 baseScale_{1};
    std::vector<engine::Color> originalColors_;
    std::optional<OneShot> oneShot_;
    std::optional<Beat> beat_;
    float slotTimer_ = 0;
    float speed_ = 1, amplifier_ = 1;  // of the pattern
    std::size_t slot_ = 0;
};

}  // namespace game
