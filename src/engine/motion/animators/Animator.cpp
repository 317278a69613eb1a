/*
 * Plays the states of a controller: Step feeds Update, which moves the current clip, looks for an
 * open way out of its state, blends into the next one and reports left and entered. way_ and next_
 * are set only during such a blend, and the state pointers lead into the controller. Marks and
 * reports may change the animator while it is being updated, so jumps_ is raised on disabling,
 * beginning and PlayFrom. Code that calls out compares it afterwards and stops if it differs.
 */
#include "engine/motion/animators/Animator.h"

#include "engine/base/Log.h"
#include "engine/motion/Movers.h"
#include "engine/motion/animators/BoundClip.h"

namespace engine {

// Returned by reference, so it must outlive the call.
static const std::string kNone;

// ---------------------------------------------------------------- what it is told
void Animator::OnEnabled() {
    Movers<Animator>::All().Add(*this);
    Begin();
}
void Animator::OnDisabled() {
    Movers<Animator>::All().Remove(*this);
    now_ = next_ = {};
    way_ = nullptr;
    ++jumps_;
}
void Animator::SetController(Ref<AnimatorController> controller) {
    if (controller == controller_ && controller) return;
    controller_ = controller;
    if (Active()) Begin();
}
// Starts over in the first state, without reporting it. Values set earlier are lost, as the
// controller's own replace them.
void Animator::Begin() {
    clips_.clear();
    values_.clear();
    now_ = next_ = {};
    way_ = nullptr;
    ++jumps_;
    if (!controller_ || controller_->states.empty()) return;
    clips_.resize(controller_->states.size());
    for (const auto& [name, number] : controller_->values) values_[name].number = number;
    now_ = Enter(0, 0);
    Show();
}

// Conditions read it as 1 until it is reset or a way that asks for it is taken.
void Animator::SetTrigger(std::string name) { values_[std::move(name)] = {1, true}; }
void Animator::ResetTrigger(std::string name) { values_.erase(name); }
void Animator::SetValue(std::string name, double number) { values_[std::move(name)] = {number, false}; }
double Animator::Value(const std::string& name) const {
    const auto found = values_.find(name);
    return found == values_.end() ? 0 : found->second.number;
}

// During a transition even the current state is played anew, which ends the blend.
void Animator::Play(std::string state) {
    if (!IsIn(state) || InTransition()) PlayFrom(std::move(state), 0);
}
void Animator::PlayFrom(std::string state, float part) {
    if (!controller_ || !Active()) return;
    const int found = controller_->Find(state);
    if (found < 0) return LogWarning("the animator of " + Owner().name + " has no state " + state);
    const AnimatorState* before = now_.state;
    next_ = {};
    way_ = nullptr;
    const std::uint32_t jump = ++jumps_;
    now_ = Enter(found, part);
    // Shown before the reports, so that handlers find the new state in place. If one of them jumps
    // again, the report of this state is skipped.
    Show();
    if (!before || !Leave(*before) || jump != jumps_) return;
    entered(now_.state->name);
}

// ---------------------------------------------------------------- what it says
const std::string& Animator::State() const { return controller_ && now_.state ? now_.state->name : kNone; }
const std::string& Animator::NextState() const { return controller_ && next_.state ? next_.state->name : kNone; }
bool Animator::IsIn(std::string_view state) const {
    if (!controller_ || !now_.state) return false;
    const int found = controller_->Find(state);
    return found >= 0 && &controller_->states[static_cast<std::size_t>(found)] == now_.state;
}
// Not wrapped for loops: 2.25 is a quarter into the third round.
double Animator::StateTime() const { return now_.part; }
float Animator::StateSeconds() const { return controller_ && now_.state ? now_.state->clip.seconds : 0; }

// ---------------------------------------------------------------- its steps
void Animator::Step(const Clock& clock) { Update(unscaled ? clock.unscaledDelta : clock.delta); }

// Binds a clip on first use and keeps it for later visits; nothing is shown or called yet.
Animator::Playing Animator::Enter(int state, float part) {
    const auto i = static_cast<std::size_t>(state);
    const AnimatorState& entered = controller_->states[i];
    if (!clips_[i]) clips_[i] = std::make_shared<BoundClip>(entered.clip, Owner());
    return {&entered, clips_[i], part};
}

// In parts of the clip per second: speed 1 and a clip of 0.5 seconds give 2. A speedBy value that
// was not set counts as 0, so the clip stands still.
double Animator::Rate(const Playing& playing) const {
    const AnimatorState& state = *playing.state;
    const double factor = state.speedBy.empty() ? 1 : Value(state.speedBy);
    return state.speed * factor / std::max(state.clip.seconds, 1e-4f);
}

bool Animator::IsOpen(const AnimatorWay& way) const {
    return std::ranges::all_of(way.when, [&](const AnimatorCondition& c) { return c.Holds(Value(c.value)); });
}
// The first way that opens within the time; `wait` is how long that takes, `until` the part of the clip by then.
const AnimatorWay* Animator::FindWay(float seconds, float& wait, double& until) const {
    until = now_.part;
    const auto hasTrigger = [&](const AnimatorWay& way) {
        return std::ranges::any_of(way.when, [&](const AnimatorCondition& c) {
            const auto found = values_.find(c.value);
            return found != values_.end() && found->second.isTrigger;
        });
    };
    for (const AnimatorWay& way : controller_->fromAny) {
        const int to = controller_->Find(way.to);
        const bool isHere = to >= 0 && &controller_->states[static_cast<std::size_t>(to)] == now_.state;
        // A way into the current state needs a trigger, which Take uses up; a lasting number would
        // restart the state again and again.
        if (to < 0 || !IsOpen(way) || way.when.empty() || (isHere && !hasTrigger(way))) continue;
        wait = 0;
        return &way;
    }
    const double rate = Rate(now_);
    const AnimatorWay* found = nullptr;
    for (const AnimatorWay& way : now_.state->ways) {
        if (!IsOpen(way) || controller_->Find(way.to) < 0) continue;
        float own = 0;
        double at = now_.part;
        if (way.after || way.when.empty()) {
            at = way.after.value_or(1);
            // With after at 0.25 and the part at 2.6, this gives 0.25 + 3 = 3.25.
            if (now_.state->clip.loops && at <= 1 && now_.part > at) at += std::ceil(now_.part - at);  // in every round
            if (at <= now_.part) {
                at = now_.part;
            } else {
                // When the clip stands still, runs backwards or follows a value, the moment cannot
                // be foreseen.
                if (rate <= 0 || !now_.state->timeBy.empty()) continue;
                own = static_cast<float>((at - now_.part) / rate);
            }
        }
        // On a tie the earlier way in the list wins.
        if (own > seconds || (found && own >= wait)) continue;
        found = &way;
        wait = own;
        until = at;
    }
    return found;
}

void Animator::Update(float seconds) {
    const std::uint32_t jump = jumps_;
    float left = seconds * speed;
    // One step may run through several states; the limit ends a circle of ways that take no time.
    for (int changes = 0; controller_ && now_.state && changes < 100; ++changes) {
        if (!next_.state) {
            float wait = 0;
            double until = 0;
            const AnimatorWay* way = FindWay(std::max(left, 0.0f), wait, until);
            if (way) Pass(now_, until);  // exactly there: what stands at the end is called
            else MoveBy(now_, left);
            // A called mark may have replaced the controller and its ways, so this check must come
            // before Take.
            if (jump != jumps_) return;
            if (!way) break;
            left -= wait;
            Take(*way);
        }
        // With 0.05 seconds of the blend to go and 0.1 left, the other 0.05 is spent in the new
        // state.
        const float step = std::clamp(way_->seconds - passed_, 0.0f, std::max(left, 0.0f));
        passed_ += step;
        left -= step;
        const bool isOver = passed_ >= way_->seconds;
        if (step > 0) {
            MoveBy(now_, step);
            if (jump != jumps_) return;
            MoveBy(next_, step);
            if (jump != jumps_) return;
        }
        if (!isOver) break;
        if (!Arrive()) return;
    }
    if (controller_ && now_.state) Show();
}

void Animator::Take(const AnimatorWay& way) {
    for (const AnimatorCondition& c : way.when) {
        const auto found = values_.find(c.value);
        if (found != values_.end() && found->second.isTrigger) values_.erase(found);
    }
    way_ = &way;
    passed_ = 0;
    next_ = Enter(controller_->Find(way.to), way.from);
    // Show calls Recall on this clip during the blend, so Remember has to come first.
    next_.clip->Remember();
}
bool Animator::Arrive() {
    const AnimatorState* before = now_.state;
    now_ = std::exchange(next_, {});
    way_ = nullptr;
    const std::uint32_t jump = jumps_;
    if (!Leave(*before) || jump != jumps_) return false;
    entered(now_.state->name);
    return !Ended() && jump == jumps_;
}
bool Animator::Leave(const AnimatorState& state) {
    const std::uint32_t jump = jumps_;
    // Copied, because the calls below may replace the controller that owns the state.
    const std::string name = state.name;
    if (!state.leaving.empty()) {
        AnimationClip calls;
        for (const std::string& call : state.leaving) calls.marks.push_back({0, call});
        BoundClip(calls, Owner()).Pass(0, 0, true, [&] { return !Ended() && jump == jumps_; });
        if (Ended() || jump != jumps_) return false;
    }
    left(name);
    return !Ended() && jump == jumps_;
}

void Animator::MoveBy(Playing& playing, float seconds) {
    const std::string& by = playing.state->timeBy;
    // A timeBy value is the part itself, whatever the speed and the length of the clip.
    Pass(playing, by.empty() ? playing.part + seconds * Rate(playing) : Value(by));
}
bool Animator::Pass(Playing& playing, double to) {
    if (!playing.state->clip.loops) to = std::max(to, 0.0);
    // Stored before the marks are called, so that what they call reads the new time.
    const double from = std::exchange(playing.part, to);
    const bool isNew = std::exchange(playing.isNew, false);
    const std::shared_ptr<BoundClip> clip = playing.clip;  // may be dropped by what it calls
    const std::uint32_t jump = jumps_;
    // Lets what the marks call find the objects in the pose of the new part.
    if (from != to && !playing.state->clip.marks.empty()) Show();
    clip->Pass(from, to, isNew, [&] { return !Ended() && jump == jumps_; });
    return !Ended() && jump == jumps_;
}

void Animator::Show() const {
    if (!next_.state) return now_.clip->Show(now_.part);
    next_.clip->Recall();
    now_.clip->Show(now_.part);
    // After 0.05 of 0.2 seconds the next clip weighs 0.25; with a way of no length it weighs 1.
    next_.clip->Show(next_.part, way_->seconds > 0 ? passed_ / way_->seconds : 1);
}

}  // namespace engine
