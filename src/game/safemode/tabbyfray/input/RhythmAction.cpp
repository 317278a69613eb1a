/*
 * Connects actions to named engine controls and reports their presses. Enabling an action builds
 * one Held for each binding that the mask lets through; a Held subscribes to its control when
 * built and unsubscribes when destroyed, so controls_ decides both what is heard and whether the
 * action counts as enabled. A press goes from the control through its Held to the action, which
 * lists the controls that are down in held_, oldest first, and raises its three events from that
 * list.
 */
#include "game/safemode/tabbyfray/input/RhythmAction.h"

namespace game::tabbyfray {
namespace {

using engine::Key;

// Devices that this phone has; the others are never pressed.
const std::map<std::string, std::vector<Key>>& KnownKeys() {
    static const std::map<std::string, std::vector<Key>> keys{{"<Keyboard>/w", {Key::W}},
                                                              {"<Keyboard>/a", {Key::A}},
                                                              {"<Keyboard>/s", {Key::S}},
                                                              {"<Keyboard>/d", {Key::D}},
                                                              {"<Keyboard>/upArrow", {Key::Up}},
                                                              {"<Keyboard>/leftArrow", {Key::Left}},
                                                              {"<Keyboard>/downArrow", {Key::Down}},
                                                              {"<Keyboard>/rightArrow", {Key::Right}},
                                                              {"<Mouse>/leftButton", {Key::MouseLeft}},
                                                              {"<Mouse>/middleButton", {Key::MouseMiddle}},
                                                              {"<Mouse>/rightButton", {Key::MouseRight}},
                                                              {"*/{Submit}", {Key::Enter}},
                                                              {"*/{Cancel}", {engine::kBackKey}}};
    return keys;
}

}  // namespace

engine::InputAction& RhythmAction::Control(const std::string& path) {
    engine::InputAction& control = engine::ActionNamed(path);
    const auto known = KnownKeys().find(path);
    // Several actions may name one path and share its control, so keys are bound only while it has
    // none. A path missing from the table gets no keys here, but can still be subscribed to.
    if (known != KnownKeys().end() && control.Keys().empty()) {
        for (const Key key : known->second) control.Bind(key);
    }
    return control;
}

// Keeps references to the action and to an entry of its bindings. Both hold, since the vector is
// const and the action can't be copied or moved.
RhythmAction::Held::Held(RhythmAction& of, const ActionBinding& by)
    : action(of), binding(by), control(Control(by.path)) {
    control.pressed += {this, &Held::Press};
    control.released += {this, &Held::Release};
}
RhythmAction::Held::~Held() {
    control.pressed -= {this, &Held::Press};
    control.released -= {this, &Held::Release};
}

RhythmAction::RhythmAction(std::string actionName, E_ActionKind actionKind, std::vector<ActionBinding> actionBindings)
    : name(std::move(actionName)), kind(actionKind), bindings(std::move(actionBindings)) {}

void RhythmAction::Enable() {
    if (Enabled()) return;
    for (const ActionBinding& binding : bindings) {
        if (mask_.empty() || binding.group == mask_) controls_.push_back(std::make_unique<Held>(*this, binding));
    }
}
void RhythmAction::Disable() {
    // held_ points to objects that controls_ owns, so it is emptied first. Controls that are still
    // down raise no canceled.
    held_.clear();
    controls_.clear();
}
// Rebuilds an action that is on, so that the mask applies at once; a control held during this
// counts again only from its next press.
void RhythmAction::SetBindingMask(const std::string& group) {
    mask_ = group;
    if (!Enabled()) return;
    Disable();
    Enable();
}
// Left pressed and then right gives the worth of right; when right is let go first, left counts
// again.
engine::Vec2 RhythmAction::ReadValue() const { return held_.empty() ? engine::Vec2(0) : held_.back()->binding.worth; }

void RhythmAction::Press(const Held& control) {
    // Asked before the push, so that started comes for the first control alone. Listeners already
    // find the new control in ReadValue.
    const bool isFirst = held_.empty();
    held_.push_back(&control);
    if (isFirst) started(*this);
    performed(*this);
}
void RhythmAction::Release(const Held& control) {
    // A control that was down before Enable isn't in held_, so erase returns 0 and its release
    // raises nothing.
    if (std::erase(held_, &control) > 0 && held_.empty()) canceled(*this);
}

void InputActionExtensions::RegisterCallback(RhythmAction& action, const RhythmAction::Event::Handler& callback) {
    action.Enable();
    action.performed -= callback;
    action.performed += callback;
}
// Switches the whole action off, so its other callbacks fall silent too.
void InputActionExtensions::UnregisterCallback(RhythmAction& action, const RhythmAction::Event::Handler& callback) {
    action.Disable();
    action.performed -= callback;
}

}  // namespace game::tabbyfray
