#pragma once
#include "engine/input/Actions.h"

namespace game::tabbyfray {

enum class E_ActionKind : std::uint8_t { Value, Button, PassThrough };

// One way to do something: a control of a device, and what it is worth on the two axes.
//     "<Keyboard>/leftArrow"    "<Mouse>/leftButton"    "<Touchscreen>/leftHalf"    "*/{Cancel}"
struct ActionBinding {
    std::string path, group;  // group: its control scheme
    engine::Vec2 worth{1, 0};
    std::string part = {};  // of a composite: "WASD/left"
};

// Something that a player can do, whatever does it. Every press counts, also while another control is still held: two
// thumbs that overlap lose no beat. All who name the same control hear it; each switches only its own actions.
class RhythmAction {
public:
    using Event = engine::Event<const RhythmAction&>;
    RhythmAction(std::string actionName, E_ActionKind actionKind, std::vector<ActionBinding> actionBindings);
    ~RhythmAction() { Disable(); }
    RhythmAction(const RhythmAction&) = delete;
    RhythmAction& operator=(const RhythmAction&) = delete;

    const std::string name;
    const E_ActionKind kind;
    const std::vector<ActionBinding> bindings;
    Event started, performed, canceled;  // the first control is held, any is pressed, the last is let go

    void Enable();
    void Disable();
    bool Enabled() const { return !controls_.empty(); }
    engine::Vec2 ReadValue() const;  // of the control that was pressed last and is still held

    // The controls of its scheme alone; an empty one means all.
    void SetBindingMask(const std::string& group);

    static engine::InputAction& Control(const std::string& path);

private:
    struct Held {
        Held(RhythmAction& of, const ActionBinding& by);
        ~Held();
        void Press() { action.Press(*this); }
        void Release() { action.Release(*this); }
        RhythmAction& action;
        const ActionBinding& binding;
        engine::InputAction& control;
    };
    void Press(const Held& control);
    void Release(const Held& control);
    std::string mask_;
    std::vector<std::unique_ptr<Held>> controls_;
    std::vector<const Held*> held_;
};

// Attached exactly once, however often it is asked for.
namespace InputActionExtensions {
void RegisterCallback(RhythmAction& action, const RhythmAction::Event::Handler& callback);
void UnregisterCallback(RhythmAction& action, const RhythmAction::Event::Handler& callback);
}  // namespace InputActionExtensions

}  // namespace game::tabbyfray
