#include "game/liveops/lavaquest/widgets/SpriteFitRectTransform.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/RectBox.h"

namespace game {

void SpriteFitRectTransform::UpdateSize() const {
    const engine::RectBox* box = _rect ? _rect.Get() : engine::RectBox::Of(Owner());
    auto* renderer = _spriteRenderer ? _spriteRenderer.Get() : Owner().Get<engine::SpriteRenderer>();
    if (!box || !renderer || !renderer->sprite) return;
    renderer->mode = engine::SpriteMode::Sliced;  // a simple one keeps its own size
    renderer->size = SizeIn(box->Size(), renderer->sprite->Size());
}

engine::Vec2 SpriteFitRectTransform::SizeIn(engine::Vec2 box, engine::Vec2 sprite) const {
    return sprite * std::min(box.x / sprite.x, box.y / sprite.y);
}

}  // namespace game
