#pragma once
#include "engine/scene/Component.h"

namespace engine {

// Fades and locks all that is on its object and below it.
class CanvasGroup final : public Component {
public:
    float alpha = 1;
    bool interactable = true;     // controls react
    bool blocksTouches = true;    // fingers meet it; otherwise they meet what lies behind
    bool ignoresParents = false;  // groups above do not count

    static bool AllowsUse(const Entity& object);     // all groups that count are interactable
    static bool TakesTouches(const Entity& object);  // all that count let fingers meet it
    static float AlphaOf(const Entity& object);

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(CanvasGroup, alpha, interactable, blocksTouches, ignoresParents)
};

}  // namespace engine
