#pragma once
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

}  // namespace game
