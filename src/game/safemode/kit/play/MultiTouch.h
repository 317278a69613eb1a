#pragma once
#include "engine/scene/Component.h"

namespace game::safemode {

// Lets several fingers touch at once while its object is there, for players who drum with two thumbs. Menus take one
// finger at a time: a pause, as the game's time stands still, and others that come over a play by a MultiTouch of their
// own, which does not allow it. The one that came last decides.
class MultiTouch final : public engine::Component {
public:
    bool allowed = true;
    DESCRIBED(MultiTouch, allowed)

private:
    void OnEnabled() override;
    void OnFrame() override { Decide(); }
    void OnDisabled() override;
    static void Decide();
};

}  // namespace game::safemode
