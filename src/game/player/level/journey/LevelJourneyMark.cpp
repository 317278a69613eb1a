#include "game/player/level/journey/LevelJourneyMark.h"

#include <numbers>

#include "engine/base/text/Format.h"
#include "engine/ui/UiTweens.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/level/IPlayerLevelService.h"
#include "game/player/level/PlayerLevelRewardService.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

void LevelJourneyMark::Construct(IPlayerLevelRewardService* rewards, IPlayerLevelService* levels,
                                 SignalBus* signalBus) {
    rewards_ = rewards;
    levels_ = levels;
    signalBus_ = signalBus;
}

void LevelJourneyMark::Refresh() {
    const LevelJourneyMarkData* mark = Mark();
    if (!mark) return;
    const Vec3 mirror(mark->MarkIndex % 2 == 0 ? 1 : -1, 1, 1);
    _side->SetLocalScale(mirror);
    for (const Ref<Entity>& part : _upright) part->SetLocalScale(mirror);
    _icon->SetSprite(mark->Icon);
    _icon->SetEnabled(static_cast<bool>(mark->Icon));
    _levelText->SetNumber(mark->Level);
    _amountText->SetText(Format(mark->CoinsBesides > 0 ? "×{0:N0}  <sprite name=coin> {1:N0}" : "×{0:N0}", mark->Amount,
                                mark->CoinsBesides));
    _requirementText->SetText(FormatNumber(mark->TotalExpRequirement, "N0"));
    if (_completedBackgroundVS)
        _completedBackgroundVS->SetState(std::string(mark->IsLastIndex ? "LastIndex" : "Normal"));
    if (_tutorialBinding) _tutorialBinding->SetEnabled(mark->RewardState == JourneyMarkRewardState::ReadyToClaim);
    SetProgress(mark->MarkProgress);
    ShowPresentState();
}

void LevelJourneyMark::ShowPresentState() const {
    SetVisualState(Mark()->RewardState);
    _currentProgressText->SetText(FormatNumber(Mark()->MarkProgressValue, "N0"));
}

void LevelJourneyMark::SetVisualState(std::optional<JourneyMarkRewardState> state) const {
    if (state) _visualState->SetState(KeyToText(*state));
}

void LevelJourneyMark::SetProgress(float progress) const {
    const float angle = std::clamp(progress, 0.0f, 1.0f) * std::numbers::pi_v<float> / 2;
    const Vec2 tip(std::cos(angle), std::sin(angle));
    _slider->fillAmount = tip.y;
    RectBox::Need(*_currentProgressGroup).SetAnchors(tip, tip);
    _currentProgressGroup->SetActive(progress > 0 && progress < 1);
    const auto exp = static_cast<int>(static_cast<float>(Mark()->TotalExpRequirement) * progress);
    _currentProgressText->SetText(FormatNumber(exp, "N0"));
}

// The cell may be bound to another mark while this runs; then it leaves the cell alone.
Sequence LevelJourneyMark::GetProgressAnimation(float from, float to, float speedIncrease) {
    constexpr double kPop = 0.5;
    const auto isSame = [this, shown = Data()] { return Data() == shown; };
    const auto show = [this, isSame](const float& progress) {
        if (isSame()) SetProgress(progress);
    };
    const double seconds = std::abs(to - from) / (_progressAnimationSpeed * speedIncrease);
    Sequence fill;
    fill.Append(TweenOf<float>(*this, [from] { return from; }, show, to, seconds).SetEase(Ease::Linear));
    fill.Call({*this, [this, isSame, to] {
                   if (!isSame()) return;
                   ShowPresentState();
                   if (to >= 1) ScaleTo(*_content, 1.0f, kPop).From(Vec3(0.6f)).SetEase(Ease::OutBack);
               }});
    if (to >= 1) fill.Wait(kPop);
    return fill;
}

void LevelJourneyMark::OnClickButtonCard() {
    using enum JourneyMarkRewardState;
    const LevelJourneyMarkData* mark = Mark();
    if (!mark) return;
    if (mark->RewardState == Unclaimed || mark->RewardState == ReadyToClaim) return ClaimMarkReward();
    if (mark->RewardState != Locked || !signalBus_ || !levels_) return;
    const int missing = mark->TotalExpRequirement - static_cast<int>(levels_->GetAccumulatedExp());
    signalBus_->Fire(JourneyMarkClickedSignal{mark->Level, std::max(missing, 0), _hintPosition, mark->RewardState});
}

void LevelJourneyMark::ClaimMarkReward() const {
    if (!rewards_) return;
    AudioEffectManager::Instance().PlaySoundOneShot(_claimSound);
    rewards_->GrantAllCachedReward();
}

}  // namespace game
