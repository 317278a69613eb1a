#pragma once
#include "game/kit/signals/Listener.h"

namespace engine {
class Animator;
class ScrollView;
}  // namespace engine

namespace game {

// Triggers "show" while more of a list lies below, and "hide" near its end.
class ScrollViewHint : public Listener {
public:
    engine::Ref<engine::ScrollView> scroll;
    engine::Ref<engine::Animator> anmtor;
    std::string curr_state = "hide";
    DESCRIBED(ScrollViewHint, scroll, anmtor, curr_state)

private:
    void OnEnabled() override;
    void OnScrolled(engine::Vec2);
};

}  // namespace game
