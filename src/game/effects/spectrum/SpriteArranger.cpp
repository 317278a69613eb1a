/*
 * The column is rebuilt from scratch: the owner's children are destroyed, then the template's
 * entity is copied once per place. A missing template returns before anything is destroyed, so the
 * old column survives.
 */
#include "game/effects/spectrum/SpriteArranger.h"

#include <fmt/format.h>

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/World.h"
#include "game/kit/logging/LogV2.h"
#include "game/ui/TovHelpers.h"

namespace game {

void SpriteArranger::Arrange() const {
    if (!spriteTemplate) return LogV2::LogWarning("[SpriteArranger] There is no sprite template.");
    for (engine::Entity* child : Owner().Children()) engine::Destroy(*child);
    const float step = spriteSize.y + spacing;
    for (int i = 0; i < count; ++i) {
        engine::Entity& object = engine::Copy(spriteTemplate->Owner(), &Owner());
        object.name = fmt::format("Sprite_{:02}", i);
        // Half the steps lie above the owner and half below: 5 sprites of height 1 with spacing
        // 0.2 run from 2.4 down to -2.4.
        object.SetLocalPosition({0, step * (static_cast<float>(count - 1) / 2 - static_cast<float>(i)), 0});
        auto& sprite = *object.Get<engine::SpriteRenderer>();
        sprite.mode = engine::SpriteMode::Sliced;
        sprite.size = spriteSize;
    }
    LogV2::Log(fmt::format("[SpriteArranger] Arranged {0} vertical sprites (Sliced Mode).", count));
}

}  // namespace game
