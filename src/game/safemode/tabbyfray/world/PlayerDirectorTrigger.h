#pragma once
#include "engine/motion/timelines/Timeline.h"

namespace game::tabbyfray {

// Plays a cut-scene when the hero comes by. Whoever is bound to its end also decides when the command loop goes on.
class PlayerDirectorTrigger final : public engine::Component {
public:
    engine::Ref<engine::Timeline> director;
    engine::Event<> OnAnimEnd;
    DESCRIBED(PlayerDirectorTrigger, director, OnAnimEnd)

private:
    void OnContactEnter(const engine::Contact& contact) override;
    void OnStopped();
    void GoOn();
    bool _isTriggered = false;
};

}  // namespace game::tabbyfray
