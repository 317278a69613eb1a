/*
 * Connects the click of the button on the same object to the event bus, where it raises the event
 * chosen in _eventID.
 */
#include "game/safemode/kit/menu/SafeModeBtnEvent.h"

#include "engine/scene/Entity.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace game::safemode {

void SafeModeBtnEvent::OnCreated() { Owner().Get<engine::Button>()->clicked += {this, &SafeModeBtnEvent::OnClick}; }

void SafeModeBtnEvent::OnClick() const { SafeModeEventManager::RaiseEvent(_eventID); }

}  // namespace game::safemode
