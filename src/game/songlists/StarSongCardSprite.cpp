#include "game/songlists/StarSongCardSprite.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "game/effects/EffectPlayer.h"
#include "game/ui/states/VisualState.h"

namespace game {

void StarSongCardSprite::UpdateState(StarStatus status, const std::string& difficulty) {
    if (visualState) visualState->SetState(difficulty);
    if (starState0) starState0->Owner().SetActive(false);
    Show(status);
}

void StarSongCardSprite::InitWarmup() {
    if (!appearEffect) return;
    appearEffect->Play();
    appearEffect->Clear();
}

void StarSongCardSprite::SetupStateForAnimation() {
    if (!starState0) return;
    starState0->sprite = starNormal;
    starState0->Owner().SetActive(true);
}

void StarSongCardSprite::Show(StarStatus status) {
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
    Show(as);
    if (appearEffect) appearEffect->Play();
    engine::Entity& star = icon->Owner();
    engine::TheTweens().Kill(star, true);
    star.SetLocalScale(engine::Vec3(0.2f, 0.2f, 1));
    const auto done = [this, onComplete] {
        if (onComplete) onComplete();
        if (starState0) starState0->Owner().SetActive(false);
    };
    return engine::ScaleTo(star, engine::Vec3(1), 0.5).SetEase(engine::Ease::OutBack, 3).OnComplete({*this, done});
}

}  // namespace game
