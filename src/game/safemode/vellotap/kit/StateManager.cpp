/*
 * Requests for a state go into a queue that the outermost ChangeState call works off, so a change
 * asked for by a listener or a state's hook starts after the present one is complete. Each change
 * asks the listeners first, then leaves the old state, hides the other objects, shows the target
 * and reports it.
 */
#include "game/safemode/vellotap/kit/StateManager.h"

namespace game::vellotap {

void StateManager::OnCreated() {
    if (!addChildrenToStates) return;
    for (engine::Entity* child : Owner().Children()) states.emplace_back(child);
}
void StateManager::OnFirstFrame() {
    if (!_current && !defaultState.empty()) ChangeState(defaultState);
}
void StateManager::OnDestroyed() { Leave(); }

engine::Entity* StateManager::GetState(std::string_view stateName) const {
    const auto found =
        std::ranges::find_if(states, [&](const auto& state) { return state && state->name == stateName; });
    // An unknown name gives the current object, so ChangeState leaves that state and enters it
    // again; without a current one the request is dropped.
    return found == states.end() ? current() : found->Get();
}

void StateManager::ChangeState(const std::string& stateName, const StateParameters& parameters,
                               const std::function<void()>& changed) {
    _changeStateQueue.push_back({stateName, parameters, changed});
    if (std::exchange(_isStateChanging, true)) return;
    std::exception_ptr error;
    while (!_changeStateQueue.empty()) {
        const Change change = std::move(_changeStateQueue.front());
        _changeStateQueue.pop_front();
        try {
            Enter(change);
        } catch (...) {
            // Only the first error is kept. The rest of the queue still runs, and the flag is
            // cleared before the error goes on, or later calls would only queue.
            if (!error) error = std::current_exception();
        }
    }
    _isStateChanging = false;
    if (error) std::rethrow_exception(error);
}

void StateManager::Enter(const Change& change) {
    engine::Entity* target = GetState(change.name);
    if (!target) return;
    StateChangingEventArgs wish{currentStateName(), target->name};
    OnStateChanging(wish);
    if (wish.cancel) return;
    _last = _current;
    Leave();
    for (const auto& state : states) {
        if (state && state.Get() != target) state->SetActive(false);
    }
    _current = target;
    target->SetActive(true);
    if (auto* state = target->Get<IState>()) state->OnEnter(change.parameters);
    if (change.changed) change.changed();
    OnStateChanged({lastStateName(), currentStateName()});
}

void StateManager::Leave() {
    // Emptied before OnExit runs, so a second Leave finds nothing to exit.
    const engine::Ref<engine::Entity> left = std::exchange(_current, nullptr);
    if (auto* state = left ? left->Get<IState>() : nullptr) state->OnExit();
}

}  // namespace game::vellotap
