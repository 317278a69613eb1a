/*
 * Finds the signal bus through the root scope on each call and fires the toast there, keeping no
 * reference of its own.
 */
#include "game/ui/widgets/Toast.h"

#include "engine/draw/Sprite.h"
#include "game/kit/bus/Message.h"
#include "game/kit/composition/SceneSignals.h"
#include "game/kit/scopes/LifetimeScope.h"
#include "game/kit/signals/SignalBus.h"

namespace game {

void ShowToast(std::string message, engine::Ref<engine::Sprite> icon) {
    const LifetimeScope* project = LifetimeScope::Root();
    // Until the root scope has its container, the message is dropped without a word.
    if (!project || !project->GetContainer()) return;
    project->GetContainer()->Resolve<SignalBus>().Fire(
        ToastSignal{.Icon = icon, .Message = std::move(message), .Position = ToastPosition::Top});
}

}  // namespace game
