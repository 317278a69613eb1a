#include "game/songlists/stars/StarSongCardSprite.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/PictureTweens.h"
#include "engine/motion/TweenValue.h"
#include "game/tiles/EffectPlayer.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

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

void StarSongCardSprite::SetupStateForAnimation() { Show(StarStatus::Inactive); }

void StarSongCardSprite::Show(StarStatus status) {
    icon->sprite = status == StarStatus::Inactive ? starNormal
                   : status == StarStatus::Active ? starActive
                                                  : crownActive;
}

void StarSongCardSprite::Put(float scale, float alpha) {
    icon->Owner().SetLocalScale(Vec3(scale));
    icon->color.a = alpha;
}

Sequence StarSongCardSprite::GetAnimStarAppear(Delegate<void()> onComplete) {
    return Appear(StarStatus::Active, std::move(onComplete));
}
Sequence StarSongCardSprite::GetAnimCrownAppear(Delegate<void()> onComplete) {
    return Appear(StarStatus::Crown, std::move(onComplete));
}

Sequence StarSongCardSprite::Appear(StarStatus as, Delegate<void()> onComplete) {
    TheTweens().Kill(*icon, true);
    if (starState0) {
        starState0->sprite = icon->sprite;
        starState0->Owner().SetActive(true);
    }
    Show(as);
    Put(_appearScale, 0);
    if (appearEffect) appearEffect->Play();
    const auto settle = [this] {
        Put(1, 1);
        if (starState0) starState0->Owner().SetActive(false);
    };
    Sequence drop;
    drop.Append(ScaleTo(icon->Owner(), Vec3(1), _appearDuration).SetEase(_appearEase))
        .Join(FadeTo(*icon, 1, _appearDuration).SetEase(Ease::Linear))
        .Call(std::move(onComplete));
    drop.SetTarget(*icon).OnKill({*this, settle});
    return drop;
}

}  // namespace game
