/*
 * Lays tweens and calls out on one line of time and plays them as a single tween. Sequence is a
 * handle that works out start times; Line holds the items sorted by start and moves them. A tween
 * that is put in stops moving by itself and from then on follows the line's position, forwards or
 * backwards.
 */
#include "engine/motion/Sequence.h"

#include "engine/base/Log.h"

namespace engine {

class Sequence::Line : public TweenCore {
public:
    struct Item {
        double start;
        std::shared_ptr<TweenCore> tween;  // none: `call` is made
        Delegate<void()> call;
        double End() const { return start + (tween ? tween->Total() : 0); }
    };

    Line() { ease = Ease::Linear; }
    double Duration() const override { return length_; }

    void Put(double at, const Tween& tween) {
        if (!tween.Active()) return;
        TweenCore& core = *tween.Core();
        core.nested = true;  // from now on only this line moves it
        core.playing = false;
        if (core.loops < 0) core.loops = 1;  // what never ends cannot stand in a line
        // The delay becomes part of the start: put at 1 with a delay of 0.5, it starts at 1.5.
        at += std::exchange(core.delay, 0);
        Put({at, tween.Core(), {}});
    }
    void Put(Item item) {
        length_ = std::max(length_, item.End());
        // Items with the same start stay in the order they were added.
        const auto place = std::upper_bound(items_.begin(), items_.end(), item.start,
                                            [](double t, const Item& i) { return t < i.start; });
        items_.insert(place, std::move(item));
    }
    void Lengthen(double seconds) { length_ += seconds; }
    double last = 0;  // where the last appended one begins

protected:
    void Play(double from, double to, int, bool tell) override {
        // Handlers may add to a line that plays; they see the line as it was when the step began.
        const std::vector<Item> items = items_;
        const bool instant = length_ == 0;
        const auto pass = [&](const Item& item) {
            if (killed) return;
            if (item.tween) {
                const double total = item.tween->Total();
                const double end = to >= item.End() ? total : std::clamp(to - item.start, 0.0, total);
                const bool crossed = Crosses(item.start, from, to) || Crosses(item.End(), from, to);
                // A tween is moved only if its place changes, so one already at its end is left
                // alone. One without length has no place to change and is moved when the step
                // crosses it.
                if (end != std::clamp(from - item.start, 0.0, total) || (total == 0 && (crossed || instant)))
                    item.tween->MoveTo(end, tell);
            } else if (tell && (instant || Crosses(item.start, from, to))) {
                try {
                    if (item.call) item.call();
                } catch (const std::exception& e) { LogError(std::string("a call of a sequence failed: ") + e.what()); }
            }
        };
        if (from <= to) std::for_each(items.begin(), items.end(), pass);
        else std::for_each(items.rbegin(), items.rend(), pass);
    }
    // Puts the tweens back to their start without telling handlers, in reverse, so that where two
    // move the same value the earlier one's start is what remains.
    void BeginLoop() override {
        for (auto item = items_.rbegin(); item != items_.rend(); ++item) {
            if (item->tween && item->tween->begun) item->tween->MoveTo(0, false);
        }
    }

private:
    // The end of a step belongs to it and its start does not: a mark at 1 is met by 0.9 to 1 and
    // not again by 1 to 1.1. A mark at 0 is the exception, met by the step that leaves 0.
    static bool Crosses(double mark, double from, double to) {
        if (from < to) return (from < mark || (from == 0 && mark == 0)) && mark <= to;
        return to <= mark && mark < from;
    }
    std::vector<Item> items_;
    double length_ = 0;
};

Sequence::Sequence() : Tween(TheTweens().Add(std::make_shared<Line>())) {}
Sequence::Line& Sequence::TheLine() { return static_cast<Line&>(*Core()); }

Sequence& Sequence::Append(const Tween& tween) {
    Line& line = TheLine();
    line.last = line.Duration();
    line.Put(line.last, tween);
    return *this;
}
Sequence& Sequence::Join(const Tween& tween) {
    TheLine().Put(TheLine().last, tween);
    return *this;
}
Sequence& Sequence::Insert(double at, const Tween& tween) {
    TheLine().Put(at, tween);
    return *this;
}
Sequence& Sequence::Wait(double seconds) {
    // A Join() after this starts together with the pause.
    TheLine().last = TheLine().Duration();
    TheLine().Lengthen(seconds);
    return *this;
}
Sequence& Sequence::Call(Delegate<void()> call) { return CallAt(TheLine().Duration(), std::move(call)); }
Sequence& Sequence::CallAt(double at, Delegate<void()> call) {
    TheLine().Put({at, nullptr, std::move(call)});
    return *this;
}

Tween After(double seconds, Delegate<void()> call) {
    Sequence s;
    s.Wait(seconds).Call(std::move(call));
    return s;
}

}  // namespace engine
