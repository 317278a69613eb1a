#pragma once
#include "game/effects/Showing.h"
#include "game/tiles/EffectPlayer.h"

namespace engine {
class Particles;
class Sprite;
}  // namespace engine

namespace game {

// The hint on a waiting start tile: looping particles, and a sound every few seconds.
class StartNoteIdleFX : public EffectPlayer {
public:
    engine::Ref<engine::Particles> _mainSystem, _startTextSystem;
    engine::Ref<engine::Sprite> _defaultStartTextSprite;
    float _delayFirstHint = 5.3f, _delayRepeatHint = 4;

    void Play() override;
    void Clear() override { StopAndClear(); }
    void StopAndClear();
    void SetStartTextSprite(engine::Ref<engine::Sprite> sprite) const;
    void ResetIdleStartingText() const { SetStartTextSprite(_defaultStartTextSprite); }
    DESCRIBED(StartNoteIdleFX, _mainSystem, _startTextSystem, _defaultStartTextSprite, _delayFirstHint,
              _delayRepeatHint)

private:
    engine::Routine Hint();
    engine::Started _fxPlayingRoutine;
};

}  // namespace game
