#include "game/ui/states/VisualState.h"

#include "engine/time/Clock.h"

namespace game {

void VisualState::OnFirstFrame() {
    isShown_ = true;
    if (NStates() > 0 && !isTweening_) SetStateWithoutTransition(state_);
}
// Data sets the first state before the object is shown; later an animation sets the one to change to.
void VisualState::WriteState(int state) {
    if (isShown_) SetState(state, true);
    else state_ = state;
}
const std::string& VisualState::StateName() const {
    static const std::string none;
    return state_ < NStates() ? stateNames[static_cast<std::size_t>(state_)] : none;
}
void VisualState::Tell() {
    for (const engine::Ref<engine::Component>& one : listeners) {
        if (auto* listener = dynamic_cast<IVisualStateListener*>(one.Get())) listener->OnVSChange();
    }
}

// ---------------------------------------------------------------- changing
void VisualState::SetState(int stateIndex, bool force) {
    if (isTweening_ || (stateIndex == state_ && !force)) return;
    SetTargetState(state_, std::clamp(stateIndex, 0, std::max(NStates() - 1, 0)));
    state_ = targetState_;
    RefreshState();
}
void VisualState::SetTargetState(int oldState, int targetState) {
    oldState_ = oldState;
    targetState_ = targetState;
    countTime_ = 0;
    sign_ = 1;
}
void VisualState::SetState(const std::string& stateName) {
    const auto found = std::ranges::find(stateNames, stateName);
    if (found != stateNames.end()) SetState(static_cast<int>(found - stateNames.begin()));
}
void VisualState::SetStateWithoutTransition(int state) {
    change_.End();
    isTweening_ = false;
    state_ = oldState_ = targetState_ = std::clamp(state, 0, NStates());
    for (VSValue& value : listValue) value.SetState(state_);
    Tell();
    OnAfterChange();
}
void VisualState::RefreshState() {
    OnBeforeChange();
    if (!HasTransition()) return SetStateWithoutTransition(state_);
    isTweening_ = true;
    change_.End();
    change_ = StartStep(Change());
}
void VisualState::SetState2(float value) {
    const float place = std::clamp(value, 0.0f, static_cast<float>(std::max(NStates() - 1, 0)));
    const float low = std::floor(place);
    for (VSValue& one : listValue)
        one.SetToState(static_cast<int>(low), static_cast<int>(std::ceil(place)), place - low);
    Tell();
    OnAfterChange();
}

engine::Routine VisualState::Change() {
    while (true) {
        const bool isLast = sign_ > 0 ? countTime_ >= time : countTime_ <= 0;
        Blend(std::clamp(countTime_ / time, 0.0f, 1.0f));
        if (isLast) break;
        co_await engine::NextFrame();
        countTime_ += engine::TheClock().delta * static_cast<float>(sign_);
    }
    state_ = oldState_ = sign_ > 0 ? targetState_ : oldState_;
    isTweening_ = false;
    OnAfterChange();
}

void VisualState::Blend(float part) {
    const float amount = curve.keys.empty() ? part : curve.At(part);
    for (VSValue& value : listValue) {
        value.SetValueAmount(oldState_, targetState_, value.ownCurve ? value.ownCurve->At(part) : amount);
    }
    Tell();
}

// ---------------------------------------------------------------- drawn by a finger
void VisualState::BeginDrag() {
    if (!isTweening_) curAmount_ = static_cast<float>(oldState_);
}
void VisualState::OnDrag(float delta) {
    if (isTweening_ || NStates() < 2) return;
    curAmount_ = std::clamp(curAmount_ + delta, 0.0f, static_cast<float>(NStates() - 1));
    oldState_ = std::min(static_cast<int>(curAmount_), NStates() - 2);
    targetState_ = oldState_ + 1;
    Blend(curAmount_ - static_cast<float>(oldState_));
}
bool VisualState::OnEndDrag(float sign) {
    constexpr float kNearly = 0.9f;
    if (isTweening_ || NStates() < 2) return false;
    const float part = curAmount_ - static_cast<float>(oldState_);
    const bool forward = sign > 0 ? part >= kNearly : part > 1 - kNearly;
    TweenToComplete(part, forward ? 1 : -1);
    return forward != (sign > 0);
}
void VisualState::TweenToComplete(float amount, int sign) {
    sign_ = sign;
    countTime_ = time * amount;
    state_ = sign > 0 ? targetState_ : oldState_;
    RefreshState();
}

}  // namespace game
