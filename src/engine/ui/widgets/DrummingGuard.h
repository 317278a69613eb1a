#pragma once
#include "engine/input/PressGate.h"
#include "engine/scene/Component.h"

namespace engine {

// For a question that opens where somebody was just playing: fingers that still drum there must not answer it unread.
// All that can be tapped on its object and below takes no press until the question has stood for half a second in which
// no finger came down.
class DrummingGuard final : public Component, public IPressGate {
public:
    Ref<Entity> answer;  // taps on it are no drumming, or who hammers on it would never get it
    bool TakesPress() override { return isQuiet_; }
    DESCRIBED(DrummingGuard, answer)

private:
    void OnEnabled() override;
    void OnFrame() override;
    double drummedAt_ = 0;
    bool isQuiet_ = false;  // once it is, every tap counts
};

}  // namespace engine
