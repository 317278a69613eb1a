#pragma once
#include "engine/scene/Component.h"

namespace game {

// The uniform way in which tiles play and clear a hit effect.
class EffectPlayer : public engine::Component {
public:
    virtual void Play() = 0;
    virtual void Clear() = 0;
    DESCRIBED(EffectPlayer, Play, Clear)
};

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
