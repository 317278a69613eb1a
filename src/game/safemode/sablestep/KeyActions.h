#pragma once
#include <span>

#include "engine/input/Actions.h"

namespace game::sablestep {

// All that keys can do in this game, in the order of the settings.
enum class KeyAction : std::uint8_t {
    DashLeft,
    DashRight,
    Jump,
    Swing,
    Pause,
    Up,
    Down,
    Left,
    Right,
    Confirm,
    Cancel,
    Settings,
    Quit,
    Reset,
};

struct KeyUse {
    const char* name;
    std::vector<engine::Key> keys;
};
std::span<const KeyUse> KeyUses();
std::string KeysOf(const KeyUse& use);  // "Left, D"

// The keys that a scene listens to, for as long as it does.
class BoundKeys {
public:
    ~BoundKeys() { Unbind(); }
    void Bind(KeyAction action, const engine::Delegate<void()>& pressed);
    void Unbind();

private:
    std::vector<engine::InputAction*> bound_;
};

}  // namespace game::sablestep
