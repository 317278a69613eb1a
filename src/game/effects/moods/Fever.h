// The look of a song's last part. It has nothing to do with the fever of a streak, which doubles the score.
#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"
#include "game/themes/core/ThemeServices.h"

namespace engine {
class Animator;
class Particles;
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

// Sprites and particles all over the screen.
class HolderFeverEffectComponent : public FeverEffectComponentBase {
public:
    engine::Ref<engine::Entity> _holder;
    std::vector<engine::Ref<engine::Particles>> _particleSystems;

    void Setup() override;
    void Prepare() override;
    void Display() override;
    void Hidden() override;
    DESCRIBED(HolderFeverEffectComponent, _holder, _particleSystems)
};

// A burning perfect line in place of the usual one.
class PerfectLineFeverEffectComponent : public FeverEffectComponentBase {
public:
    engine::Ref<engine::SpriteRenderer> _perfectLine;

    void Setup() override;
    void Prepare() override;
    void Display() override;
    void Hidden() override;
    DESCRIBED(PerfectLineFeverEffectComponent, _perfectLine)

private:
    void OnEnabled() override;
    void FitToLanes() const;
};

// Passes each step of the fever on to all its pieces.
class FeverController : public Listener, public Injected<FeverController> {
public:
    std::vector<engine::Ref<FeverEffectComponentBase>> _effectComponents;

    void Construct(IThemeManager* themeManager) { _themeManager = themeManager; }
    void Setup() const { Control(&FeverEffectComponentBase::Setup); }
    void Prepare() const { Control(&FeverEffectComponentBase::Prepare); }
    void Hidden() const { Control(&FeverEffectComponentBase::Hidden); }
    void TriggerFever() const;  // displays it, unless the flag or the theme forbids that
    DESCRIBED(FeverController, _effectComponents)

private:
    void OnFirstFrame() override;
    void Display() const { Control(&FeverEffectComponentBase::Display); }
    void Control(void (FeverEffectComponentBase::*command)()) const;
    engine::Ref<IThemeManager> _themeManager;
};

// Starts and ends the fever with the song's moods. A song that reaches the highest mood has its fever for as long as
// that lasts. In any other the changes are counted: it is prepared at the last but one, and displayed from the last on.
class FeverTriggerByMoodChange : public Listener {
public:
    engine::Ref<FeverController> _feverController;
    DESCRIBED(FeverTriggerByMoodChange, _feverController)

private:
    void OnEnabled() override;
    void OnMoodChange(const Message& message);
    void CountChange();
    void Rewind();
    int _moodChangedCount = 0, _lastMoodChangeCode = -1;
};

}  // namespace game
