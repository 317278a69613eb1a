/*
 * Turns raw up and down states into input events. Keys and screen buttons drive the same named
 * actions, whose callbacks end in Set; that stores the new state and lets HandleInputLogic compare
 * it with the old one, so an event is raised on a change only. Holds depend on time instead and
 * are measured in OnFrame.
 */
#include "game/safemode/merrowin/MerrowinPlayerInput.h"

#include "engine/input/ActionButton.h"
#include "engine/input/Actions.h"
#include "engine/scene/Entity.h"
#include "engine/time/Clock.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace game::merrowin {
namespace {
constexpr const char* kUp = "Merrowin.Up";
constexpr const char* kDown = "Merrowin.Down";

void Bind(const char* name, engine::Key key, engine::Ref<engine::Entity> button) {
    engine::ActionNamed(name).Bind(key);
    // The button drives the action of the same name as the key, so both reach the same callbacks.
    if (button) button->GetOrAdd<engine::ActionButton>().action = name;
}
}  // namespace

void MerrowinPlayerInput::OnCreated() {
    Bind(kUp, engine::Key::F, upButton);
    Bind(kDown, engine::Key::K, downButton);
    engine::ActionNamed(kUp).pressed += {this, &MerrowinPlayerInput::OnUpPressed};
    engine::ActionNamed(kUp).released += {this, &MerrowinPlayerInput::OnUpReleased};
    engine::ActionNamed(kDown).pressed += {this, &MerrowinPlayerInput::OnDownPressed};
    engine::ActionNamed(kDown).released += {this, &MerrowinPlayerInput::OnDownReleased};
}
void MerrowinPlayerInput::OnDestroyed() {
    // The actions are found by name and not owned here, so callbacks that point to this component
    // must be gone before it is.
    for (const char* name : {kUp, kDown}) {
        engine::InputAction& action = engine::ActionNamed(name);
        action.Unbind();
        action.pressed.Clear();
        action.released.Clear();
    }
}

void MerrowinPlayerInput::Raise(PlayerInputType type) {
    safemode::SafeModeEventManager::RaiseEvent(safemode::SafeModeEventID::PlayerInput, {type});
}

void MerrowinPlayerInput::Set(bool isUp, bool isPressed) {
    (isUp ? up_ : down_).isPressed = isPressed;
    HandleInputLogic();
}

void MerrowinPlayerInput::Turn(Side& side, bool toPressed) {
    // Goes on only if the side has just changed to the wanted state; a repeated press or release
    // ends here.
    if (side.isPressed != toPressed || side.wasPressed == toPressed) return;
    Raise(toPressed ? side.press : side.release);
    side.holdTime = 0;
    side.holdTriggered = false;
}

void MerrowinPlayerInput::HandleInputLogic() {
    Turn(up_, true);
    Turn(down_, true);
    if (up_.isPressed && down_.isPressed && !up_.wasPressed && !down_.wasPressed) {
        Raise(PlayerInputType::PressBoth);
        _bothPressTriggered = true;
    }
    Turn(up_, false);
    Turn(down_, false);
    // Copied last, because Turn finds a change by the difference: done before the releases, it
    // would swallow them, and left out, it would repeat each press.
    up_.wasPressed = up_.isPressed;
    down_.wasPressed = down_.isPressed;
}

// Whether it has been held long enough.
bool MerrowinPlayerInput::Hold(Side& side) const {
    if (!side.isPressed) return false;
    // With a threshold of 0.3 and frames of 0.125 s the sum goes 0.125, 0.25, 0.375, so the third
    // frame raises the hold.
    side.holdTime += engine::TheClock().delta;
    if (side.holdTime < _holdThreshold) return false;
    // The flag lets the event out once; Turn clears it at the next change.
    if (!std::exchange(side.holdTriggered, true)) Raise(side.hold);
    return true;
}

void MerrowinPlayerInput::OnFrame() {
    const bool holdsUp = Hold(up_), holdsDown = Hold(down_);
    if (holdsUp && holdsDown && _bothPressTriggered && !up_.holdTriggered && !down_.holdTriggered) {
        Raise(PlayerInputType::HoldBoth);
    }
}

}  // namespace game::merrowin
