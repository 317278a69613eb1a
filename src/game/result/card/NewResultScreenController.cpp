/*
 * Reveals a result step by step: the points count up, the stars and crowns follow, and a badge
 * comes last. Activate starts a single routine that takes its figures from the shared counter, so
 * the counter must hold the result by then. SetIsNewHighScore has to be called before the points
 * are done, or the record effect is left out. The event system stays locked from the start of the
 * routine to its end, or until the component is disabled.
 */
#include "game/result/card/NewResultScreenController.h"
#include "game/result/card/SongAccuracyTextUI.h"

#include "engine/motion/Ease.h"
#include "engine/motion/TweenValue.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/locks/EventSystemController.h"
#include "game/player/GlobalService.h"
#include "game/player/inventory/Counter.h"
#include "game/result/card/SongCoverController.h"
#include "game/result/card/SongPointController.h"
#include "game/result/card/StarAndCrownController.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/SongTitle.h"

namespace game {

using namespace engine;

void NewResultScreenController::UpdateInfo() const {
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    if (!song || !_songCoverController) return;
    _songCoverController->UpdateInfo(song->id, TitleOf(*song), ArtistOf(*song), song->difficulty, song->squareCover);
}

void NewResultScreenController::SetIsNewHighScore(bool isNewHigh) {
    isNewHighScore_ = isNewHigh;
    if (_newRecordFrame) _newRecordFrame->SetActive(isNewHigh);
}

void NewResultScreenController::SetActivePointType(SongAccuracyTextUI::PointType type, bool isActive) const {
    if (_songPointController) _songPointController->SetActivePointType(type, isActive);
}

void NewResultScreenController::Activate() {
    // The flag bars a replay after the end, and Done bars a second routine beside a running one.
    // Both the points and the stars are required, since the routine uses them unchecked.
    if (animationFinished_ || !animation_.Done() || !_songPointController || !_starAndCrowController) return;
    _newRecordGO->SetActive(false);
    if (_newResultScrollAnim) _newResultScrollAnim->SetEnabled(true);
    animation_ = Start(PlayAnimation());
}

Routine NewResultScreenController::PlayAnimation() {
    constexpr double kPause = 0.3;
    EventSystemController::Instance().AddEventSystemLocker(*this);
    const Counter& play = TheCounter();
    // The lock is already held during this wait.
    co_await Until([this] { return _starAndCrowController->Active(); });
    co_await _songPointController->ShowPoint(play.score, {play.perfect, play.great, play.good, play.bad},
                                             _eachTextAnimTime);
    if (isNewHighScore_) PlayNewRecordEffect();
    co_await Seconds(kPause);
    co_await _starAndCrowController->ShowStarAndCrow(play.star, _eachStarAnimTime);
    co_await Seconds(kPause);
    _songPointController->ShowBadgeIfCan(_badgeAnimTime);
    EventSystemController::Instance().RemoveEventSystemLocker(*this);
    animationFinished_ = true;
    // Raised last, so that listeners find the lock removed and the animation marked as finished.
    OnAnimationCompelete();
}

void NewResultScreenController::PlayNewRecordEffect() const {
    _newRecordGO->SetActive(true);
    ScaleTo(*_newRecordGO, 1.0f, 0.5).From(Vec3(0)).SetEase(Ease::OutElastic);
    AudioEffectManager::Instance().PlayNewRecordSound();
}

// Disabling in the middle of the animation may keep the routine from reaching its own unlock, so
// the lock is removed here too. After a full run this is a second removal.
void NewResultScreenController::OnDisabled() { EventSystemController::Instance().RemoveEventSystemLocker(*this); }

}  // namespace game
