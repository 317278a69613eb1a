#pragma once
#include "game/tiles/EffectPlayer.h"

namespace game {

// Shows its object, for a while or until it is cleared.
class EnableEffectPlayer : public EffectPlayer {
public:
    float _duration = 0;  // seconds; 0: until it is cleared

    void Play() override { Owner().SetActive(true); }
    void Clear() override { Owner().SetActive(false); }
    DESCRIBED(EnableEffectPlayer, _duration)

private:
    void OnEnabled() override;
    engine::Routine ClearLater();
};

}  // namespace game
