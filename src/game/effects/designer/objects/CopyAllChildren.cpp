/*
 * Copies the direct children of the source once, on the first frame; without a source it only logs
 * an error.
 */
#include "game/effects/designer/objects/CopyAllChildren.h"

#include "engine/base/Log.h"
#include "engine/scene/World.h"

namespace game {

void CopyAllChildren::OnFirstFrame() {
    if (!objectToCopy) return engine::LogError("No object to copy!");
    for (const engine::Entity* child : objectToCopy->Children()) engine::Copy(*child, &Owner());
}

}  // namespace game
