/*
 * Picks one entry on the first frame and copies it below this object.
 */
#include "game/effects/designer/objects/CopyRandomObject.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/RectBox.h"
#include "game/effects/Showing.h"

namespace game {

void CopyRandomObject::OnFirstFrame() {
    if (objectsToClone.empty()) return engine::LogError("No objects to clone!");
    const auto& chosen = EffectChance().Pick(objectsToClone);
    // An empty entry can be picked too, and then nothing is copied.
    if (!chosen) return;
    engine::Entity& copy = engine::Copy(*chosen, &Owner());
    // A copy without a RectBox is laid exactly onto its parent; one with a RectBox keeps its own
    // placement.
    if (!engine::RectBox::Of(copy)) {
        copy.SetLocalPosition(engine::Vec3(0));
        copy.SetLocalAngles(engine::Vec3(0));
        copy.SetLocalScale(engine::Vec3(1));
    }
    copy.SetActive(true);
}

}  // namespace game
