#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class EffectPlayer;

enum class StarStatus : int { Active = 0, Inactive = 1, Crown = 2 };

// A star in the world: not earned yet, earned, or become a crown.
class StarSongCardSprite : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> icon;
    engine::Ref<engine::Sprite> starNormal, starActive, crownActive;
    engine::Ref<EffectPlayer> appearEffect;

    void UpdateState(StarStatus status);
    engine::Tween GetAnimStarAppear(engine::Delegate<void()> onComplete);
    engine::Tween GetAnimCrownAppear(engine::Delegate<void()> onComplete);

    DESCRIBED(StarSongCardSprite, icon, starNormal, starActive, crownActive, appearEffect)

private:
    engine::Tween Appear(StarStatus as, engine::Delegate<void()> onComplete);
};

}  // namespace game
