#include "game/ui/images/LoadABSprite.h"

#include "engine/draw/SpriteRenderer.h"

namespace game {
namespace {

using SpriteRef = engine::Ref<engine::Sprite>;

}  // namespace

void LoadABSprite::OnFirstFrame() {
    if (!sprite) sprite = Owner().Get<engine::SpriteRenderer>();
    Request<engine::Sprite>([this](const SpriteRef& loaded) {
        if (sprite) sprite->sprite = loaded;
    });
}

}  // namespace game
