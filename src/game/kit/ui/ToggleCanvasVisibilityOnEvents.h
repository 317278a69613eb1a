#pragma once
#include "engine/scene/Component.h"

namespace game {

// Shows and hides a canvas while its object stays active, so that scroll positions and the like are kept.
class ToggleCanvasVisibilityOnEvents : public engine::Component {
public:
    virtual void Reveal() { Show(true); }
    virtual void Hide() { Show(false); }
    DESCRIBED(ToggleCanvasVisibilityOnEvents, Reveal, Hide)

private:
    void Show(bool on);
};

}  // namespace game
