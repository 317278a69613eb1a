/*
 * On a click of the button on the same object, writes timeScale into the shared clock, where it
 * stays until something sets another value.
 */
#include "game/safemode/kit/menu/SafeModeButtonSetTimeScale.h"

#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"
#include "engine/ui/widgets/Button.h"

namespace game::safemode {

void SafeModeButtonSetTimeScale::OnCreated() {
    Owner().Get<engine::Button>()->clicked += {this, &SafeModeButtonSetTimeScale::SetTimeScale};
}

void SafeModeButtonSetTimeScale::SetTimeScale() const { engine::TheClock().scale = timeScale; }

}  // namespace game::safemode
