#pragma once
#include "engine/scene/Component.h"

namespace engine {
struct Touch;
}

namespace game::quillarc {

class TapButton;

enum class InputMode : int { TapButtonMode = 0, DragGunMode = 1 };
DESCRIBED_ENUM(InputMode, TapButtonMode, DragGunMode)

// Lets the finger that came down on the gun first drag it, and after that one the next. In the other mode the first
// finger taps buttons whose rings close in.
class TapManager final : public engine::Component {
public:
    InputMode _mode = InputMode::DragGunMode;
    engine::Ref<TapButton> _tabButtonPrefab;
    engine::Ref<engine::Entity> _gun;

    void SpawnTapButton(int lane);
    DESCRIBED(TapManager, _mode, _tabButtonPrefab, _gun, SpawnTapButton)

private:
    void OnFrame() override;
    void HandleTap(engine::Vec2 worldPos);
    void HandleGunDrag(const engine::Touch& touch, engine::Vec2 worldPos);

    static constexpr double _tapCooldown = 0.2;  // seconds
    int _countButton = 0;
    std::vector<std::uint32_t> _pressesOnGun;  // by fingers that are still there, the first one first
    std::uint32_t _dragging = 0;               // the press that drags it, and from where
    engine::Vec2 _dragOffset{0};
    engine::Ref<TapButton> selectedBtn;
    double _lastTapTime = -1;
};

}  // namespace game::quillarc
