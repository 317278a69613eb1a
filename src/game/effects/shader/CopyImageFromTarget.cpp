/*
 * Each frame copies the picture of another object onto this one, adding the matching renderer or
 * image here when it is missing. A sprite renderer on the source wins over an image.
 */
#include "game/effects/shader/CopyImageFromTarget.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Image.h"

namespace game {

void CopyImageFromTarget::OnFrame() {
    if (!sourceObject) return;
    if (const auto* source = sourceObject->Get<engine::SpriteRenderer>()) {
        auto& own = Owner().GetOrAdd<engine::SpriteRenderer>();
        own.sprite = source->sprite;
        own.flipX = source->flipX;
        own.flipY = source->flipY;
    } else if (const auto* image = sourceObject->Get<engine::Image>()) {
        Owner().GetOrAdd<engine::Image>().sprite = image->sprite;
    }
}

}  // namespace game
