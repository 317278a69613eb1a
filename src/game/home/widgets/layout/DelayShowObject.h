#pragma once

namespace engine {
class Animator;
}  // namespace engine

namespace game {

// Starts the animation of its object a moment after that is shown.
class DelayShowObject : public engine::Component {
public:
    float time_delay = 0.1f;
    engine::Ref<engine::Animator> focusAnm;

    void DelayShowTime() const;
    DESCRIBED(DelayShowObject, time_delay, focusAnm, DelayShowTime)

private:
    void OnEnabled() override { Start(PlayLater()); }
    engine::Routine PlayLater();
};

}  // namespace game
