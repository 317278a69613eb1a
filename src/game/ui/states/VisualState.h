#pragma once
#include "engine/scene/Component.h"
#include "game/ui/states/VSValue.h"

namespace game {

class IVisualStateListener {
public:
    virtual ~IVisualStateListener() = default;
    virtual void OnVSChange() = 0;
};

// A piece of interface that looks different from state to state: what changes, and how, is data.
//
//     "VisualState": { "stateNames": ["Normal", "Locked"], "time": 0.2, "curve": "0 1",
//                      "listValue": [ { "target": ".", "property": "Image.color", "stateValues": ["text", "soft"] } ] }
//
//     Owner().Get<VisualState>()->SetState("Locked");
//
// While it changes, it listens to nobody.
class VisualState : public engine::Component {
public:
    std::vector<std::string> stateNames;
    std::vector<VSValue> listValue;
    std::vector<engine::Ref<engine::Component>> listeners;  // IVisualStateListeners
    float time = 0;                                         // seconds from one state to another
    engine::Curve curve;                                    // how far it is meanwhile; none: at once
    engine::Event<> OnBeforeChange, OnAfterChange;

    int State() const { return state_; }
    const std::string& StateName() const;
    int NStates() const { return static_cast<int>(stateNames.size()); }
    bool IsTweening() const { return isTweening_; }
    void SetState(int stateIndex, bool force = false);
    void SetState(const std::string& stateName);  // an unknown one changes nothing
    void SetStateByName(const std::string& stateName) { SetState(stateName); }
    void SetStateWithoutTransition(int state);  // one past the last: all defaults
    void SetState2(float value);                // 1.25: a quarter of the way from the second to the third
    void RefreshState();
    void SetTargetState(int oldState, int targetState);  // the two ends of a transition, which does not start yet
    void TweenToComplete(float amount, int sign);        // starts it part way: 1 to the target, -1 to the old state
    void RegistAfterchange(engine::Delegate<void()> callback) { OnAfterChange += std::move(callback); }
    void UnregistAfterchange(const engine::Delegate<void()>& callback) { OnAfterChange -= callback; }
    void Create2State() { stateNames = {"Normal", "Highlight"}; }

    // --- a finger draws it from state to state; what is left of the way it goes by itself
    void BeginDrag();
    void OnDrag(float delta);    // in states
    bool OnEndDrag(float sign);  // the way the finger went; true when it goes the other way
    bool IsTweenToEnd() const { return sign_ > 0; }

    DESCRIBED(VisualState, stateNames, listValue, listeners, time, curve, OnBeforeChange, OnAfterChange,
              (State, Sets(&VisualState::WriteState), "state"), SetStateByName)

private:
    void OnFirstFrame() override;
    void WriteState(int state);
    bool HasTransition() const { return time > 0 && !curve.keys.empty(); }
    engine::Routine Change();
    void Blend(float part);  // of the way from the old state to the target
    void Tell();

    int state_ = 0, oldState_ = 0, targetState_ = 0;
    bool isTweening_ = false, isShown_ = false;
    float curAmount_ = 0, countTime_ = 0;
    int sign_ = 1;
    engine::Started change_;
};

}  // namespace game
