#pragma once
#include "engine/base/events/Event.h"
#include "engine/input/Key.h"
#include "engine/input/Touch.h"

namespace engine {

enum class ScreenHalf : std::uint8_t { Left, Right };
DESCRIBED_ENUM(ScreenHalf, Left, Right)

// Something a player can do, whatever does it: keys, a finger on one half of the screen, buttons (ActionButton).
//
//     ActionNamed("Jump").Bind(Key::Space);
//     ActionNamed("Move").Bind(Key::Left, -1).Bind(Key::Right, 1);
class InputAction {
public:
    // Raised in the frame's input step, before any OnFrame: the value leaves 0, or returns to it. A press beside one
    // that still lasts, as by a second thumb on the same button, raises both.
    Event<> pressed, released;
    Event<float> changed;  // with the new value

    // The sum of what holds it, from -1 to 1. 0 while switched off.
    float Value() const { return value_; }
    bool Held() const { return value_ != 0; }
    void SetEnabled(bool on);
    bool Enabled() const { return enabled_; }

    InputAction& Bind(Key key, float value = 1);
    // Fingers that come down there, but not on a control. Keys that stand for fingers are none.
    InputAction& Bind(ScreenHalf half, float value = 1);
    void Unbind();  // from all keys and halves
    const std::vector<std::pair<Key, float>>& Keys() const { return keys_; }

    // For buttons and the like: `who` holds it until it lets go.
    void Press(const void* who, float value = 1);
    void Release(const void* who);

private:
    friend class Actions;
    void Update();
    void FollowFingers();
    struct Holder {
        const void* who;
        float value;
    };
    struct Half {
        ScreenHalf half;
        float value;
        std::vector<std::uint32_t> presses;  // the touches that hold it (Touch::press)
    };
    std::vector<std::pair<Key, float>> keys_;
    std::vector<Half> halves_;
    std::vector<Holder> holders_;
    float value_ = 0;
    bool enabled_ = true;
    bool isPressed_ = false;  // by a finger, since the last frame
};

// Made when first named; lasts for the run. Who binds an action for one scene unbinds it with that scene.
InputAction& ActionNamed(std::string_view name);

}  // namespace engine
