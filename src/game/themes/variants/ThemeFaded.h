#pragma once
#include "game/themes/variants/stars/StarTheme.h"
#include "game/ui/states/VisualState.h"

namespace game {

// Switches its backgrounds by a visual state, behind a veil that fades.
class ThemeFaded : public StarTheme {
public:
    engine::Ref<VisualState> bgVS;
    Objects effectsPhase;
    Renderers blurEffect;
    DESCRIBED(ThemeFaded, bgVS, effectsPhase, blurEffect)

protected:
    void OnEnabled() override;
    void OnPhase(int phase) override;

private:
    void OnActiveEffect(int phase) const;
};

}  // namespace game
