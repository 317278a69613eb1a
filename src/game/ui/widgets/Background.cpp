/*
 * Replaces the sprite of the image beside it on the first frame; without an image or a configured
 * sprite, nothing is changed.
 */
#include "game/ui/widgets/Background.h"

#include "engine/draw/Sprite.h"
#include "engine/ui/Image.h"
#include "game/config/app/GameInfo.h"
#include "game/kit/Singleton.h"

namespace game {

void Background::OnFirstFrame() {
    auto* image = Owner().Get<engine::Image>();
    const engine::Ref<engine::Sprite> sprite = Singleton::GameInfo().SplashBackgroundSprite();
    if (image && sprite) image->sprite = sprite;
}

}  // namespace game
