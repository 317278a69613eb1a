#pragma once
#include "engine/motion/Tween.h"
#include "game/songlists/StarGroupUI.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class EffectPlayer;
class VisualState;

// A star in the world: not earned yet, earned, or become a crown.
class StarSongCardSprite : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> icon;
    engine::Ref<engine::SpriteRenderer> starState0;  // the empty place, below a star that appears
    engine::Ref<VisualState> visualState;            // its states are named after difficulties
    engine::Ref<engine::Sprite> starNormal, starActive, crownActive;
    engine::Ref<EffectPlayer> appearEffect;

    void UpdateState(StarStatus status, const std::string& difficulty);
    void InitWarmup();
    void SetupStateForAnimation();
    engine::Tween GetAnimStarAppear(engine::Delegate<void()> onComplete);
    engine::Tween GetAnimCrownAppear(engine::Delegate<void()> onComplete);

    DESCRIBED(StarSongCardSprite, icon, starState0, visualState, starNormal, starActive, crownActive, appearEffect)

private:
    void Show(StarStatus status);
    engine::Tween Appear(StarStatus as, engine::Delegate<void()> onComplete);
};

}  // namespace game
