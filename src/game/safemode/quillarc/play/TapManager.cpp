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
    if (!camera) return;
    for (const engine::Touch& touch : engine::TheInput().Touches()) {
        const engine::Vec2 place = engine::Vec2(camera->ScreenToWorld({touch.position, 0}));
        if (_mode == InputMode::DragGunMode) HandleGunDrag(touch, place);
        else if (touch.finger == 0 && touch.phase == engine::TouchPhase::Began) HandleTap(place);
    }
}

void TapManager::HandleGunDrag(const engine::Touch& touch, engine::Vec2 worldPos) {
    constexpr float kFollow = 15;  // part of the distance in a second
    if (!_gun) return;
    const engine::Vec3 gun = _gun->Position();
    if (touch.phase == engine::TouchPhase::Began) {
        const auto isGun = [&](const engine::Collider* collider) { return &collider->Owner() == _gun.Get(); };
        if (std::ranges::any_of(engine::TheSpace().At(worldPos), isGun)) _pressesOnGun.push_back(touch.press);
    } else if (touch.Over()) {
        std::erase(_pressesOnGun, touch.press);
    }
    if (_pressesOnGun.empty() || _pressesOnGun.front() != touch.press) return;
    if (std::exchange(_dragging, touch.press) != touch.press) _dragOffset = engine::Vec2(gun) - worldPos;
    // Also while the finger rests: the gun may still have a way to go.
    const float part = std::clamp(engine::TheClock().delta * kFollow, 0.0f, 1.0f);
    _gun->SetPosition({gun.x + (worldPos.x + _dragOffset.x - gun.x) * part, gun.y, gun.z});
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
