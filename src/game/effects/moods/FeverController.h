#pragma once
#include "game/effects/moods/FeverEffectComponentBase.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"
#include "game/themes/core/ThemeServices.h"

namespace game {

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

}  // namespace game
