#pragma once
#include "game/effects/designer/Tools.h"

namespace game {

// Shows the next of its objects on a tap, through a copy of a template that shows both in its children "bg_before"
// and "bg_after".
class SwitchBackgroundWithTransition : public TappedComponent {
public:
    Objects objectPool;
    engine::Ref<engine::Entity> transitionTemplate;
    std::size_t currentObject = 0;
    DESCRIBED(SwitchBackgroundWithTransition, objectPool, transitionTemplate)

private:
    void OnTap() override;
    engine::Routine ShowLater();
};

}  // namespace game
