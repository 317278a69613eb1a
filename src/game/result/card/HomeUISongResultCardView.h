#pragma once
#include "engine/motion/Sequence.h"
#include "game/kit/bus/MessageBus.h"
#include "game/kit/container/Injected.h"
#include "game/kit/ui/HeaderOffsetScrollView.h"
#include "game/player/currency/CurrencySignals.h"
#include "game/result/card/ResultCardData.h"
#include "game/result/card/SongResultCardView.h"

namespace engine {
class Button;
class CanvasGroup;
class Clip;
class Label;
}  // namespace engine

namespace game {

class SignalBus;
class StarCrownUITarget;
class StarGroupUI;

// The look of a result card for some of the difficulties.
struct HomeUISongResultCardConfig {
    engine::Color OutlineColor{0, 0, 0, 0};  // of the score; all zero leaves it as it is
    engine::Ref<engine::Entity> BackgroundVFXPrefab, SongCoverVFXPrefab;
    DESCRIBED(HomeUISongResultCardConfig, OutlineColor, BackgroundVFXPrefab, SongCoverVFXPrefab)
};

struct HomeUIResultCardData : SongResultCardData, HomeUISongResultCardConfig {};

// The result card of home and of the result scene. It plays in three parts, and a tap ends the one that plays: score
// and stars, from which the coins fly; the statistics; the tiles hit, which fly into the level badge as experience.
class HomeUISongResultCardView : public SongResultCardView,
                                 public IScrollViewHeaderItemHandler,
                                 public Injected<HomeUISongResultCardView> {
public:
    engine::Ref<engine::CanvasGroup> _canvasGroup;
    engine::Ref<engine::Entity> _backgroundVFXRect, _songCoverVFXRect;
    engine::Curve _statsTweenCurve;
    float _statTweenDuration = 4;  // seconds
    engine::Ref<StarGroupUI> _starGroupUI;
    engine::Ref<engine::Label> _accuracyText, _perfectCountText, _maxStreakText;
    engine::Ref<engine::Entity> _noteTappedGroup, _coinGroup;
    engine::Ref<engine::Label> _noteTappedText, _coinText;
    engine::Ref<engine::Clip> _noteCountSFX;
    engine::Ref<engine::Button> _replayButton;
    // Shown with the last star: the first for a new best, the second also for crowns.
    engine::Ref<engine::Entity> _newBestMark, _celebration;

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }
    void SetupData(const HomeUIResultCardData& data);
    void PlayAnimation() override;
    void SetStarCrownUITarget(StarCrownUITarget& target) const;
    void CheckAndPlayJumpToTargetAnimation() const;
    void OnReplayButtonClicked() const;
    void OnHeaderScroll(const ScrollData& data) override;  // the card fades while the list below it is scrolled
    DESCRIBED(HomeUISongResultCardView, _canvasGroup, _backgroundVFXRect, _songCoverVFXRect, _statsTweenCurve,
              _statTweenDuration, _starGroupUI, _accuracyText, _perfectCountText, _maxStreakText, _noteTappedGroup,
              _coinGroup, _noteTappedText, _coinText, _noteCountSFX, _replayButton, _newBestMark, _celebration)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnDestroyed() override { StopCountSound(); }

    engine::Routine PlayAnimationInternal();
    engine::Routine PlayPart(engine::Sequence part);
    engine::Sequence ScoreAndStars();
    engine::Sequence Statistics();
    void TweenStat(engine::Sequence& part, engine::Ref<engine::Label> text, float toValue, std::string pattern);
    void Celebrate();
    engine::Routine PlayCoinEffect();
    void StopCountSound();
    void OnStarCrownAppear(int index);
    void OnDraggingSuggestScroll(const Message& message);

    SignalBus* signalBus_ = nullptr;
    MessageSubscriptions messages_;
    ResultCardStats stats_;
    engine::Tween playing_, shake_;
    bool isCountSounding_ = false;
};

}  // namespace game
