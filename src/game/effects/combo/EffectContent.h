#pragma once
#include "engine/scene/Component.h"

namespace game {

// The base of what a call-out shows for a judgement.
class EffectContent : public engine::Component {
public:
    virtual void Init(const engine::Any&) {}
    virtual void OnShowEffect(int /*value*/) {}
    virtual void OnHideEffect() { Owner().SetActive(false); }
    DESCRIBED(EffectContent)
};

}  // namespace game
