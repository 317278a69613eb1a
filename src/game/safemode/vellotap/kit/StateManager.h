#pragma once
#include <deque>

#include "engine/scene/Entity.h"

namespace game::vellotap {

using StateParameters = std::map<std::string, engine::Argument>;

// A component of a state's object that wants to know when it comes and goes.
class IState {
public:
    virtual ~IState() = default;
    virtual void OnEnter(const StateParameters& parameters) = 0;
    virtual void OnExit() = 0;
};

struct StateChangingEventArgs {
    std::string from, to;
    bool cancel = false;  // a listener may set it
};
struct StateChangedEventArgs {
    std::string from, to;
};

// Shows one of several objects at a time. A change that is asked for during another one comes after it.
// Unused in the game.
class StateManager : public engine::Component {
public:
    std::vector<engine::Ref<engine::Entity>> states;
    bool addChildrenToStates = true;
    std::string defaultState;  // the first one shown
    engine::Event<StateChangingEventArgs&> stateChanging;
    engine::Event<const StateChangedEventArgs&> stateChanged;

    engine::Entity* last() const { return _last.Get(); }
    engine::Entity* current() const { return _current.Get(); }
    std::string lastStateName() const { return _last ? _last->name : ""; }
    std::string currentStateName() const { return _current ? _current->name : ""; }
    engine::Entity* GetState(std::string_view stateName) const;  // the current one when there is none of that name
    void ChangeState(const std::string& stateName, const StateParameters& parameters = {},
                     const std::function<void()>& changed = {});
    DESCRIBED(StateManager, states, addChildrenToStates, defaultState)

protected:
    virtual void OnStateChanging(StateChangingEventArgs& change) { stateChanging(change); }
    virtual void OnStateChanged(const StateChangedEventArgs& change) { stateChanged(change); }
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override;

private:
    struct Change {
        std::string name;
        StateParameters parameters;
        std::function<void()> changed;
    };
    void Enter(const Change& change);
    void Leave();
    engine::Ref<engine::Entity> _last, _current;
    bool _isStateChanging = false;
    std::deque<Change> _changeStateQueue;
};

}  // namespace game::vellotap
