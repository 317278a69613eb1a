#include "game/safemode/vellotap/touch/TapInputHandler.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"

namespace game::vellotap {

void TapInputHandler::OnCreated() { presenter = std::make_unique<TapInputPresenter>(*inputView); }

void TapInputHandler::OnEnabled() {
    Listen(GameEvents::Instance().OnChangeTapState, {this, &TapInputHandler::SetTapState});
    engine::Input& input = engine::TheInput();
    input.multiTouchEnabled = true;
    std::vector<engine::KeyFinger> fingers;
    for (const auto& [key, lane] : {std::pair{engine::Key::D, NoteLane::Left},
                                    {engine::Key::F, NoteLane::Left},
                                    {engine::Key::J, NoteLane::Right},
                                    {engine::Key::K, NoteLane::Right}}) {
        fingers.push_back({key, {*this, [this, lane = lane] {
                                     const engine::Camera* camera = engine::Camera::Main();
                                     return camera ? engine::Vec2(
                                                         camera->WorldToScreen(inputView->GetTapZone(lane).Position()))
                                                   : engine::Vec2(0);
                                 }}});
    }
    input.SetKeyFingers(std::move(fingers));
    input.UseKeyFingers(true);
}
void TapInputHandler::OnDisabled() {
    engine::TheInput().UseKeyFingers(false);
    engine::TheInput().multiTouchEnabled = false;  // menus take one finger at a time
    StopListening();
}

void TapInputHandler::OnFrame() {
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera) return;
    const std::vector<engine::Touch> touches = engine::TheInput().Touches();
    const auto isNew = [](const engine::Touch& t) { return t.phase == engine::TouchPhase::Began; };
    const int news = std::max(1, static_cast<int>(std::ranges::count_if(touches, isNew)));
    for (const engine::Touch& touch : touches) {
        const engine::Vec3 place = camera->ScreenToWorld({touch.position, 0});
        if (touch.Over()) presenter->HandleTouchEnd(place);
        else presenter->HandleTouch(place, news, isNew(touch));
    }
    presenter->EndUntouched();
}

}  // namespace game::vellotap
