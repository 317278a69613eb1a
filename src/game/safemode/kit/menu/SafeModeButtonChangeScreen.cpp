#include "game/safemode/kit/menu/SafeModeButtonChangeScreen.h"

#include "engine/scene/Entity.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace game::safemode {

void SafeModeButtonChangeScreen::OnCreated() {
    Owner().Get<engine::Button>()->clicked += {this, &SafeModeButtonChangeScreen::ChangeScreen};
}

void SafeModeButtonChangeScreen::ChangeScreen() const {
    SafeModeEventManager::RaiseEvent(SafeModeEventID::ChangeScreenWithTransition, {screenName});
}

}  // namespace game::safemode
