/*
 * Moves the rate of a sprite effect along a timeline made of a delay, one or two passes of a given
 * duration and the intervals around them. Play and its variants start the run, OnFrame advances
 * it, and changes of the rate go out to the effect through a curve. wrapMode shapes the timeline,
 * while direction says which way it is run through.
 */
#pragma once
#include "engine/base/events/Event.h"
#include "game/effects/shader/SpriteUIEffect.h"

namespace game {

enum class TweenerUpdateMode : int { Normal, Unscaled, Manual };
DESCRIBED_ENUM(TweenerUpdateMode, Normal, Unscaled, Manual)
enum class TweenerWrapMode : int { Once, Loop, PingPongOnce, PingPongLoop };
DESCRIBED_ENUM(TweenerWrapMode, Once, Loop, PingPongOnce, PingPongLoop)
enum class TweenerDirection : int { Forward, Reverse };
DESCRIBED_ENUM(TweenerDirection, Forward, Reverse)
enum class TweenerPlayOnEnable : int { None, Forward, Reverse, KeepDirection };
DESCRIBED_ENUM(TweenerPlayOnEnable, None, Forward, Reverse, KeepDirection)

// Drives the rate of the sprite effect beside it over time.
class SpriteUIEffectTweener : public engine::Component {
public:
    // Zero stops SetRate before it reaches the effect, though the new rate is still stored.
    int cullingMask = CullingMask::AllGroups;
    TweenerDirection direction = TweenerDirection::Forward;
    engine::Curve curve = engine::Curve::Straight(0, 1), reverseCurve = engine::Curve::Straight(0, 1);
    // When false, curve also shapes the way back, and reverseCurve is not read.
    bool separateReverseCurve = false;
    TweenerPlayOnEnable playOnEnable = TweenerPlayOnEnable::Forward;
    bool resetTimeOnEnable = true;
    TweenerWrapMode wrapMode = TweenerWrapMode::Loop;
    TweenerUpdateMode updateMode = TweenerUpdateMode::Normal;
    // Raised when a run reaches its end, or by Play when there is nothing left to run; a loop does
    // not run out of time.
    engine::Event<> onComplete;
    engine::Event<float> onChangedRate;  // the eased rate, when the mask asks for it

    float Delay() const { return delay_; }  // before the first pass
    void SetDelay(float seconds) { delay_ = std::max(seconds, 0.0f); }
    float Duration() const { return duration_; }
    // Kept above zero because UpdateTime divides by it.
    void SetDuration(float seconds) { duration_ = std::max(seconds, 0.001f); }
    float Interval() const { return interval_; }  // between passes
    void SetInterval(float seconds) { interval_ = std::max(seconds, 0.0f); }

    float Rate() const { return rate_; }
    void SetRate(float rate);
    float Time() const { return time_; }
    float TotalTime() const;
    bool IsTweening() const;
    bool IsPaused() const { return paused_; }
    bool IsDelaying() const { return time_ < delay_; }

    void Play(bool resetTime);
    void PlayForward(bool resetTime);
    void PlayReverse(bool resetTime);
    void Stop();
    void SetPause(bool paused) { paused_ = paused; }
    void ResetTime(TweenerDirection towards = TweenerDirection::Forward);
    void SetTime(float seconds);
    void UpdateTime(float delta);

    DESCRIBED(SpriteUIEffectTweener, cullingMask, direction, (curve, Mark::Replaced), separateReverseCurve,
              (reverseCurve, Mark::Replaced), (Delay, Sets(&SpriteUIEffectTweener::SetDelay), "delay"),
              (Duration, Sets(&SpriteUIEffectTweener::SetDuration), "duration"),
              (Interval, Sets(&SpriteUIEffectTweener::SetInterval), "interval"), playOnEnable, resetTimeOnEnable,
              wrapMode, updateMode, onComplete, onChangedRate, Play, PlayForward, PlayReverse, Stop, SetPause, SetTime)

private:
    void OnEnabled() override;
    void OnDisabled() override { paused_ = true; }
    void OnFrame() override;
    bool Loops() const { return wrapMode == TweenerWrapMode::Loop || wrapMode == TweenerWrapMode::PingPongLoop; }
    // Relies on the order of TweenerWrapMode: the two ping-pong modes must stay last.
    bool Returns() const { return wrapMode >= TweenerWrapMode::PingPongOnce; }

    float delay_ = 0, duration_ = 1, interval_ = 0;
    // A rate of -1 lies outside the clamped range, so the first SetRate is not taken for a repeat.
    float rate_ = -1, time_ = 0;
    bool paused_ = false;
};

}  // namespace game
