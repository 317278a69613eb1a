/*
 * Sets up the fixed list of actions with their bindings, and groups them into the Player and UI
 * maps that listeners attach to. A binding names a device path and the control scheme it belongs
 * to, and a mask narrows all actions to one scheme. Switching on and off, masking and searching
 * all go through Each, which visits the Player actions before those of UI.
 */
#include "game/safemode/tabbyfray/input/RhythmInput.h"

namespace game::tabbyfray {
namespace {

// Masks are compared with a binding's group letter for letter, so the bindings and ControlSchemes
// share this one spelling.
constexpr const char* kKeys = "Keyboard&Mouse";
constexpr engine::Vec2 kUp{0, 1}, kDown{0, -1}, kLeft{-1, 0}, kRight{1, 0};

using Bindings = std::vector<ActionBinding>;

// Gives eight bindings, two keys for each direction. With "WASD", the key at "<Keyboard>/a" is
// worth (-1, 0) and its part is "WASD/left".
Bindings Directions(const char* composite) {
    const std::string name = composite;
    return {
        {"<Keyboard>/w", kKeys, kUp, name + "/up"},       {"<Keyboard>/upArrow", kKeys, kUp, name + "/up"},
        {"<Keyboard>/s", kKeys, kDown, name + "/down"},   {"<Keyboard>/downArrow", kKeys, kDown, name + "/down"},
        {"<Keyboard>/a", kKeys, kLeft, name + "/left"},   {"<Keyboard>/leftArrow", kKeys, kLeft, name + "/left"},
        {"<Keyboard>/d", kKeys, kRight, name + "/right"}, {"<Keyboard>/rightArrow", kKeys, kRight, name + "/right"}};
}
// The left list comes by value and grows as a copy, so constants such as kOtherSticks can be
// joined without being changed.
Bindings operator+(Bindings a, const Bindings& b) {
    a.insert(a.end(), b.begin(), b.end());
    return a;
}
// The halves of the screen count where a scene binds them (RhythmAction::Control).
const Bindings kOtherSticks{{"<Touchscreen>/leftHalf", "Touch", kLeft},
                            {"<Touchscreen>/rightHalf", "Touch", kRight},
                            {"<Gamepad>/leftStick", "Gamepad"},
                            {"<XRController>/{Primary2DAxis}", "XR"},
                            {"<Joystick>/stick", "Joystick"}};

}  // namespace

// Player and UI keep pointers to the actions of this same object. It can't be copied, since its
// actions can't, so these pointers never lead into another one. A binding without a worth of its
// own counts (1, 0). Submit and Cancel have an empty group, so they are heard only while no mask
// is set. Fire and Click both name "<Mouse>/leftButton" and share its control: one press reaches
// both if both are enabled.
RhythmInput::RhythmInput()
    : RhythmSystem("RhythmSystem", E_ActionKind::Value, Directions("WASD") + kOtherSticks),
      Fire("Fire", E_ActionKind::Button,
           {{"<Gamepad>/rightTrigger", "Gamepad"},
            {"<Mouse>/leftButton", kKeys},
            {"<Touchscreen>/primaryTouch/tap", "Touch"},
            {"<Joystick>/trigger", "Joystick"},
            {"<XRController>/{PrimaryAction}", "XR"}}),
      Navigate("Navigate", E_ActionKind::PassThrough,
               Directions("Keyboard") + Bindings{{"<Gamepad>/leftStick", "Gamepad", {1, 0}, "Gamepad"},
                                                 {"<Gamepad>/rightStick", "Gamepad", {1, 0}, "Gamepad"},
                                                 {"<Gamepad>/dpad", "Gamepad"},
                                                 {"<Joystick>/stick", "Joystick", {1, 0}, "Joystick"}}),
      Submit("Submit", E_ActionKind::Button, {{"*/{Submit}", ""}}),
      Cancel("Cancel", E_ActionKind::Button, {{"*/{Cancel}", ""}}),
      Point("Point", E_ActionKind::PassThrough,
            {{"<Mouse>/position", kKeys}, {"<Pen>/position", kKeys}, {"<Touchscreen>/touch*/position", "Touch"}}),
      Click("Click", E_ActionKind::Button,
            {{"<Mouse>/leftButton", kKeys},
             {"<Pen>/tip", kKeys},
             {"<Touchscreen>/touch*/press", "Touch"},
             {"<XRController>/trigger", "XR"}}),
      ScrollWheel("ScrollWheel", E_ActionKind::PassThrough, {{"<Mouse>/scroll", kKeys}}),
      MiddleClick("MiddleClick", E_ActionKind::PassThrough, {{"<Mouse>/middleButton", kKeys}}),
      RightClick("RightClick", E_ActionKind::PassThrough, {{"<Mouse>/rightButton", kKeys}}),
      TrackedDevicePosition("TrackedDevicePosition", E_ActionKind::PassThrough,
                            {{"<XRController>/devicePosition", "XR"}}),
      TrackedDeviceOrientation("TrackedDeviceOrientation", E_ActionKind::PassThrough,
                               {{"<XRController>/deviceRotation", "XR"}}),
      Player("Player", {{&RhythmSystem, &IPlayerActions::OnRhythmSystem}, {&Fire, &IPlayerActions::OnFire}}),
      UI("UI", {{&Navigate, &IUIActions::OnNavigate},
                {&Submit, &IUIActions::OnSubmit},
                {&Cancel, &IUIActions::OnCancel},
                {&Point, &IUIActions::OnPoint},
                {&Click, &IUIActions::OnClick},
                {&ScrollWheel, &IUIActions::OnScrollWheel},
                {&MiddleClick, &IUIActions::OnMiddleClick},
                {&RightClick, &IUIActions::OnRightClick},
                {&TrackedDevicePosition, &IUIActions::OnTrackedDevicePosition},
                {&TrackedDeviceOrientation, &IUIActions::OnTrackedDeviceOrientation}}) {}

const std::vector<std::string>& RhythmInput::ControlSchemes() {
    // The order is fixed, because the getters in the header pick by index: 0 is keyboard and
    // mouse, 4 is XR.
    static const std::vector<std::string> schemes{kKeys, "Gamepad", "Touch", "Joystick", "XR"};
    return schemes;
}

// The one place that knows which maps there are. A new map has to be visited here too, or
// switching, masks and searches would pass it by.
void RhythmInput::Each(const std::function<void(const std::string&, RhythmAction&)>& visit) const {
    Player.Each([&](RhythmAction& action) { visit(Player.name, action); });
    UI.Each([&](RhythmAction& action) { visit(UI.name, action); });
}
// Switches on both maps; to have one of them alone, call Enable on that map.
void RhythmInput::Enable() {
    Each([](const std::string&, RhythmAction& action) { action.Enable(); });
}
void RhythmInput::Disable() {
    Each([](const std::string&, RhythmAction& action) { action.Disable(); });
}
// Actions that are off remember the group and apply it when they are enabled. An empty group lifts
// the mask.
void RhythmInput::SetBindingMask(const std::string& group) {
    Each([&](const std::string&, RhythmAction& action) { action.SetBindingMask(group); });
}
// Gives the first binding with exactly this path, or null, in which case *of stays as it was. The
// order of Each decides between equals: "<Mouse>/leftButton" finds the binding of Fire, not that
// of Click. The result points into the action's own list, so it lives no longer than this object.
const ActionBinding* RhythmInput::FindBinding(std::string_view path, RhythmAction** of) const {
    const ActionBinding* found = nullptr;
    Each([&](const std::string&, RhythmAction& action) {
        for (const ActionBinding& binding : action.bindings) {
            // Each can't be stopped early, so after a find the remaining bindings are passed over
            // here, which keeps the first.
            if (found || binding.path != path) continue;
            found = &binding;
            if (of) *of = &action;
        }
    });
    return found;
}

}  // namespace game::tabbyfray
