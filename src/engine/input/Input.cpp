#include "engine/input/Input.h"

#include "engine/draw/Screen.h"
#include "engine/time/Clock.h"
#include "engine/time/FrameLoop.h"

namespace engine {

Input& TheInput() {
    static PerRun<Input> input;
    return *input;
}

Input::Input() { TheFrameLoop().Add(Phase::Input, {this, &Input::Advance}); }

const Touch* Input::Find(int finger) const {
    const auto found =
        std::find_if(touches_.begin(), touches_.end(), [&](const Touch& t) { return t.finger == finger; });
    return found == touches_.end() ? nullptr : &*found;
}

void Input::SetKeyFingers(std::vector<KeyFinger> fingers) {
    LiftKeyFingers();
    keyFingers_ = std::move(fingers);
}
void Input::UseKeyFingers(bool on) {
    useKeyFingers_ = on;
    if (!on) LiftKeyFingers();
}
void Input::SetTyping(bool on) {
    typing_ = on;
    composing_.clear();
    nextComposing_.clear();
    if (!on) return;
    ++fields_;
    LiftKeyFingers();
}
void Input::LiftKeyFingers() {
    for (const Touch& touch : touches_) {
        if (touch.source.is == FingerSource::Is::Key) ReportUp(touch.source);
    }
}

void Input::ReportKey(Key key, bool down) {
    if (!down || nextComposing_.empty()) keys_.push_back({key, down});
}
void Input::ReportText(std::string_view text) {
    nextText_ += text;
    nextComposing_.clear();  // what was being composed is this text now
}
void Input::ReportComposing(std::string_view text) {
    if (typing_) nextComposing_ = text;
}
void Input::CancelTouches() {
    reports_.clear();  // a finger that was about to come down would count as down for good
    for (const Touch& touch : touches_) reports_.push_back({Report::Is::Cancel, touch.source});
    for (const FingerSource& finger : guarded_) reports_.push_back({Report::Is::Cancel, finger});
}
void Input::Cancel() {
    CancelTouches();
    keys_.clear();
    for (std::size_t key = 0; key < held_.size(); ++key) {
        if (held_[key]) ReportKey(static_cast<Key>(key), false);
    }
}

void Input::Advance() {
    wheel_ = std::exchange(nextWheel_, Vec2(0));
    std::erase_if(touches_, [](const Touch& touch) { return touch.Over(); });
    for (Touch& touch : touches_) {
        touch.phase = TouchPhase::Stationary;
        touch.moved = Vec2(0);
    }
    AdvanceKeys();
    if (Down(kBackKey)) lastPress_ = {};
    if (Down(kBackKey) && closesFirst_ && closesFirst_()) Consume(kBackKey);
    if (std::exchange(tookSeveral_, multiTouchEnabled) && !multiTouchEnabled) EndTouches();
    TakeAll(reports_);
    FollowFirstFinger();
}

// A press shorter than a frame, of a finger or a key, is seen to begin in one and to end in the next. Until then all
// that its finger or key does afterwards waits, in its order.
template <class AnyReport>
void Input::TakeAll(std::vector<AnyReport>& reports) {
    std::vector<AnyReport> later;
    for (const AnyReport& report : std::exchange(reports, {})) {
        const bool waits = std::ranges::find(later, report.source, &AnyReport::source) != later.end();
        if (waits || !Take(report)) later.push_back(report);
    }
    reports = std::move(later);
}

bool Input::Guarded(const Report& report) {
    const bool over = report.is != Report::Is::Down && report.is != Report::Is::Move;
    const auto known = std::find(guarded_.begin(), guarded_.end(), report.source);
    if (known == guarded_.end()) {
        if (report.is != Report::Is::Down || !guard_->TakesFinger(report.at)) return false;
        guarded_.push_back(report.source);
    } else if (over) {
        guarded_.erase(known);
    }
    guard_->Follow(report.source, report.at, over);
    return true;
}
bool Input::Take(const Report& report) {
    if (guard_ && Guarded(report)) return true;
    const auto touch = std::find_if(touches_.begin(), touches_.end(),
                                    [&](const Touch& t) { return t.source == report.source && !t.Over(); });
    if (touch == touches_.end()) {
        if (report.is == Report::Is::Down) Begin(report);
        return true;
    }
    switch (report.is) {
        case Report::Is::Down: return true;  // it is down already
        case Report::Is::Move:
            if (touch->phase == TouchPhase::Began) return false;  // its way begins where it came down
            touch->moved += report.at - touch->position;
            touch->position = report.at;
            if (touch->phase == TouchPhase::Stationary && touch->moved != Vec2(0)) touch->phase = TouchPhase::Moved;
            return true;
        case Report::Is::Up:
        case Report::Is::Cancel:
            if (touch->phase == TouchPhase::Began) return false;
            touch->phase = report.is == Report::Is::Up ? TouchPhase::Ended : TouchPhase::Canceled;
            return true;
        case Report::Is::Lost:
            for (Touch& other : touches_) {
                const bool wasThere = other.phase == TouchPhase::Moved || other.phase == TouchPhase::Stationary;
                if (wasThere && other.source.is == report.source.is) other.phase = TouchPhase::Canceled;
            }
    }
    return true;
}
// A thumb at the edge, or a palm: it has been there for a while, and about where it came down.
bool Input::Rests(const Touch& touch) {
    constexpr double kRest = 0.5;
    constexpr float kSlipInches = 0.1f;
    return TheClock().unscaledTime - touch.since >= kRest &&
           glm::length(touch.position - touch.from) < kSlipInches * TheScreen().dpi;
}
void Input::EndTouches() {
    for (Touch& touch : touches_) {
        if (!touch.Over()) touch.phase = TouchPhase::Canceled;
    }
}
void Input::Begin(const Report& report) {
    const auto isNoTap = [](const Touch& touch) { return touch.Over() || Rests(touch); };
    if (!multiTouchEnabled) {
        if (!std::ranges::all_of(touches_, isNoTap)) return;
        EndTouches();
    }
    int finger = 0;
    while (Find(finger)) ++finger;
    lastPress_ = {report.at, TheClock().unscaledTime};
    touches_.push_back(
        {finger, TouchPhase::Began, report.at, Vec2(0), ++presses_, report.source, lastPress_.at, lastPress_.when});
}

// What asks for a mouse gets the first finger.
void Input::FollowFirstFinger() {
    constexpr auto button = static_cast<std::size_t>(Key::MouseLeft);
    const Touch* first = Find(0);
    if (first) mouse_ = first->position;
    down_[button] = first && first->phase == TouchPhase::Began;
    up_[button] = first && first->Over();
    held_[button] = first && !first->Over();
}

void Input::AdvanceKeys() {
    text_ = std::exchange(nextText_, {});
    composing_ = nextComposing_;
    if (guard_ && !text_.empty() && guard_->TakesText(text_)) text_.clear();
    down_.reset();
    up_.reset();
    typed_.reset();
    TakeAll(keys_);
}
bool Input::Take(const KeyReport& report) {
    const auto [key, down] = report;
    const std::size_t i = Index(key);
    if (!down && down_[i]) return false;
    if (guard_ && guard_->TakesKey(key, down) && down) return true;
    if (down) typed_.set(i);
    if (held_[i] == down) return true;
    held_[i] = down;
    (down ? down_ : up_).set(i);
    TouchByKey(key, down);
    return true;
}
void Input::TouchByKey(Key key, bool down) {
    const FingerSource source{FingerSource::Is::Key, static_cast<std::int64_t>(key)};
    if (!down) return ReportUp(source);
    if (!useKeyFingers_ || typing_) return;
    for (const KeyFinger& finger : keyFingers_) {
        if (finger.key == key && finger.point) ReportDown(source, finger.point());
    }
}

}  // namespace engine
