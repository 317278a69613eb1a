#pragma once
#include "engine/motion/Ease.h"
#include "engine/motion/Sequence.h"
#include "game/songlists/stars/StarGroupUI.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

class EffectPlayer;
class VisualState;

// A star in the world: not earned yet, earned, or become a crown. What is earned drops into its place from the front.
class StarSongCardSprite : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> icon;
    engine::Ref<engine::SpriteRenderer> starState0;  // what was there before, below the icon that drops
    engine::Ref<VisualState> visualState;            // its states are named after difficulties
    engine::Ref<engine::Sprite> starNormal, starActive, crownActive;
    engine::Ref<EffectPlayer> appearEffect;
    engine::Ease _appearEase = engine::Ease::OutBack;
    float _appearScale = 3, _appearDuration = 0.5f;

    void UpdateState(StarStatus status, const std::string& difficulty);
    void InitWarmup();
    void SetupStateForAnimation();
    engine::Sequence GetAnimStarAppear(engine::Delegate<void()> onComplete);
    engine::Sequence GetAnimCrownAppear(engine::Delegate<void()> onComplete);

    DESCRIBED(StarSongCardSprite, icon, starState0, visualState, starNormal, starActive, crownActive, appearEffect,
              _appearEase, _appearScale, _appearDuration)

private:
    void Show(StarStatus status);
    void Put(float scale, float alpha);
    engine::Sequence Appear(StarStatus as, engine::Delegate<void()> onComplete);
};

}  // namespace game
