#include "game/safemode/quillarc/flow/PoupManager.h"

#include "engine/scene/Entity.h"
#include "game/safemode/quillarc/events/EventManager.h"
#include "game/safemode/quillarc/menu/PopupResult.h"

namespace game::quillarc {

void PoupManager::OnCreated() { popupResult = Owner().GetBelow<PopupResult>(engine::Inactive::Include); }
void PoupManager::OnEnabled() {
    Listen(EventManager::Subscribe<ResultData>(GameEvent::OnEndGame, {this, &PoupManager::ShowResult}));
}
void PoupManager::ShowResult(const ResultData& resultData) {
    if (!popupResult) return;
    popupResult->Owner().SetActive(true);
    popupResult->ShowResult(resultData);
}

}  // namespace game::quillarc
