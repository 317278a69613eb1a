/*
 * Announces CanMoveMenu shortly after being enabled; ProfileMenu_Aug2 answers it with the bar's
 * state, which moves the panels.
 */
#include "game/legacy/menus/widgets/ResetAnmWhenActive.h"

#include "engine/motion/Sequence.h"
#include "game/kit/bus/MessageBus.h"
#include "game/legacy/menus/OlderLayout.h"

namespace game {

void ResetAnmWhenActive::OnEnabled() {
    if (OlderLayout() != ABSceneThemesAug2::Op4) return;
    engine::After(0.1, {*this, [this] {
                            // The object may have been switched off during the delay.
                            if (Active()) MessageBus::Announce({MessageBusType::CanMoveMenu, {}});
                        }});
}

}  // namespace game
