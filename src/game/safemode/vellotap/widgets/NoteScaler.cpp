#include "game/safemode/vellotap/widgets/NoteScaler.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/Entity.h"

namespace game::vellotap {

void NoteScaler::ScaleToTargetSize() {
    const auto* shown = Owner().Get<engine::SpriteRenderer>();
    if (!shown || !shown->sprite) return;
    const engine::Vec2 size = shown->sprite->Size();
    const float factor = targetSize / std::max(size.x, size.y);
    Owner().SetLocalScale({factor * static_cast<float>(_dicScaleX), factor, 1});
}

}  // namespace game::vellotap
