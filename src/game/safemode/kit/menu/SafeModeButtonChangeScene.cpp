/*
 * Subscribes to the button on the same object at creation, and on a click raises ChangeScene on
 * the event bus with the scene name as its payload.
 */
#include "game/safemode/kit/menu/SafeModeButtonChangeScene.h"

#include "engine/scene/Entity.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace game::safemode {

void SafeModeButtonChangeScene::OnCreated() {
    Owner().Get<engine::Button>()->clicked += {this, &SafeModeButtonChangeScene::ChangeScene};
}

void SafeModeButtonChangeScene::ChangeScene() const {
    SafeModeEventManager::RaiseEvent(SafeModeEventID::ChangeScene, {sceneName});
}

}  // namespace game::safemode
