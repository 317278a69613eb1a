#include "game/safemode/tamborel/menu/GameplayUI.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/ui/widgets/Button.h"
#include "game/safemode/tamborel/field/LaneController.h"
#include "game/safemode/tamborel/play/GameplayController.h"

namespace game::tamborel {
namespace {

engine::Vec2 DrumOnScreen(int lane) {
    const GameplayController* play = GameplayController::Instance();
    const engine::Camera* camera = engine::Camera::Main();
    if (!play || !camera) return engine::Vec2(0);
    return engine::Vec2(camera->WorldToScreen(play->_laneController->GetLanePoint(lane)));
}

}  // namespace

void GameplayUI::OnCreated() { _backButton->clicked += &GameplayUI::Leave; }

void GameplayUI::Leave() {
    if (GameplayController* play = GameplayController::Instance()) play->EndGame();
}

void GameplayUI::OnEnabled() {
    using engine::Key;
    std::vector<engine::KeyFinger> fingers;
    int lane = 0;
    for (const Key key : {Key::F, Key::Space, Key::J}) {
        fingers.push_back({key, {*this, [lane] { return DrumOnScreen(lane); }}});
        ++lane;
    }
    engine::TheInput().SetKeyFingers(std::move(fingers));
    engine::TheInput().UseKeyFingers(true);
}
void GameplayUI::OnDisabled() { engine::TheInput().UseKeyFingers(false); }

}  // namespace game::tamborel
