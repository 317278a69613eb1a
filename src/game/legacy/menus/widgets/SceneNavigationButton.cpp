/*
 * Opens a scene on a click and punches the button's scale now and then while its toggle is on.
 * Both set timeStart, so a click also puts off the next punch.
 */
#include "game/legacy/menus/widgets/SceneNavigationButton.h"

#include "engine/time/Clock.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Toggle.h"
#include "game/app/SceneManager.h"
#include "game/audio/AudioEffectManager.h"

namespace game {

void SceneNavigationButton::OnClick() {
    if (SceneManager::CurrentScene() == Scenes::ResultUI || SceneManager::IsPlayScene()) return;
    AudioEffectManager::Instance().PlayTabChange();
    SceneManager::OpenScene(navigateTo, {}, true);
    timeStart = engine::TheClock().time;
}

void SceneNavigationButton::OnFrame() {
    // With timeShowEffect at 10, a punch needs more than 10 seconds since the last one.
    if (!toggleMenu || !toggleMenu->IsOn() || engine::TheClock().time - timeStart <= timeShowEffect) return;
    timeStart = engine::TheClock().time;
    engine::PunchScale(Owner(), engine::Vec3(0.2f), 0.3, 4);
}

}  // namespace game
