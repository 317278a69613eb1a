#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace game {

class CosmeticController;

// Keeps exactly one host of combo effects active: the theme's own, or one of the two built-in ones.
class EffectGameplaySpawner : public Listener, public Injected<EffectGameplaySpawner> {
public:
    engine::Ref<engine::Entity> _defaultEffectGameplayController, _effectGameplayControllerV2;

    void Construct(CosmeticController* cosmeticController, Container& resolver);
    DESCRIBED(EffectGameplaySpawner, _defaultEffectGameplayController, _effectGameplayControllerV2)

private:
    void OnEnabled() override;
    void OnThemeApplied();
    void EnableEffectController(const engine::Ref<engine::Entity>& chosen) const;

    engine::Ref<CosmeticController> _cosmeticController;
    Container* _resolver = nullptr;
    std::map<engine::Ref<engine::Entity>, engine::Ref<engine::Entity>> _themeEffectControllersDict;
};

}  // namespace game
