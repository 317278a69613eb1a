#pragma once
// Tap effects that burst once where a tile was hit, and then finish by themselves.
#include "game/effects/tap/TapEffects.h"
#include "game/tiles/flick/FlickDirection.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

class FlickArrowsScaling;

// A gust across all lanes, the way the tile was flicked.
class AllLaneFlickEffect : public GamePlayTapEffect {
public:
    engine::Ref<FlickArrowsScaling> _flickArrowsScaling;
    std::map<FlickDirection, engine::Ref<engine::Particles>> _flickEffects;

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float) override { Start(Blow()); }
    void ResetState() override;
    DESCRIBED(AllLaneFlickEffect, _flickArrowsScaling, _flickEffects)

private:
    engine::Routine Blow();
    FlickDirection _currentDirection = FlickDirection::UP;
};

// The sparkle of a collected note. It is over when its particles are.
class CollectTapEffect : public GamePlayTapEffect {
public:
    engine::Ref<engine::Particles> _particleSystem;

    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float) override { Start(Sparkle()); }
    void ResetState() override;
    DESCRIBED(CollectTapEffect, _particleSystem)

private:
    engine::Routine Sparkle();
};

// Shows the content of its template at a tile that changes the mood.
class MoodChangeTapEffect : public GamePlayTapEffect {
public:
    void SetUp(const TapEffectInput& data) override;
    void PlayEffect(float duration) override { Start(CompleteAfter(engine::Seconds(duration))); }
    void ResetState() override { Owner().SetActive(false); }
    DESCRIBED(MoodChangeTapEffect)
};

}  // namespace game
