/*
 * Holds the actions of one user, the maps that group them, and one listener interface for each
 * map. An ActionMap pairs every action with a member function of its listener type; adding a
 * listener ties that function to all three events of the action, and removing it unties them
 * again. Attaching and enabling are separate: a listener can be added at any time, but hears
 * nothing from an action until that action is enabled.
 */
#pragma once
#include "game/safemode/tabbyfray/input/RhythmAction.h"

namespace game::tabbyfray {

// Whoever wants to hear all actions of a map has a function for each, called when it starts, is performed and ends.
struct IPlayerActions {
    virtual ~IPlayerActions() = default;
    virtual void OnRhythmSystem(const RhythmAction& action) = 0;
    virtual void OnFire(const RhythmAction& action) = 0;
};
struct IUIActions {
    virtual ~IUIActions() = default;
    virtual void OnNavigate(const RhythmAction& action) = 0;
    virtual void OnSubmit(const RhythmAction& action) = 0;
    virtual void OnCancel(const RhythmAction& action) = 0;
    virtual void OnPoint(const RhythmAction& action) = 0;
    virtual void OnClick(const RhythmAction& action) = 0;
    virtual void OnScrollWheel(const RhythmAction& action) = 0;
    virtual void OnMiddleClick(const RhythmAction& action) = 0;
    virtual void OnRightClick(const RhythmAction& action) = 0;
    virtual void OnTrackedDevicePosition(const RhythmAction& action) = 0;
    virtual void OnTrackedDeviceOrientation(const RhythmAction& action) = 0;
};

// Actions that belong together, and those who listen to all of them.
template <class Listener>
class ActionMap {
public:
    using Call = void (Listener::*)(const RhythmAction&);
    using Part = std::pair<RhythmAction*, Call>;
    // The map doesn't own its actions; the pointers in the parts must stay valid for as long as
    // the map is used.
    ActionMap(std::string mapName, std::vector<Part> mapParts)
        : name(std::move(mapName)), parts_(std::move(mapParts)) {}
    const std::string name;

    void Enable() {
        Each([](RhythmAction& action) { action.Enable(); });
    }
    void Disable() {
        Each([](RhythmAction& action) { action.Disable(); });
    }
    // One enabled action is enough, so true doesn't mean that the whole map is on.
    bool Enabled() const {
        return std::ranges::any_of(parts_, [](const Part& part) { return part.first->Enabled(); });
    }
    void Each(const std::function<void(RhythmAction&)>& visit) const {
        for (const Part& part : parts_) visit(*part.first);
    }

    void AddCallbacks(Listener& listener) {
        // Listeners are told apart by address. One that is already in the list is left alone, or
        // its functions would run twice for each event.
        if (std::ranges::find(listeners_, &listener) != listeners_.end()) return;
        listeners_.push_back(&listener);
        Attach(listener, true);
    }
    // Call this before the listener is destroyed, because listeners_ keeps its bare address. For
    // one that was never added it does nothing.
    void RemoveCallbacks(Listener& listener) {
        if (std::erase(listeners_, &listener) > 0) Attach(listener, false);
    }
    void SetCallbacks(Listener& listener) {  // removes all other listeners
        // The list is emptied before AddCallbacks searches it, so a listener that was already
        // there is detached and then attached afresh, not skipped as a duplicate.
        for (Listener* other : std::exchange(listeners_, {})) Attach(*other, false);
        AddCallbacks(listener);
    }

private:
    // Goes through three events per action, so a listener of Player, with its two actions, gets
    // six handlers.
    void Attach(Listener& listener, bool on) {
        for (const auto& [action, call] : parts_) {
            for (RhythmAction::Event* event : {&action->started, &action->performed, &action->canceled}) {
                // Removal builds the handler anew and relies on it being equal to the one added,
                // as both come from the same listener and function.
                const RhythmAction::Event::Handler handler(&listener, call);
                if (on) *event += handler;
                else *event -= handler;
            }
        }
    }
    std::vector<Part> parts_;
    std::vector<Listener*> listeners_;
};

// What players can do in the cat game. Each user has one of its own: switching an action on or off there touches no
// other.
class RhythmInput {
public:
    static constexpr const char* Name = "RhythmInput";
    RhythmInput();
    // The actions stand before Player and UI, so they are built before the maps that point to them
    // and destroyed after them.
    RhythmAction RhythmSystem, Fire;
    RhythmAction Navigate, Submit, Cancel, Point, Click, ScrollWheel, MiddleClick, RightClick;
    RhythmAction TrackedDevicePosition, TrackedDeviceOrientation;
    ActionMap<IPlayerActions> Player;
    ActionMap<IUIActions> UI;

    void Enable();
    void Disable();
    const ActionBinding* FindBinding(std::string_view path, RhythmAction** of = nullptr) const;
    void SetBindingMask(const std::string& group);

    static const std::vector<std::string>& ControlSchemes();
    static const std::string& KeyboardMouseScheme() { return ControlSchemes()[0]; }
    static const std::string& GamepadScheme() { return ControlSchemes()[1]; }
    static const std::string& TouchScheme() { return ControlSchemes()[2]; }
    static const std::string& JoystickScheme() { return ControlSchemes()[3]; }
    static const std::string& XRScheme() { return ControlSchemes()[4]; }

private:
    void Each(const std::function<void(const std::string& map, RhythmAction&)>& visit) const;
};

}  // namespace game::tabbyfray
