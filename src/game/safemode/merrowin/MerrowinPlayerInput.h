/*
 * Holds the state behind the player's input: one record for each side, with the events it sends
 * and how long it has been down. Callbacks from actions and calls from outside both go through
 * Set, so they follow the same rules.
 */
#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/merrowin/PlayerInputType.h"

namespace game::merrowin {

// Turns the two halves of the screen and the keys F and K into presses, holds and releases.
class MerrowinPlayerInput final : public engine::Component {
public:
    engine::Ref<engine::Entity> upButton, downButton;

    // Each side has one state for all its sources: a second down while it is pressed raises
    // nothing, and an up ends a press that a key began.
    void OnButtonDown(bool isUp) { Set(isUp, true); }
    void OnButtonUp(bool isUp) { Set(isUp, false); }
    // Never goes below 0.1 s: 0.05 becomes 0.1.
    void SetHoldThreshold(float seconds) { _holdThreshold = std::max(seconds, 0.1f); }
    DESCRIBED(MerrowinPlayerInput, upButton, downButton, _holdThreshold, OnButtonDown, OnButtonUp)

private:
    struct Side {
        PlayerInputType press, hold, release;
        // wasPressed is the state that HandleInputLogic last dealt with.
        bool isPressed = false, wasPressed = false, holdTriggered = false;
        float holdTime = 0;
    };
    void OnCreated() override;
    void OnFrame() override;
    void OnDestroyed() override;
    void OnUpPressed() { Set(true, true); }
    void OnUpReleased() { Set(true, false); }
    void OnDownPressed() { Set(false, true); }
    void OnDownReleased() { Set(false, false); }
    void Set(bool isUp, bool isPressed);
    void HandleInputLogic();
    static void Raise(PlayerInputType type);
    static void Turn(Side& side, bool toPressed);
    bool Hold(Side& side) const;

    // The values fill press, hold and release in that order.
    Side up_{PlayerInputType::PressUp, PlayerInputType::HoldUp, PlayerInputType::ReleaseUp};
    Side down_{PlayerInputType::PressDown, PlayerInputType::HoldDown, PlayerInputType::ReleaseDown};
    float _holdThreshold = 0.3f;
    bool _bothPressTriggered = false;
};

}  // namespace game::merrowin
