#pragma once
#include "game/gameplay/tiles/TileBase.h"
#include "game/themes/variants/ReactingTheme.h"

namespace game {

// A light that flashes on a tap, five times a second at most.
class ThemeStageNew : public ReactingTheme {
public:
    engine::Ref<engine::Entity> backgroundLightVFX;
    DESCRIBED(ThemeStageNew, backgroundLightVFX)

protected:
    void OnEnabled() override;
    void OnTileHitStart(TileBase& tile, engine::Vec3 position) override;

private:
    engine::Routine hideBackgroundLightVFX();
};

}  // namespace game
