#include "game/ui/images/LoadABImage.h"

#include "engine/ui/Image.h"

namespace game {
namespace {

using SpriteRef = engine::Ref<engine::Sprite>;

}  // namespace

void LoadABImage::OnFirstFrame() {
    if (!img) img = Owner().Get<engine::Image>();
    Request<engine::Sprite>([this](const SpriteRef& loaded) {
        if (img) img->sprite = loaded;
    });
}

}  // namespace game
