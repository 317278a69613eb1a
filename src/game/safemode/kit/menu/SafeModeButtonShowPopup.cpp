/*
 * On a click of the button on the same object, raises ShowPopup with the popup's name, which
 * SafeModePopupManager receives and looks up.
 */
#include "game/safemode/kit/menu/SafeModeButtonShowPopup.h"

#include "engine/scene/Entity.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace game::safemode {

void SafeModeButtonShowPopup::OnCreated() {
    Owner().Get<engine::Button>()->clicked += {this, &SafeModeButtonShowPopup::ShowPopup};
}

void SafeModeButtonShowPopup::ShowPopup() const {
    SafeModeEventManager::RaiseEvent(SafeModeEventID::ShowPopup, {popupName});
}

}  // namespace game::safemode
