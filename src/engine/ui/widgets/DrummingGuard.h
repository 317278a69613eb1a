#pragma once
#include "engine/input/Input.h"
#include "engine/input/PressGate.h"
#include "engine/scene/Component.h"

namespace engine {

struct IPointerClick;

// For a question that opens where somebody was just playing: fingers that still drum there must not answer it unread.
// All that can be tapped on its object and below takes no press until the question has stood for half a second in which
// no finger came down. Only who taps one button again and again, in one lane, means it, and is heard after half a
// second: now high, now low on a tall one is all the same, as lanes lie side by side.
class DrummingGuard final : public Component, public IPressGate {
public:
    Ref<Entity> refusal;  // a button that gives up what was won: it may lie where one finger drums on, and so waits
    bool TakesPress() override;
    DESCRIBED(DrummingGuard, refusal)

private:
    void OnEnabled() override;
    void OnFrame() override;
    void Listen();
    const IPointerClick* AnswerAt(Vec2 place) const;
    Input::Press last_;  // before this frame
    double drummedAt_ = 0;
    bool isQuiet_ = false;  // once it is, every tap counts
};

}  // namespace engine
