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

}  // namespace game
