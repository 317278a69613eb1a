#pragma once
#include "game/effects/tap/EdgeBurstTapEffect.h"
#include "game/kit/container/Injected.h"
#include "game/themes/core/ThemeServices.h"

namespace game {

// The bursts at a tile's edges during the fever, unless the theme is excluded from it.
class FeverTapEffect : public EdgeBurstTapEffect, public Injected<FeverTapEffect> {
public:
    void Construct(IThemeManager* themeManager) { _themeManager = themeManager; }
    DESCRIBED(FeverTapEffect)

private:
    bool IsShown() const override;
    engine::Ref<IThemeManager> _themeManager;
};

}  // namespace game
