#include "game/tiles/guideline/GhostZoneGuideline.h"

#include "engine/motion/animators/Animator.h"
#include "engine/time/Clock.h"
#include "engine/ui/UiTweens.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/JudgingFeatures.h"
#include "game/effects/camera/PerfectZone.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/gameplay/judging/NoteHitPrecisionLogic.h"
#include "game/gameplay/judging/score/StarCrownManager.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/player/PlayerDataService.h"
#include "game/session/GamePlaySceneController.h"
#include "game/songs/Stars.h"
#include "game/themes/core/ThemeController.h"
#include "game/ui/TovHelpers.h"

namespace game {
namespace {

constexpr const char* kSlideIn = "Slide In";
constexpr const char* kSlideOut = "Slide Out";

bool IsWanted() {
    const auto& feature = Singleton::FeatureConfig().PerfectLineGuideline;
    return feature.IsEnabled() && feature.Config().EnableGhostZone && !PlayerDataService::Instance().IsTutorialDone();
}

}  // namespace

void GhostZoneGuideline::OnEnabled() {
    if (!IsWanted()) return engine::Destroy(Owner());
    core_ = GamePlayCore::Instance();
    Listen(*core_, core_->OnGameSetUp, {this, &GhostZoneGuideline::OnGameSetUp});
    Listen(*core_, core_->OnGameStart, {this, &GhostZoneGuideline::OnGameStart});
    Listen(*core_, core_->OnContinueGame, {this, &GhostZoneGuideline::OnContinueGame});
    Listen(*core_, core_->OnAudioResume, {this, &GhostZoneGuideline::OnAudioResume});
    Listen(NoteHitPrecisionLogic::OnTileHit_PointerDown(), {this, &GhostZoneGuideline::OnJudged});
    Listen(StarCrownManager::onStarChange(), {this, &GhostZoneGuideline::OnStarChange});
    Listen<PerfectLineSnapSignal>(_signalBus, {this, &GhostZoneGuideline::OnSnap});
}

// --- when it is seen

void GhostZoneGuideline::OnGameSetUp() {
    const ThemeController* theme = core_->SceneController() ? core_->SceneController()->GetCurTheme() : nullptr;
    _ghostZoneBehaviourScript->Setup(theme ? theme->moodChangeBgs : ThemeController::Sprites());
    MoveToLine();
    Show(true);
    slidingIn_.End();
    if (_darkOverlayAnimator) slidingIn_ = Start(SlideDarkOverlayIn());
}

void GhostZoneGuideline::OnGameStart(int) {
    _currentDuration = _intitialShowDuration;
    _freezeDuration = false;
    slidingIn_.End();  // a quick player is not to play in the dark
    if (_darkOverlayAnimator && _darkOverlayAnimator->IsIn(kSlideIn)) _darkOverlayAnimator->Play(kSlideOut);
}

void GhostZoneGuideline::OnContinueGame() { Show(true); }

void GhostZoneGuideline::OnFrame() {
    if (!_isShowing || _freezeDuration) return;
    _currentDuration -= engine::TheClock().delta;
    if (_currentDuration <= 0) Hide();
}

void GhostZoneGuideline::OnJudged(const OnTileHit_PointerDownArgs& hit) {
    if (_isForcedShow) return;
    if (_isShowing) {
        if (CheckIsPassStreak(hit.Hit)) Hide();
    } else if (poorTaps_.Count(hit, _minPrecisionToConsiderBad) >= _badPrecisionReappearCountThreshold) {
        poorTaps_.Forget();
        Show(false);
    }
}

void GhostZoneGuideline::OnStarChange(int star, bool) {
    if (star >= kStars) Hide();
}

// --- how

void GhostZoneGuideline::MoveToLine() const { TovHelpers::SetY(Owner(), core_->perfectLine->Position().y); }

void GhostZoneGuideline::Show(bool isForced) {
    _isShowing = true;
    _isForcedShow = _freezeDuration = isForced;
    _currentDuration = _reappearDuration;
    Fade(1);
}

void GhostZoneGuideline::Hide() {
    _isShowing = _isForcedShow = false;
    _currentDuration = 0;
    Fade(0);
}

void GhostZoneGuideline::Fade(float alpha) const {
    engine::TheTweens().Kill(*_ghostZoneCanvasGroup);
    engine::FadeTo(*_ghostZoneCanvasGroup, alpha, _fadeDuration).SetEase(engine::Ease::OutSine);
}

engine::Routine GhostZoneGuideline::SlideDarkOverlayIn() {
    co_await engine::Seconds(_darkOverlayDelay);
    _darkOverlayAnimator->Play(kSlideIn);
}

}  // namespace game
