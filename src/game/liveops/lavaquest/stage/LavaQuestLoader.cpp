/*
 * Loads the parts around the stage one by one under a common parent, and hands the message and
 * sound managers to the screen controller. Without a controller nothing is loaded.
 */
#include "game/liveops/lavaquest/stage/LavaQuestLoader.h"

#include "engine/ui/Canvas.h"
#include "game/liveops/lavaquest/LavaQuestService.h"
#include "game/liveops/lavaquest/popups/LavaQuestPopupManager.h"
#include "game/liveops/lavaquest/stage/LavaQuestScreenController.h"
#include "game/liveops/lavaquest/stage/LavaQuestSoundManager.h"

namespace game {

engine::Routine LavaQuestLoader::LoadAllAsync() {
    LavaQuestScreenController* screen = LavaQuestScreenController::Instance();
    if (!screen) co_return;
    const engine::Ref<engine::Entity> parent = _parent ? _parent : engine::Ref<engine::Entity>(Owner());
    // The pointer is never read; it only tells the lambda which component type to load.
    const auto load = [&]<class T>(const std::string& key, T*) {
        return screen->Service().LoadAndInstantiateComponentAsync<T>(key, parent, _timeoutSeconds, _catalogBaseName,
                                                                     LifeToken());
    };
    co_await load(_bgKey, static_cast<engine::Renderer*>(nullptr));
    co_await load(_uiKey, static_cast<engine::Canvas*>(nullptr));
    screen->PopupManager = co_await load(_popupManagerKey, static_cast<LavaQuestPopupManager*>(nullptr));
    screen->SoundManager = co_await load(_soundManagerKey, static_cast<LavaQuestSoundManager*>(nullptr));
    // Set last, once both managers are assigned. It says that loading is over, not that it
    // succeeded: a manager may still be null.
    screen->ArePartsLoaded = true;
}

}  // namespace game
