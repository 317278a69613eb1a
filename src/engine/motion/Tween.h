#pragma once
#include "engine/base/events/Delegate.h"
#include "engine/motion/Curve.h"
#include "engine/motion/Ease.h"

namespace engine {

enum class LoopKind : std::uint8_t { Restart, Yoyo, Incremental };

// What moves: knows its time, its loops and whom to tell. TweenValue.h has those that change a value, Sequence.h those
// that play others. Held by whoever keeps a Tween and by the run's Tweens while it may still move.
class TweenCore : public std::enable_shared_from_this<TweenCore> {
public:
    virtual ~TweenCore() = default;
    virtual double Duration() const { return duration; }  // of one loop
    double Total() const;                                 // of all loops; infinite when they never end
    bool TargetGone() const { return (target.slot != 0 && !target.Alive()) || (life.slot != 0 && !life.Alive()); }

    void Advance(double seconds);
    void MoveTo(double position, bool tell = true);  // exactly there, passing every mark on the way
    void Finish(bool tell);
    void Kill();
    float Progress(float t) const;  // through the ease

    double duration = 0, delay = 0, waited = 0, position = 0;
    int loops = 1;  // below 0: for ever
    LoopKind loopKind = LoopKind::Restart;
    Ease ease = Ease::OutQuad;
    float amplitude = 0, period = 0;
    std::shared_ptr<const Curve> curve;  // in place of the ease
    float timeScale = 1;
    bool unscaled = false, autoKill = true, playing = true, backwards = false;
    bool begun = false, done = false, killed = false, nested = false;
    std::uint64_t bornInFrame = 0;
    RawRef target, life;
    std::string id;
    Delegate<void()> onStart, onPlay, onUpdate, onStep, onComplete, onRewind, onPause, onKill;

protected:
    virtual void Begin() {}  // reads start values
    // Goes from one place of a loop to another, both 0..Duration(); `loop` counts from 0.
    virtual void Play(double from, double to, int loop, bool tell) = 0;
    virtual void BeginLoop() {}  // back to the start for another loop

private:
    int LoopAt(double position) const;
    void Pass(double from, double to, bool tell);
    void Run(int loop, double from, double to, bool tell);
};

// A handle to a tween: settings can be chained, and it stays valid after the tween has ended.
//
//     MoveTo(card, {0, 3, 0}, 0.3f).SetEase(Ease::OutBack).OnComplete({this, &Menu::Ready});
class Tween {
public:
    Tween() = default;
    explicit Tween(std::shared_ptr<TweenCore> core) : core_(std::move(core)) {}

    Tween& SetEase(Ease ease, float amplitude = 0, float period = 0);
    Tween& SetEase(Curve curve);
    Tween& SetLoops(int count, LoopKind kind = LoopKind::Restart);  // -1: for ever
    Tween& SetDelay(double seconds);
    Tween& SetUnscaled(bool unscaled = true);
    Tween& SetSpeed(float timeScale);
    Tween& SetId(std::string id);
    Tween& SetTarget(const Object& target);  // found by it, ended with it
    Tween& SetLife(const Object& other);     // ends with that one, too
    Tween& Keep();                           // may be played again after its end
    Tween& OnStart(Delegate<void()> call);
    Tween& OnPlay(Delegate<void()> call);
    Tween& OnPause(Delegate<void()> call);
    Tween& OnUpdate(Delegate<void()> call);
    Tween& OnStep(Delegate<void()> call);  // after each loop
    Tween& OnComplete(Delegate<void()> call);
    Tween& OnRewind(Delegate<void()> call);
    Tween& OnKill(Delegate<void()> call);  // also after a normal end

    void Play();
    void PlayForward();
    void PlayBackwards();
    void Pause();
    void Restart(bool withDelay = true);
    void Rewind();
    void GoTo(double seconds, bool play = false);
    void Complete(bool tell = true);
    void Kill(bool complete = false);

    bool Active() const { return core_ && !core_->killed; }
    bool Playing() const { return Active() && core_->playing && !core_->done; }
    bool Done() const { return !core_ || core_->done || core_->killed; }
    double Elapsed() const { return core_ ? core_->position : 0; }
    double Total() const { return core_ ? core_->Total() : 0; }
    const std::shared_ptr<TweenCore>& Core() const { return core_; }

private:
    Tween& With(FunctionRef<void(TweenCore&)> change);
    std::shared_ptr<TweenCore> core_;
};

// All tweens of the run, moved once a frame.
class Tweens {
public:
    Tweens();
    Tween Add(std::shared_ptr<TweenCore> core);
    int Kill(const Object& target, bool complete = false);  // answers how many
    int Kill(std::string_view id, bool complete = false);
    int Complete(const Object& target);
    int Complete(std::string_view id);
    int Pause(const Object& target);
    int Play(const Object& target);
    bool Moving(const Object& target) const;
    std::size_t Count() const { return tweens_.size(); }

private:
    void Step();
    int Each(FunctionRef<bool(const TweenCore&)> wanted, FunctionRef<void(Tween)> act);
    std::vector<std::shared_ptr<TweenCore>> tweens_;
};

Tweens& TheTweens();

}  // namespace engine
