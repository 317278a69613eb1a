#include "game/safemode/vellotap/touch/TapInputHandler.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "game/safemode/vellotap/menu/PopupRevive.h"

namespace game::vellotap {

void TapInputHandler::OnCreated() { presenter = std::make_unique<TapInputPresenter>(*inputView); }

void TapInputHandler::OnEnabled() {
    Listen(GameEvents::Instance().OnChangeTapState, {this, &TapInputHandler::SetTapState});
    std::vector<engine::KeyFinger> fingers;
    for (const auto& [key, lane] : {std::pair{engine::Key::D, NoteLane::Left},
                                    {engine::Key::F, NoteLane::Left},
                                    {engine::Key::J, NoteLane::Right},
                                    {engine::Key::K, NoteLane::Right}}) {
        fingers.push_back({key, {*this, [this, lane = lane] { return HoopOnScreen(lane); }}});
    }
    engine::TheInput().SetKeyFingers(std::move(fingers));
    engine::TheInput().UseKeyFingers(true);
}
// While the player is asked whether to play on, a key meets nothing: the buttons lie over the hoops.
engine::Vec2 TapInputHandler::HoopOnScreen(NoteLane lane) const {
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera || PopupRevive::instance()) return engine::Vec2(-1);
    return engine::Vec2(camera->WorldToScreen(inputView->GetTapZone(lane).Position()));
}
void TapInputHandler::OnDisabled() {
    engine::TheInput().UseKeyFingers(false);
    StopListening();
}

void TapInputHandler::OnFrame() {
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera) return;
    const std::vector<engine::Touch> touches = engine::TheInput().Touches();
    const auto countTouch = std::ranges::count(touches, engine::TouchPhase::Began, &engine::Touch::phase);
    for (const engine::Touch& touch : touches) {
        if (touch.Over()) presenter->HandleTouchEnd(touch.press);
        else presenter->HandleTouch(touch, camera->ScreenToWorld({touch.position, 0}), static_cast<int>(countTouch));
    }
}

}  // namespace game::vellotap
