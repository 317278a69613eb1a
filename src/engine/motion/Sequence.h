#pragma once
#include "engine/motion/Tween.h"

namespace engine {

// Tweens, pauses and calls on one line of time; a sequence may stand in another.
//
//     Sequence s;
//     s.Append(FadeIn(panel)).Join(MoveTo(panel, up, 0.3f)).Wait(0.2).Call({this, &Popup::Shown});
class Sequence : public Tween {
public:
    Sequence();
    Sequence& Append(const Tween& tween);  // after all that stands there
    Sequence& Join(const Tween& tween);    // together with the last appended one
    Sequence& Insert(double at, const Tween& tween);
    Sequence& Wait(double seconds);
    Sequence& Call(Delegate<void()> call);  // after all that stands there
    Sequence& CallAt(double at, Delegate<void()> call);

private:
    class Line;
    Line& TheLine();
};

// A pause that calls when it is over.
Tween After(double seconds, Delegate<void()> call);

}  // namespace engine
