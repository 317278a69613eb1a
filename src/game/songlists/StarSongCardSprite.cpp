#include "game/songlists/StarSongCardSprite.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "game/effects/EffectPlayer.h"

namespace game {

void StarSongCardSprite::UpdateState(StarStatus status) {
    icon->sprite = status == StarStatus::Inactive ? starNormal
                   : status == StarStatus::Active ? starActive
                                                  : crownActive;
}

engine::Tween StarSongCardSprite::GetAnimStarAppear(engine::Delegate<void()> onComplete) {
    return Appear(StarStatus::Active, std::move(onComplete));
}
engine::Tween StarSongCardSprite::GetAnimCrownAppear(engine::Delegate<void()> onComplete) {
    return Appear(StarStatus::Crown, std::move(onComplete));
}

engine::Tween StarSongCardSprite::Appear(StarStatus as, engine::Delegate<void()> onComplete) {
    UpdateState(as);
    if (appearEffect) appearEffect->Play();
    engine::Entity& star = icon->Owner();
    engine::TheTweens().Kill(star, true);
    star.SetLocalScale(engine::Vec3(0.2f, 0.2f, 1));
    engine::Tween appearing = engine::ScaleTo(star, engine::Vec3(1), 0.5);
    return appearing.SetEase(engine::Ease::OutBack, 3).OnComplete(std::move(onComplete));
}

}  // namespace game
