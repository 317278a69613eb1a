/*
 * Runs tweens: TweenCore holds the state and the arithmetic, Tween is a handle that shares a core,
 * and Tweens keeps the list and steps it in the tween phase of the frame. A step goes through
 * Advance(), which handles the delay, MoveTo(), which sets the position, and Pass(), which splits
 * the way into loops and has Play() called for each. Handlers run in the middle of this and may
 * kill, pause or restart the tween, so its state is checked again after them. Killed cores stay in
 * the list until a step ends.
 */
#include "engine/motion/Tween.h"

#include <limits>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/time/Clock.h"
#include "engine/time/FrameLoop.h"

namespace engine {
namespace {
void Tell(const Delegate<void()>& call) {
    if (!call) return;
    // An exception is logged here so that one failing handler does not stop the other tweens of
    // the frame.
    try {
        call();
    } catch (const std::exception& e) { LogError(std::string("a tween's handler failed: ") + e.what()); }
}
}  // namespace

// ---------------------------------------------------------------- one tween
double TweenCore::Total() const { return loops < 0 ? std::numeric_limits<double>::infinity() : Duration() * loops; }

float TweenCore::Progress(float t) const { return curve ? curve->At(t) : Eased(ease, t, amplitude, period); }

int TweenCore::LoopAt(double at) const {
    const double length = Duration();
    if (length <= 0) return 0;
    // Capped before the cast, since an int cannot hold a huge quotient. A border belongs to the
    // loop after it, except at the very end: with length 2 and 3 loops, 4 lies in loop 2 and so
    // does 6.
    const int loop = static_cast<int>(std::min(at / length, 1e9));
    return loops < 0 ? loop : std::min(loop, loops - 1);
}

void TweenCore::Run(int loop, double from, double to, bool tell) {
    const double length = Duration();
    // Odd loops run mirrored: with length 2, going from 0.5 to 1 plays 1.5 to 1.
    if (loopKind == LoopKind::Yoyo && loop % 2) Play(length - from, length - to, loop, tell);
    else Play(from, to, loop, tell);
}

// With length 1 and 3 loops, 0.75 to 2.25 runs 0.75 to 1, then 0 to 1, then 0 to 0.25, and tells
// onStep after the first two. Going back tells no steps.
void TweenCore::Pass(double from, double to, bool tell) {
    const double length = Duration();
    int loop = LoopAt(from);
    const int last = LoopAt(to);
    double at = from - loop * length;
    for (; loop < last; at = 0) {
        Run(loop, at, length, tell);
        if (tell) Tell(onStep);
        if (killed) return;
        ++loop;
        // A yoyo goes on from where it ended; otherwise the loop must start over first.
        if (loopKind != LoopKind::Yoyo) BeginLoop();
    }
    for (; loop > last; at = length) {
        Run(loop, at, 0, tell);
        --loop;
    }
    Run(loop, at, to >= Total() ? length : to - loop * length, tell);  // the end is met exactly
}

void TweenCore::MoveTo(double to, bool tell) {
    if (killed || TargetGone()) return;
    if (!begun) {
        begun = true;
        Begin();
        if (tell) Tell(onStart);
        if (tell) Tell(onPlay);
        if (killed) return;
    }
    to = std::clamp(to, 0.0, Total());
    const double from = std::exchange(position, to);
    Pass(from, to, tell);
    if (killed) return;
    if (tell) Tell(onUpdate);
    const bool ended = to >= Total();
    // Being put in a sequence clears playing, so Advance() leaves such a tween alone and its end
    // is told here. done keeps that from being told twice, and is cleared when the tween is moved
    // back from its end.
    if (nested && ended && !done && tell) {
        Tell(onStep);
        Tell(onComplete);
    }
    if (nested) done = ended;
}

void TweenCore::Advance(double seconds) {
    if (!playing || done) return;
    if (!backwards && waited < delay && position == 0) {
        waited += seconds;
        if (waited < delay) return;
        // Time beyond the delay is not lost: with a delay of 0.5, 0.4 already waited and a step of
        // 0.2, the tween moves by 0.1.
        seconds = waited - delay;
        waited = delay;
    }
    MoveTo(position + (backwards ? -seconds : seconds));
    if (killed || !playing) return;
    if (backwards && position <= 0) {
        playing = false;
        Tell(onRewind);
    } else if (!backwards && position >= Total()) {
        Finish(true);
    }
}

void TweenCore::Finish(bool tell) {
    if (killed) return;
    const double end = loops < 0 ? Duration() * (LoopAt(position) + 1) : Total();
    if (position < end) MoveTo(end, tell);
    if (killed) return;
    done = true;
    playing = false;
    Tell(onStep);
    Tell(onComplete);
    // onComplete may have restarted the tween, which clears done; then it must live on.
    if (autoKill && done) Kill();
}

void TweenCore::Kill() {
    // Marked first, so onKill is told once even if its handler kills again.
    if (std::exchange(killed, true)) return;
    playing = false;
    Tell(onKill);
}

// ---------------------------------------------------------------- the handle
Tween& Tween::With(FunctionRef<void(TweenCore&)> change) {
    // The setters and commands go through here, so on an empty handle or a killed tween they do
    // nothing.
    if (core_ && !core_->killed) change(*core_);
    return *this;
}
Tween& Tween::SetEase(Ease ease, float amplitude, float period) {
    // The curve is dropped because Progress() prefers it to the ease.
    return With([&](TweenCore& t) { t.ease = ease, t.amplitude = amplitude, t.period = period, t.curve = nullptr; });
}
Tween& Tween::SetEase(Curve curve) {
    return With([&](TweenCore& t) { t.curve = std::make_shared<Curve>(std::move(curve)); });
}
Tween& Tween::SetLoops(int count, LoopKind kind) {
    return With([&](TweenCore& t) { t.loops = count == 0 ? 1 : count, t.loopKind = kind; });
}
Tween& Tween::SetDelay(double seconds) {
    return With([&](TweenCore& t) { t.delay = seconds; });
}
Tween& Tween::SetUnscaled(bool unscaled) {
    return With([&](TweenCore& t) { t.unscaled = unscaled; });
}
Tween& Tween::SetSpeed(float timeScale) {
    return With([&](TweenCore& t) { t.timeScale = timeScale; });
}
Tween& Tween::SetId(std::string id) {
    return With([&](TweenCore& t) { t.id = std::move(id); });
}
Tween& Tween::SetTarget(const Object& target) {
    return With([&](TweenCore& t) { t.target = {const_cast<Object*>(&target), target.Slot(), target.Life()}; });
}
Tween& Tween::SetLife(const Object& other) {
    return With([&](TweenCore& t) { t.life = {const_cast<Object*>(&other), other.Slot(), other.Life()}; });
}
Tween& Tween::Keep() {
    return With([](TweenCore& t) { t.autoKill = false; });
}
#define ENGINE_HANDLER(Name, member)                                    \
    Tween& Tween::Name(Delegate<void()> call) {                         \
        return With([&](TweenCore& t) { t.member = std::move(call); }); \
    }
ENGINE_HANDLER(OnStart, onStart)
ENGINE_HANDLER(OnPlay, onPlay)
ENGINE_HANDLER(OnPause, onPause)
ENGINE_HANDLER(OnUpdate, onUpdate)
ENGINE_HANDLER(OnStep, onStep)
ENGINE_HANDLER(OnComplete, onComplete)
ENGINE_HANDLER(OnRewind, onRewind)
ENGINE_HANDLER(OnKill, onKill)
#undef ENGINE_HANDLER

void Tween::Play() {
    With([](TweenCore& t) {
        if (t.playing || (t.done && !t.backwards)) return;
        t.playing = true;
        // Before the first move nothing is told here: MoveTo() tells onPlay itself when the tween
        // begins.
        if (t.begun) Tell(t.onPlay);
    });
}
void Tween::PlayForward() {
    With([](TweenCore& t) { t.backwards = false, t.done = t.position >= t.Total(); });
    Play();
}
void Tween::PlayBackwards() {
    // playing is cleared so that Play() does not return early and onPlay is told for the new
    // direction.
    With([](TweenCore& t) { t.backwards = true, t.done = false, t.playing = false; });
    Play();
}
void Tween::Pause() {
    With([](TweenCore& t) {
        if (std::exchange(t.playing, false)) Tell(t.onPause);
    });
}
void Tween::Rewind() {
    With([](TweenCore& t) {
        // One that has not begun needs no move, and MoveTo() would begin it.
        if (t.begun) t.MoveTo(0, false);
        t.playing = t.done = t.backwards = false;
        Tell(t.onRewind);
    });
}
void Tween::Restart(bool withDelay) {
    With([&](TweenCore& t) {
        if (t.begun) t.MoveTo(0, false);
        // A full waited makes Advance() skip the delay.
        t.waited = withDelay ? 0 : t.delay;
        t.done = t.backwards = t.playing = false;
    });
    Play();
}
void Tween::GoTo(double seconds, bool play) {
    With([&](TweenCore& t) {
        t.waited = t.delay;
        t.MoveTo(seconds);
        t.done = t.position >= t.Total();
        t.playing = play && !t.done;
    });
}
void Tween::Complete(bool tell) {
    With([&](TweenCore& t) {
        if (!t.done) t.Finish(tell);
    });
}
void Tween::Kill(bool complete) {
    if (complete) Complete();
    With([](TweenCore& t) { t.Kill(); });
}

// ---------------------------------------------------------------- all of them
Tweens& TheTweens() {
    static PerRun<Tweens> tweens;
    return *tweens;
}
Tweens::Tweens() {
    tweens_.reserve(500);
    TheFrameLoop().Add(Phase::Tweens, {this, &Tweens::Step});
}
Tween Tweens::Add(std::shared_ptr<TweenCore> core) {
    core->bornInFrame = TheClock().frame;
    return Tween(tweens_.emplace_back(std::move(core)));
}
void Tweens::Step() {
    const Clock& clock = TheClock();
    // Handlers may add tweens, which land beyond count and wait for the next frame. Erasing comes
    // after the loop so that the indexes stay valid.
    const std::size_t count = tweens_.size();
    bool over = false;
    for (std::size_t i = 0; i < count; ++i) {
        TweenCore* tween = tweens_[i].get();
        if (!tween->killed && tween->TargetGone()) tween->Kill();
        if (!tween->killed && tween->bornInFrame != clock.frame) {
            const std::shared_ptr<TweenCore> keep = tweens_[i];
            tween->Advance((tween->unscaled ? clock.unscaledDelta : clock.delta) * tween->timeScale);
        }
        over |= tween->killed;
    }
    if (over) std::erase_if(tweens_, [](const auto& t) { return t->killed; });
}
int Tweens::Each(FunctionRef<bool(const TweenCore&)> wanted, FunctionRef<void(Tween)> act) {
    // Collected first, because act may run handlers that change the list. Nested tweens are left
    // to their sequence.
    std::vector<std::shared_ptr<TweenCore>> found;
    for (const auto& t : tweens_) {
        if (!t->killed && !t->nested && wanted(*t)) found.push_back(t);
    }
    for (auto& t : found) act(Tween(t));
    return static_cast<int>(found.size());
}
// Slot and life are copied, and both must match, so the object itself is not touched when the test
// runs.
static auto Of(const Object& target) {
    return [slot = target.Slot(), life = target.Life()](const TweenCore& t) {
        return t.target.slot == slot && t.target.life == life;
    };
}
int Tweens::Kill(const Object& target, bool complete) {
    return Each(Of(target), [=](Tween t) { t.Kill(complete); });
}
int Tweens::Kill(std::string_view id, bool complete) {
    return Each([=](const TweenCore& t) { return t.id == id; }, [=](Tween t) { t.Kill(complete); });
}
int Tweens::Complete(const Object& target) {
    return Each(Of(target), [](Tween t) { t.Complete(); });
}
int Tweens::Complete(std::string_view id) {
    return Each([=](const TweenCore& t) { return t.id == id; }, [](Tween t) { t.Complete(); });
}
int Tweens::Pause(const Object& target) {
    return Each(Of(target), [](Tween t) { t.Pause(); });
}
int Tweens::Play(const Object& target) {
    return Each(Of(target), [](Tween t) { t.Play(); });
}
bool Tweens::Moving(const Object& target) const {
    // Paused tweens do not count, nor those whose playing was cleared by a sequence.
    const auto of = Of(target);
    return std::any_of(tweens_.begin(), tweens_.end(),
                       [&](const auto& t) { return !t->killed && t->playing && of(*t); });
}

}  // namespace engine
