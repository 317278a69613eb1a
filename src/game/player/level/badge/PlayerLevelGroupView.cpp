#include "game/player/level/badge/PlayerLevelGroupView.h"

#include "engine/base/text/Format.h"
#include "engine/motion/Sequence.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiTweens.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/ProgressBar.h"
#include "game/analytics/ScenePopupTracking.h"
#include "game/app/SceneManager.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/kit/screens/NavigateData.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/PlayerDataService.h"
#include "game/player/level/IPlayerLevelService.h"
#include "game/player/level/LevelTutorialSystem.h"
#include "game/player/level/PlayerLevelRewardService.h"
#include "game/ui/parts/FlyingRewards.h"
#include "game/ui/states/VisualState.h"
#include "game/ui/views/SV_Root.h"

namespace game {

using namespace engine;

namespace {

constexpr double kPop = 0.25;  // seconds

// A tap on a badge outside home: the first badge that home shows passes it on.
PerRun<std::optional<NavigateData>> cachedNavigateData;

float PartOf(std::uint32_t exp, std::uint32_t requirement) {
    return requirement == 0 ? 1 : std::min(static_cast<float>(exp) / static_cast<float>(requirement), 1.0f);
}

void OpenJourneyTab() {
    ScenePopupTracking::StoreCurrentScene("LEVEL_JOURNEY");
    MessageBus::Announce({MessageBusType::SetSceneType, MergeSceneType::LEVEL_JOURNEY});
    AudioEffectManager::Instance().PlayTabChange();
}

}  // namespace

void PlayerLevelGroupView::Construct(SignalBus* signalBus, IPlayerLevelService* levelService,
                                     IPlayerLevelRewardService* rewardService, ILevelTutorialSystem* tutorials) {
    signalBus_ = signalBus;
    levelService_ = levelService;
    rewardService_ = rewardService;
    tutorials_ = tutorials;
}

void PlayerLevelGroupView::OnCreated() {
    if (_levelGroupButton) _levelGroupButton->clicked += {this, &PlayerLevelGroupView::OnLevelGroupButtonClicked};
}

void PlayerLevelGroupView::OnEnabled() {
    using Self = PlayerLevelGroupView;
    const bool hasLevels = signalBus_ && levelService_ && Singleton::FeatureConfig().PlayerLevelConfig.IsEnabled();
    if (_levelGroupButton) _levelGroupButton->Owner().SetActive(hasLevels);
    if (!hasLevels) return;
    subscriptions_.Add(signalBus_->Subscribe<PlayerExpChangedSignal>({this, &Self::OnPlayerExpChanged}))
        .Add(signalBus_->Subscribe<PlayExpChangeEffectSignal>({this, &Self::OnPlayExpChangeEffect}))
        .Add(signalBus_->Subscribe<PlayerLevelChangedSignal>({this, &Self::OnPlayerLevelChanged}))
        .Add(signalBus_->Subscribe<LevelRewardGrantedSignal>({this, &Self::OnClaimLevelRewardSuccess}));
    if (_autoRefreshOnEnable) {
        for (const MessageBusType type : {MessageBusType::PlayerDataSyncFinished, MessageBusType::LanguageChanged})
            messages_.Add(type, {*this, [this](const Message&) { RefreshView(); }});
        RefreshView();
    }
    if (const auto request = std::exchange(*cachedNavigateData, {})) {
        MessageBus::Announce({MessageBusType::OnMergeSceneNavigate, *request});
    }
}

// --- what it shows

void PlayerLevelGroupView::RefreshView() {
    if (!levelService_) return;
    const std::uint32_t exp = levelService_->GetCurrentExp(), required = levelService_->GetNextLevelExpRequirement();
    if (_levelText) _levelText->SetNumber(levelService_->GetPlayerLevel());
    if (_expText) _expText->SetText(Format(required > 0 ? "{0:N0} / {1:N0}" : "{0:N0}", exp, required));
    if (_expBarSlider) _expBarSlider->Set(PartOf(exp, required));
    const bool waits = rewardService_ && rewardService_->HasCacheReward();
    ShowRewardWaits(waits);
    _levelUpTextEffect->alpha = waits ? 1 : 0;
}

void PlayerLevelGroupView::ShowRewardWaits(bool waits) const {
    if (auto* card = _userProfileView ? _userProfileView->Get<VisualState>() : nullptr) {
        card->SetState(std::string(waits ? "Gold" : "Normal"));
    }
    if (_visualState) _visualState->SetState(std::string(waits ? "HasRewardLevelUp" : "Normal"));
}

void PlayerLevelGroupView::ShowProgress(float value, int requirement) const {
    constexpr float kSlack = 0.01f;  // so that 100 / 1800 of 1800 is not shown as 99
    if (_expBarSlider) _expBarSlider->Set(std::clamp(value, 0.0f, 1.0f));
    if (!_expText || requirement < 1) return;
    const auto exp = static_cast<std::int64_t>(value * static_cast<float>(requirement) + kSlack);
    _expText->SetText(Format("{0:N0} / {1:N0}", exp, requirement));
}

// --- the queue

void PlayerLevelGroupView::OnPlayerExpChanged(const PlayerExpChangedSignal& signal) {
    const std::uint32_t before = levelService_->GetLevelExpRequirement(signal.OldLevel + 1);
    const std::uint32_t after = levelService_->GetLevelExpRequirement(signal.NewLevel + 1);
    float from = PartOf(signal.OldExp, before);
    if (signal.OldLevel < signal.NewLevel) {
        steps_.push_back({std::exchange(from, 0.0f), 1, true, static_cast<int>(before), signal.NewLevel});
    }
    steps_.push_back({from, PartOf(signal.NewExp, after), false, static_cast<int>(after), signal.NewLevel});
}

bool PlayerLevelGroupView::IsLevelUpSequence() const {
    return std::ranges::any_of(steps_, &LevelProgressTweenData::IsLevelUp);
}

void PlayerLevelGroupView::SetProgressAnimationData(LevelProgressSteps steps) {
    progressBarSequence_.Kill();
    steps_ = std::move(steps);
    if (steps_.empty()) return;
    ShowProgress(steps_.front().FromValue, steps_.front().TotalExpRequirement);
    if (_levelText) _levelText->SetNumber(steps_.front().Level);
    ShowRewardWaits(false);
    _levelUpTextEffect->alpha = 0;
}

void PlayerLevelGroupView::OnPlayExpChangeEffect(const PlayExpChangeEffectSignal& signal) {
    if (!IsLevelUpSequence()) return PlayExpGainParticle(signal.StartScreenPosition);
    const Vec2 card = Canvas::Of(Owner())->ToScreen(_userProfileView->Position());
    ShowLevelUpFocusPopup({std::exchange(steps_, {}),
                           signal.StartScreenPosition,
                           Vec3(card, 0),
                           {this, &PlayerLevelGroupView::OnFocusPopupClosed}});
}

void PlayerLevelGroupView::PlayExpGainParticle(Vec3 screenPosition) {
    _expParticleStart->SetPosition(Canvas::Of(Owner())->ToWorld(Vec2(screenPosition)));
    FlyRewards({.sprite = _expParticle,
                .from = _expParticleStart,
                .to = _expBarSlider->Owner(),
                .onArrive = {this, &PlayerLevelGroupView::OnExpGainParticleCollision}});
}

// --- the bar

void PlayerLevelGroupView::OnExpGainParticleCollision(int) {
    AudioEffectManager::Instance().PlaySoundOneShot(_expCollideSFX);
    PlayProgressTween();
}

// Particles that arrive after the bar has run find no steps, and start nothing.
Tween PlayerLevelGroupView::PlayProgressTween() {
    if (!progressBarSequence_.Done() || steps_.empty()) return progressBarSequence_;
    Sequence bar;
    for (const LevelProgressTweenData& step : std::exchange(steps_, {})) {
        const auto show = [this, step](const float& value) { ShowProgress(value, step.TotalExpRequirement); };
        const double seconds = std::abs(step.ToValue - step.FromValue) / _expProgressBarSpeed;
        bar.Append(TweenOf<float>(
                       *this, [step] { return step.FromValue; }, show, step.ToValue, seconds)
                       .SetEase(Ease::Linear));
        bar.Call({*this, [this, step] {
                      if (_levelText) _levelText->SetNumber(step.Level);
                      if (step.IsLevelUp) CelebrateLevel();
                  }});
    }
    bar.SetTarget(*this).OnComplete({*this, [this] { OnSequenceComplete(); }});
    return progressBarSequence_ = bar;
}

void PlayerLevelGroupView::CelebrateLevel() {
    ShowRewardWaits(true);
    ScaleTo(*_userProfileView, 1.0f, kPop).From(Vec3(1.1f)).SetEase(Ease::OutBack);
    AudioEffectManager::Instance().PlaySoundOneShot(_levelUpSFX);
    FadeTo(*_levelUpTextEffect, 1, kPop).SetEase(Ease::Linear);
    OnLevelReached();
}

// --- a new level

// The first level-up leads into a tutorial, which no other popup may disturb.
void PlayerLevelGroupView::OnPlayerLevelChanged(const PlayerLevelChangedSignal& signal) const {
    if (signal.OldLevel == 0 && HasJourney() && tutorials_ &&
        tutorials_->CanPlayTutorial(LevelJourneyTutorialType::FirstLevelUp)) {
        SV_Root::Instance().OnBlockPopup();
    }
}

Task<> PlayerLevelGroupView::ShowLevelUpFocusPopup(LevelUpPopupData data) {
    EventSystemController::Instance().AddEventSystemLocker(*this);
    co_await NextFrame();
    const PopupAnswer answer = co_await SV_Root::Instance().LoadPopupAsync(PopupID::LevelUpPopup, std::move(data));
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
    if (answer == PopupAnswer::Refused) RefreshView();
    else _userProfileView->SetActive(false);
}

void PlayerLevelGroupView::OnFocusPopupClosed() {
    RefreshView();
    _userProfileView->SetActive(true);
    ScaleTo(*_userProfileView, 1.0f, kPop).From(Vec3(0.4f)).SetEase(Ease::OutBack);
    if (tutorials_) tutorials_->CheckAndPlayTutorial(LevelJourneyTutorialType::FirstLevelUp, true);
}

void PlayerLevelGroupView::OnLevelGroupButtonClicked() const {
    if (!HasJourney() || !PlayerDataService::Instance().IsTutorialDone()) return;
    if (SceneManager::CurrentScene() == Scenes::MergeSceneUI_3) return OpenJourneyTab();
    *cachedNavigateData = NavigateData{.mergeScene = MergeSceneType::LEVEL_JOURNEY, .onSuccess = &OpenJourneyTab};
    SceneManager::OpenScene(Scenes::MergeSceneUI_3);
}

}  // namespace game
