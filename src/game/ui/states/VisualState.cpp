#include "game/ui/states/VisualState.h"

#include "engine/time/Clock.h"

namespace game {

void VisualState::OnFirstFrame() {
    if (NStates() > 0 && !isTweening_) SetStateWithoutTransition(state_);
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
    oldState_ = state_;
    state_ = targetState_ = std::clamp(stateIndex, 0, std::max(NStates() - 1, 0));
    countTime_ = 0;
    sign_ = 1;
    RefreshState();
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
    std::vector<float> weights(static_cast<std::size_t>(NStates()));
    for (std::size_t i = 0; i < weights.size(); ++i) {
        weights[i] = std::max(0.0f, 1 - std::abs(place - static_cast<float>(i)));
    }
    for (VSValue& one : listValue) one.SetValueAmount(weights);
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
    const auto weightsAt = [this](float amount) {
        std::vector<float> weights(static_cast<std::size_t>(NStates()));
        if (weights.empty()) return weights;
        weights[static_cast<std::size_t>(std::min(oldState_, NStates() - 1))] = 1 - amount;
        weights[static_cast<std::size_t>(targetState_)] += amount;
        return weights;
    };
    const std::vector<float> weights = weightsAt(curve.keys.empty() ? part : curve.At(part));
    for (VSValue& value : listValue) {
        value.SetValueAmount(value.ownCurve ? weightsAt(value.ownCurve->At(part)) : weights);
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
    Complete(part, forward ? 1 : -1);
    return forward != (sign > 0);
}
void VisualState::Complete(float part, int sign) {
    sign_ = sign;
    countTime_ = time * part;
    state_ = sign > 0 ? targetState_ : oldState_;
    RefreshState();
}

}  // namespace game
