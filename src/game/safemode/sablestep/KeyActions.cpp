#include "game/safemode/sablestep/KeyActions.h"

#include "engine/base/types/Type.h"
#include "game/safemode/sablestep/TwoLines.h"

namespace game::sablestep {

std::span<const KeyUse> KeyUses() {
    using enum engine::Key;
    static const KeyUse uses[] = {
        {"Dash left", {Left, D}},
        {"Dash right", {Right, F}},
        {"Jump", {Up, J}},
        {"Swing", {Down, K}},
        {"Pause", {Escape}},
        {"Up", {Up}},
        {"Down", {Down}},
        {"Left", {Left}},
        {"Right", {Right}},
        {"Confirm", {Enter}},
        {"Cancel", {Escape}},
        {"Settings", {S}},
        {"Quit", {Q}},
        {"Reset", {Backspace}},
    };
    return uses;
}

std::string KeysOf(const KeyUse& use) {
    std::string text;
    for (const engine::Key key : use.keys) text += (text.empty() ? "" : ", ") + Said(engine::KeyToText(key));
    return text;
}

void BoundKeys::Bind(KeyAction action, const engine::Delegate<void()>& pressed) {
    const KeyUse& use = KeyUses()[static_cast<std::size_t>(action)];
    engine::InputAction& known = engine::ActionNamed(std::string("Sablestep ") + use.name);
    for (const engine::Key key : use.keys) known.Bind(key);
    known.pressed += pressed;
    bound_.push_back(&known);
}

void BoundKeys::Unbind() {
    for (engine::InputAction* action : bound_) {
        action->Unbind();
        action->pressed.Clear();
    }
    bound_.clear();
}

}  // namespace game::sablestep
