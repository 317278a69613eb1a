#include "game/safemode/quillarc/flow/LoadingScreen.h"

#include "engine/ui/UiTweens.h"
#include "game/safemode/quillarc/events/EventManager.h"

namespace game::quillarc {

void LoadingScreen::OnCreated() {
    _canvasGroup = Owner().GetOrAdd<engine::CanvasGroup>();
    _canvasGroup->alpha = 1;
}
void LoadingScreen::OnEnabled() {
    Listen(EventManager::Subscribe(GameEvent::InitSceneComplete, {this, &LoadingScreen::Hide}));
}
void LoadingScreen::Hide() {
    constexpr double kSeconds = 0.5;
    engine::FadeTo(*_canvasGroup, 0, kSeconds).OnComplete({*this, [this] { Owner().SetActive(false); }});
}

}  // namespace game::quillarc
