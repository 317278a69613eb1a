#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Animator;
class SpriteRenderer;
}  // namespace engine

namespace game {

// One piece of the fever's look. It is prepared one mood before it is displayed.
class FeverEffectComponentBase : public Listener, public Injected<FeverEffectComponentBase> {
public:
    std::vector<engine::Ref<engine::SpriteRenderer>> _spriteRenderers;
    engine::Ref<engine::Animator> _animator;

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    virtual void Setup() = 0;
    virtual void Prepare() = 0;
    virtual void Display() = 0;
    virtual void Hidden() = 0;
    DESCRIBED(FeverEffectComponentBase, _spriteRenderers, _animator)

protected:
    void ShowSprites(bool on) const;  // coming on, they get the trigger "Play"
    SignalBus* _signalBus = nullptr;
    bool _isEnabled = false;
};

}  // namespace game
