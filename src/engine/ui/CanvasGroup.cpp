/*
 * Enters enabled groups into their boxes, and answers what the groups on an object and above it
 * amount to by one shared walk up the parents.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/ui/RectBox.h"

namespace engine {

void CanvasGroup::OnEnabled() { RectBox::On(Owner()).parts.group = this; }
void CanvasGroup::OnDisabled() {
    RectBox* box = RectBox::Of(Owner());
    if (box && box->parts.group == this) box->parts.group = nullptr;
}

template <class F>
static void EachAbove(const Entity& object, F visit) {  // until it answers false
    for (const Entity* e = &object; e; e = e->Parent()) {
        const RectBox* box = RectBox::Of(*e);
        const CanvasGroup* group = box ? box->parts.group : nullptr;
        // A group that ignores its parents is itself still visited; the walk ends after it.
        if (group && (!visit(*group) || group->ignoresParents)) return;
    }
}
bool CanvasGroup::AllowsUse(const Entity& object) {
    bool allows = true;
    // The assignment is also the answer: the first false ends the walk and so stays. Without
    // groups the result is true.
    EachAbove(object, [&](const CanvasGroup& group) { return allows = group.interactable; });
    return allows;
}
bool CanvasGroup::TakesTouches(const Entity& object) {
    bool takes = true;
    EachAbove(object, [&](const CanvasGroup& group) { return takes = group.blocksTouches; });
    return takes;
}
float CanvasGroup::AlphaOf(const Entity& object) {
    float alpha = 1;
    EachAbove(object, [&](const CanvasGroup& group) {
        alpha *= group.alpha;
        return true;
    });
    return alpha;
}

}  // namespace engine
