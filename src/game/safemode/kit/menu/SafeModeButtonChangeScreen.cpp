/*
 * On a click of the button on the same object, raises ChangeScreenWithTransition on the event bus
 * with the screen name as its payload.
 */
#include "game/safemode/kit/menu/SafeModeButtonChangeScreen.h"

#include "engine/scene/Entity.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace game::safemode {

void SafeModeButtonChangeScreen::OnCreated() {
    // An object without a button is reported by name, and ChangeScreen can then still be called
    // directly.
    if (auto* button = Owner().Get<engine::Button>())
        button->clicked += {this, &SafeModeButtonChangeScreen::ChangeScreen};
    else engine::LogError("SafeModeButtonChangeScreen: '" + Owner().name + "' has no Button.");
}

void SafeModeButtonChangeScreen::ChangeScreen() const {
    SafeModeEventManager::RaiseEvent(SafeModeEventID::ChangeScreenWithTransition, {screenName});
}

}  // namespace game::safemode
