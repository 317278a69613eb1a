#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/player/level/LevelSignals.h"

namespace engine {
class Button;
class CanvasGroup;
class Clip;
class Label;
class ProgressBar;
class Sprite;
}  // namespace engine

namespace game {

class ILevelTutorialSystem;
class IPlayerLevelRewardService;
class IPlayerLevelService;
class SignalBus;
class VisualState;

// One step of the experience bar's animation.
struct LevelProgressTweenData {
    float FromValue = 0, ToValue = 0;  // parts of the bar
    bool IsLevelUp = false;
    int TotalExpRequirement = 0;  // all the experience of the level being filled
    int Level = 0;                // shown when the step ends
    friend bool operator==(const LevelProgressTweenData&, const LevelProgressTweenData&) = default;
};
using LevelProgressSteps = std::vector<LevelProgressTweenData>;

struct LevelUpPopupData {
    LevelProgressSteps LevelUpTweenData;
    engine::Vec3 ExpParticleStartPosition{0}, ProfileScreenPosition{0};  // on the screen
    engine::Delegate<void()> OnCloseSequenceComplete;
};

// The level badge: profile card, level and experience bar. Experience that is gained waits in a queue until its
// particles arrive; a gain that crosses a level is handed to LevelUpPopup, which has a badge of its own.
class PlayerLevelGroupView : public engine::Component, public Injected<PlayerLevelGroupView> {
public:
    engine::Ref<engine::ProgressBar> _expBarSlider;
    engine::Ref<engine::Label> _levelText, _expText;
    engine::Ref<engine::Button> _levelGroupButton;
    engine::Ref<engine::Entity> _userProfileView;  // its VisualState, if any: "Normal", "Gold"
    bool _autoRefreshOnEnable = true;
    engine::Ref<VisualState> _visualState;  // "Normal", "HasRewardLevelUp"
    engine::Ref<engine::Clip> _expCollideSFX, _levelUpSFX;
    engine::Ref<engine::CanvasGroup> _levelUpTextEffect;
    engine::Ref<engine::Sprite> _expParticle;
    engine::Ref<engine::Entity> _expParticleStart;  // stands where the flying experience starts
    float _expProgressBarSpeed = 1;                 // bars a second
    engine::Event<> OnLevelReached;                 // the bar has just run full
    engine::Event<> OnSequenceComplete;

    void Construct(SignalBus* signalBus, IPlayerLevelService* levelService, IPlayerLevelRewardService* rewardService,
                   ILevelTutorialSystem* tutorials);
    void RefreshView();
    void SetProgressAnimationData(LevelProgressSteps steps);  // queues the steps, and shows where the first one begins
    bool IsLevelUpSequence() const;
    void PlayExpGainParticle(engine::Vec3 screenPosition);
    engine::Tween PlayProgressTween();       // plays the queued steps, unless some are being played
    void OnLevelGroupButtonClicked() const;  // opens the journey
    DESCRIBED(PlayerLevelGroupView, _expBarSlider, _levelText, _expText, _levelGroupButton, _userProfileView,
              _autoRefreshOnEnable, _visualState, _expCollideSFX, _levelUpSFX, _levelUpTextEffect, _expParticle,
              _expParticleStart, _expProgressBarSpeed, OnLevelReached, OnSequenceComplete, OnLevelGroupButtonClicked)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override {
        subscriptions_.Dispose();
        messages_.Clear();
    }

    void OnPlayerExpChanged(const PlayerExpChangedSignal& signal);
    void OnPlayExpChangeEffect(const PlayExpChangeEffectSignal& signal);
    void OnPlayerLevelChanged(const PlayerLevelChangedSignal& signal) const;
    void OnClaimLevelRewardSuccess(const LevelRewardGrantedSignal&) { RefreshView(); }
    void OnExpGainParticleCollision(int);

    void ShowProgress(float value, int requirement) const;
    void ShowRewardWaits(bool waits) const;
    void CelebrateLevel();
    engine::Task<> ShowLevelUpFocusPopup(LevelUpPopupData data);
    void OnFocusPopupClosed();

    SignalBus* signalBus_ = nullptr;
    IPlayerLevelService* levelService_ = nullptr;
    IPlayerLevelRewardService* rewardService_ = nullptr;
    ILevelTutorialSystem* tutorials_ = nullptr;
    SubscriptionBag subscriptions_;
    MessageSubscriptions messages_;
    LevelProgressSteps steps_;
    engine::Tween progressBarSequence_;
};

}  // namespace game
