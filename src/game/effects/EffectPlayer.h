#pragma once
#include "engine/scene/Component.h"

namespace game {

// An effect on an object of its own, such as the light of a hit.
class EffectPlayer : public engine::Component {
public:
    virtual void Play() { Owner().SetActive(true); }
    virtual void Clear() { Owner().SetActive(false); }
    DESCRIBED(EffectPlayer)
};

}  // namespace game
