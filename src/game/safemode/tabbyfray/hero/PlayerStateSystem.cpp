/*
 * Switches the hero between Normal and Heavy and gives him the matching hat. The key and the input
 * event both end in TryChangeState, which checks the cooldown and the general conditions, while
 * ChangeStateNew checks only the conditions of its target state. Both end in ChangeState, which
 * checks nothing itself.
 */
#include "game/safemode/tabbyfray/hero/PlayerStateSystem.h"

#include "engine/base/text/Format.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/input/Input.h"

namespace game::tabbyfray {

void PlayerStateSystem::OnCreated() {
    if (const engine::Entity* hat = Owner().Find("Hat")) _hatSpr = hat->Get<engine::SpriteRenderer>();
    listeners_.Add(E_EventType::E_Input_U, {this, &PlayerStateSystem::TryChangeState});
    // Puts on the first hat directly, so that no change event is sent and no cooldown starts.
    OnStateEnter(_currentState);
}
void PlayerStateSystem::OnFrame() {
    if (engine::TheInput().Down(stateChangeKey)) TryChangeState();
}

bool PlayerStateSystem::Holds(const std::vector<Condition>& conditions) {
    // An empty list passes. Checking stops at the first condition that fails, so later ones are
    // not called and should not be relied on for side effects.
    if (std::ranges::all_of(conditions, [](const Condition& condition) { return condition(); })) return true;
    engine::Log("状态切换条件不满足");
    return false;
}
void PlayerStateSystem::TryChangeState() {
    // With a cooldown of 1 and the last change at 5.0, a try at 5.4 is refused and one at 6.0 goes
    // on.
    if (engine::TheClock().time - _lastStateChangeTime < stateChangeCooldown) return engine::Log("状态切换冷却中");
    if (Holds(_stateChangeConditions)) ChangeToNextState();
}
void PlayerStateSystem::ChangeToNextState() {
    ChangeState(_currentState == E_PlayerState::Normal ? E_PlayerState::Heavy : E_PlayerState::Normal);
}
void PlayerStateSystem::ChangeState(E_PlayerState newState) {
    _currentState = newState;
    _lastStateChangeTime = engine::TheClock().time;
    // Listeners hear of the change before the hat is swapped, but CurrentState already gives them
    // the new state.
    EventCenter::Instance().EventTrigger<E_PlayerState>(E_EventType::E_Player_StateChange, newState);
    OnStateEnter(newState);
    engine::Log(engine::Format("切换到状态: {0}", newState == E_PlayerState::Heavy ? "Heavy" : "Normal"));
}
void PlayerStateSystem::ChangeStateNew(E_PlayerState state) {
    // A state without an entry has no conditions and may be entered freely.
    const auto own = _stateChangeDic.find(state);
    if (own == _stateChangeDic.end() || Holds(own->second)) ChangeState(state);
}

void PlayerStateSystem::AddStateChangeCondition(const Condition& condition) {
    // An equal condition is kept only once here, whereas the per-state lists below take it again.
    if (std::ranges::find(_stateChangeConditions, condition) == _stateChangeConditions.end()) {
        _stateChangeConditions.push_back(condition);
    }
}
void PlayerStateSystem::AddStateChangeCondition(const Condition& condition, E_PlayerState state) {
    _stateChangeDic[state].push_back(condition);
}
void PlayerStateSystem::RemoveStateChangeCondition(const Condition& condition) {
    std::erase(_stateChangeConditions, condition);
}
void PlayerStateSystem::RemoveStateChangeCondition(const Condition& condition, E_PlayerState state) {
    // Uses find, since the index operator would add an empty list for a state that has none.
    const auto own = _stateChangeDic.find(state);
    if (own != _stateChangeDic.end()) std::erase(own->second, condition);
}

const StateProperties& PlayerStateSystem::GetPropertiesForState(E_PlayerState state) const {
    return state == E_PlayerState::Heavy ? heavyProperties : normalProperties;
}
void PlayerStateSystem::ApplyStateProperties(E_PlayerState state) {
    if (_hatSpr) _hatSpr->sprite = GetPropertiesForState(state).hatImage;
}

}  // namespace game::tabbyfray
