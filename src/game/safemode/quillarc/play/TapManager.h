#pragma once
#include "engine/scene/Component.h"

namespace engine {
struct Touch;
}

namespace game::quillarc {

class TapButton;

enum class InputMode : int { TapButtonMode = 0, DragGunMode = 1 };
DESCRIBED_ENUM(InputMode, TapButtonMode, DragGunMode)

// Reads the first finger: it drags the gun, or in the other mode taps buttons whose rings close in.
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
    bool _isDraggingGun = false;
    engine::Vec2 _dragOffset{0};
    engine::Ref<TapButton> selectedBtn;
    double _lastTapTime = -1;
};

}  // namespace game::quillarc
