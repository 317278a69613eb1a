#include "game/safemode/quillarc/play/TapManager.h"

#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/space/Collider.h"
#include "engine/space/Space.h"
#include "engine/time/Clock.h"
#include "game/safemode/quillarc/play/GameController.h"
#include "game/safemode/quillarc/play/TapButton.h"

namespace game::quillarc {

void TapManager::OnFrame() {
    const engine::Camera* camera = engine::Camera::Main();
    const std::vector<engine::Touch>& touches = engine::TheInput().Touches();
    if (touches.empty() || !camera) return;
    const engine::Touch& first = touches.front();
    const engine::Vec2 place = engine::Vec2(camera->ScreenToWorld({first.position, 0}));
    if (_mode == InputMode::DragGunMode) HandleGunDrag(first, place);
    else if (first.phase == engine::TouchPhase::Began) HandleTap(place);
}

void TapManager::HandleGunDrag(const engine::Touch& touch, engine::Vec2 worldPos) {
    constexpr float kFollow = 15;  // part of the distance in a second
    if (!_gun) return;
    const engine::Vec3 gun = _gun->Position();
    switch (touch.phase) {
        case engine::TouchPhase::Began: {
            const auto isGun = [&](const engine::Collider* collider) { return &collider->Owner() == _gun.Get(); };
            _isDraggingGun = std::ranges::any_of(engine::TheSpace().At(worldPos), isGun);
            _dragOffset = engine::Vec2(gun) - worldPos;
            break;
        }
        case engine::TouchPhase::Moved:
        case engine::TouchPhase::Stationary: {  // the gun still has a way to go when the finger rests
            if (!_isDraggingGun) break;
            const float part = std::clamp(engine::TheClock().delta * kFollow, 0.0f, 1.0f);
            _gun->SetPosition({gun.x + (worldPos.x + _dragOffset.x - gun.x) * part, gun.y, gun.z});
            break;
        }
        default: _isDraggingGun = false;
    }
}

void TapManager::HandleTap(engine::Vec2 worldPos) {
    const double now = engine::TheClock().time;
    if (_lastTapTime >= 0 && now - _lastTapTime < _tapCooldown) return;
    TapButton* oldest = nullptr;
    for (const engine::Collider* collider : engine::TheSpace().At(worldPos)) {
        auto* button = collider->Owner().Get<TapButton>();
        if (button && (!oldest || button->index < oldest->index)) oldest = button;
    }
    if (!oldest) return;
    selectedBtn = oldest;
    _lastTapTime = now;
    oldest->OnTap();
}

void TapManager::SpawnTapButton(int lane) {
    if (!_tabButtonPrefab) return;
    ++_countButton;
    const engine::Vec3 place{GameController::LaneX(lane), GameController::POS_SPAWN_TAP_Y, 0};
    engine::Entity& copy = engine::Copy(_tabButtonPrefab->Owner());
    copy.SetPosition(place);
    auto& button = *copy.Get<TapButton>();
    button.SetLane(lane);
    button.PlayAnimation();
    button.index = _countButton;
}

}  // namespace game::quillarc
