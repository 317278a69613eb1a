#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SubscriptionBag.h"
#include "game/player/level/LevelSignals.h"

namespace engine {
class Button;
}

namespace game {

class IPlayerLevelRewardService;
class IPlayerLevelService;
class LevelJourneyMark;
class PlayerLevelModel;
class ScrollerController;
class SignalBus;
class VisualState;

// The journey as it was at the last visit.
struct JourneyMapUIStatus {
    int PlayerLevel = 0;
    std::uint32_t ExpAccumulated = 0;
    int CurrentMarkLevel = 0;  // the next milestone; 0 when all are reached
    float EXPProgress = 0;     // the part of the way to it, 0 to 1
    bool operator==(const JourneyMapUIStatus& other) const {
        return PlayerLevel == other.PlayerLevel && ExpAccumulated == other.ExpAccumulated;
    }
    DESCRIBED(JourneyMapUIStatus, PlayerLevel, ExpAccumulated, CurrentMarkLevel, EXPProgress)
};

// The journey tab: every milestone as a mark, the highest on top. What was gained since the last visit fills up before
// the player's eyes, and a tap on a mark that was reached claims all that wait.
class UGUI_LevelJourney : public engine::Component, public Injected<UGUI_LevelJourney> {
public:
    static constexpr const char *CachedUIStatusKey = "JourneyMapUIStatus", *AnalyticLocation = "journey_ui";

    engine::Ref<ScrollerController> _list;
    engine::Ref<VisualState> _background;  // blended from its first state at the foot to its second at the top
    engine::Ref<engine::Entity> _infoPanel;
    engine::Ref<engine::Button> _infoPanelCTAButton;
    float _delayPlayProgressAnimation = 0.5f, _progressSpeedIncreasePerMark = 0.1f, _progressSpeedCap = 2;

    void Construct(Container& resolver);
    void OnOpen();
    void Refresh();
    void ScrollToMarkIndex(int index, float duration, engine::Ease ease = engine::Ease::OutBack) const;
    DESCRIBED(UGUI_LevelJourney, _list, _background, _infoPanel, _infoPanelCTAButton, _delayPlayProgressAnimation,
              _progressSpeedIncreasePerMark, _progressSpeedCap, OnOpen)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnDestroyed() override {
        subscriptions_.Dispose();
        messages_.Clear();
    }
    engine::Routine OnOpenAsync();

    int CurrentMarkLevel() const;
    float GetMarkProgressValue(int markLevel) const;
    JourneyMarkRewardState GetMarkState(int markLevel) const;
    int IndexOf(int markLevel) const;  // the mark's place in the list; -1 when that level has none
    JourneyMapUIStatus Status() const;

    void ProcessUIStatus();
    void PlayMarkProgressAnimation(int old, int nearest, float oldProgress, float progress);
    LevelJourneyMark* MarkAt(int index) const;

    void OnLevelRewardGranted(const LevelRewardGrantedSignal& signal);
    void OnLevelRewardCached(const LevelRewardCachedSignal&);
    void OnShowJourneyInfoPanel(const ShowJourneyInfoPanelSignal&) const { _infoPanel->SetActive(true); }
    void OnInfoPanelCTAButtonClicked() const;
    void OnScrollValueChanged(engine::Vec2) const;

    Container* resolver_ = nullptr;
    IPlayerLevelService* levels_ = nullptr;
    IPlayerLevelRewardService* rewards_ = nullptr;
    PlayerLevelModel* model_ = nullptr;
    SubscriptionBag subscriptions_;
    MessageSubscriptions messages_;
    engine::Tween progress_;
    std::optional<JourneyMapUIStatus> shown_;  // what the list was built for
    bool hadSongsLeft_ = true;                 // whether songs were left to give, when the list was built
};

}  // namespace game
