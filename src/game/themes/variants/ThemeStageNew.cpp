/*
 * A hit turns the light on, and a routine turns it off 0.2 seconds later. The light's own active
 * state marks a running flash, so hits meanwhile are ignored.
 */
#include "game/themes/variants/ThemeStageNew.h"

#include "game/ui/helpers/ObjectExtensions.h"

namespace game {

void ThemeStageNew::OnEnabled() {
    ReactingTheme::OnEnabled();
    // A light left active would make each hit look like part of a running flash.
    SetActiveIfNotNull(backgroundLightVFX, false);
}

void ThemeStageNew::OnTileHitStart(TileBase&, engine::Vec3) {
    if (!backgroundLightVFX || backgroundLightVFX->OwnActive()) return;
    backgroundLightVFX->SetActive(true);
    Start(hideBackgroundLightVFX());
}

engine::Routine ThemeStageNew::hideBackgroundLightVFX() {
    co_await engine::Seconds(0.2);
    SetActiveIfNotNull(backgroundLightVFX, false);
}

}  // namespace game
