/*
 * Restarts the bubble from its first size and full opacity, ending earlier tweens that would fight
 * the new ones. Swelling takes half of Duration, fading all of it.
 */
#include "game/safemode/merrowin/stage/MerrowinHitResultEffect.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/PictureTweens.h"

namespace game::merrowin {

void MerrowinHitResultEffect::PlayEffect() {
    engine::TheTweens().Kill(*bubble);
    engine::TheTweens().Kill(*spriteRenderer);
    bubble->SetLocalScale(engine::Vec3(startScale));
    spriteRenderer->color.a = 1;
    engine::ScaleTo(*bubble, endScale, Duration * 0.5).SetEase(engine::Ease::OutBack);
    engine::FadeTo(*spriteRenderer, 0, Duration).SetEase(engine::Ease::InOutSine);
}

}  // namespace game::merrowin
