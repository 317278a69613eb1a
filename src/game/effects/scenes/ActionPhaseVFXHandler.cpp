/*
 * Runs the show before the play: set-up puts the parts in their starting state, a routine slides
 * in the overlay, fades in the earlier result and counts it up, and the start of the play takes it
 * away. Set-up comes from the core's event, or from the first frame if the notes are there
 * already. The reveal is asked for after set-up and again when the loading effect ends; the flags
 * let it run once, and not before set-up. OnVisualShown is raised when the reveal is over, or at
 * once if the feature is off.
 */
#include "game/effects/scenes/ActionPhaseVFXHandler.h"

#include <fmt/format.h>

#include "engine/base/PerRun.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Ease.h"
#include "engine/motion/animators/Animator.h"
#include "engine/ui/UiTweens.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/effects/Showing.h"
#include "game/effects/scenes/LoadingSceneVFXHandler.h"
#include "game/effects/scenes/PreviousScoreCounter.h"
#include "game/effects/scenes/PreviousStarItemFX.h"
#include "game/effects/scenes/SongCover.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataModel.h"
#include "game/player/PlayerDataService.h"
#include "game/songs/ConfigSongDataItem.h"

namespace game {
namespace {

constexpr double kOverlayWait = 0.15;  // seconds
constexpr double kResultFade = 0.1;    // seconds

// The first film has sound of its own.
bool IsFilmShown() {
    const FeatureConfig& flags = Singleton::FeatureConfig();
    return !PlayerDataService::Instance().IsTutorialDone() && !flags.SafeModeConfig.IsEnabled() &&
           flags.OnboardingHint.IsEnabled() && flags.OnboardingHint.Config().OnboardingHintType == 1;
}

// Where this holds, the older panel, the presentation and the song's cover are left out here.
bool HasStartCard() {
    const auto& card = Singleton::FeatureConfig().GameplayStartingScreen;
    return card.IsEnabled() && card.Config().Type != StartingScreenType::Old;
}

}  // namespace

// Static, so that a listener can subscribe without having a handler at hand.
engine::Event<>& ActionPhaseVFXHandler::OnVisualShown() {
    static const engine::PerRun<engine::Event<>> event;
    return *event;
}

std::vector<InjectableAttribute> ActionPhaseVFXHandler::Injectables() {
    return {{"_progressBar", _progressBar, "_progressBar"}, {"_oldAlbumUI", _oldAlbumUI, "_oldAlbumUI"}};
}

void ActionPhaseVFXHandler::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(core, core.OnGameSetUp, {this, &ActionPhaseVFXHandler::OnGameSetUp});
    Listen(core, core.OnGameStart, {this, &ActionPhaseVFXHandler::OnGameStart});
    Listen(LoadingSceneVFXHandler::OnLoadingVFXCompleted(), {this, &ActionPhaseVFXHandler::StartReveal});
}

// This object is loaded beside the song, which may be ready first.
void ActionPhaseVFXHandler::OnFirstFrame() {
    const GamePlayCore& core = GamePlayCore::Instance();
    if (core.isPlaying) Owner().SetActive(false);
    else if (!isSetUp_ && !core.noteDatas().empty()) OnGameSetUp();
}

void ActionPhaseVFXHandler::ShowProgressBar(bool on) const {
    if (!_progressBar) LogV2::LogError("_progressBar is null");
    Show(_progressBar, on);
}

void ActionPhaseVFXHandler::OnGameSetUp() {
    // Set before StartReveal is called below, which does nothing without it; it also keeps the
    // first frame from setting up a second time.
    isSetUp_ = true;
    Show(_mainSystem, false);
    _overlayLayersAnimator->Owner().SetParent(&GamePlayCore::Instance().cam->Owner());  // it outlasts this object
    Show(_overlayLayersAnimator, false);
    ShowProgressBar(false);
    Show(_presentation, !HasStartCard());
    _previousResultContent->alpha = 0;
    // The default cover stands in until the callback brings the song's own. It stays if there is
    // no song or the start card presents it.
    _albumArtSystem->sprite = Singleton::GameInfo().DefaultSongCover();
    if (const SongPtr song = GlobalService::Instance().CurrentSongPlay(); song && !HasStartCard()) {
        LoadSongCover(*song, {*this, [this](engine::Ref<engine::Sprite> cover) { _albumArtSystem->sprite = cover; }});
    }
    StartReveal();
}

// Plays once: the end of the loading effect asks again, and every sound would be heard twice.
void ActionPhaseVFXHandler::StartReveal() {
    if (!isSetUp_ || std::exchange(isRevealed_, true)) return;
    // Remembered, so that the music is stopped later only if it was started here.
    hasIdleMusic_ = !IsFilmShown();
    if (hasIdleMusic_) AudioEffectManager::Instance().PlayActionPhaseBackgroundIdle();
    const auto& feature = Singleton::FeatureConfig().ActionPhaseVFX;
    LogV2::Log(fmt::format("actionPhaseVFXFeature.IsEnabled{}", feature.IsEnabled() ? "True" : "False"));
    if (!feature.IsEnabled()) {
        Show(_oldAlbumUI, !HasStartCard());
        return OnVisualShown()();
    }
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    // Without a song, or with the option off, the rank is -1 and the frames stay as they are.
    const int rank = song && feature.Config().IsByDifficultyEnabled ? DifficultyRank(*song) : -1;
    if (rank >= 0) ShowOnly(_difficultyFrames, rank);
    Start(Reveal());
}

engine::Routine ActionPhaseVFXHandler::Reveal() {
    co_await engine::EndOfFrame();  // the rest of the set-up shows the older panel
    Show(_oldAlbumUI, false);
    Show(_overlayLayersAnimator, true);
    // The slide is held on its first frame while the disc and its sound begin, and is let go 0.15
    // seconds later.
    _overlayLayersAnimator->speed = 0;
    _overlayLayersAnimator->PlayFrom("Slide In", 0);
    AudioEffectManager::Instance().PlayActionPhaseSongDiscReveal();
    ShowAndPlay(_mainSystem);
    co_await engine::Seconds(kOverlayWait);
    _overlayLayersAnimator->speed = 1;
    // The fade runs by itself; the wait after it has the same length, so the counting starts on a
    // visible panel.
    engine::FadeTo(*_previousResultContent, 1, kResultFade).SetEase(engine::Ease::OutSine);
    co_await engine::Seconds(kResultFade);
    if (_previousResultContent->Owner().Active()) co_await ShowPreviousResult();
    OnVisualShown()();
}

engine::Routine ActionPhaseVFXHandler::ShowPreviousResult() {
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    const auto record = PlayerDataService::Instance().GetSongData(song.get());
    // Without a record nothing is counted, and Reveal goes straight on to raise its event.
    if (!record) co_return;
    _previousScoreCounter->StartCountingUp(record->score);
    // Stars and crowns share one row: 3 stars and 1 crown light four items, and the fourth is told
    // that it is the last. The cap keeps the index within the row. The wait also follows the last
    // item, so the reveal ends one interval after it.
    const int total = std::min(record->star + record->crown, static_cast<int>(_starsAndCrowns.size()));
    for (int i = 0; i < total; ++i) {
        _starsAndCrowns[static_cast<std::size_t>(i)]->ActivateAndTween(i == total - 1);
        co_await engine::Seconds(_starItemInterval);
    }
}

void ActionPhaseVFXHandler::StopIdleMusic() {
    auto* sounds = AudioEffectManager::GetInstance(false);
    // The exchange stands first, so the flag is cleared even when there is no audio manager left.
    // Both the start of the play and the destruction of this object come here, and the second call
    // finds nothing to stop.
    if (std::exchange(hasIdleMusic_, false) && sounds) sounds->StopActionPhaseBackgroundIdle();
}

void ActionPhaseVFXHandler::OnGameStart(int) {
    // The overlay is inactive if the reveal never got as far as showing it, and then there is
    // nothing to slide out. It hangs from the camera since set-up, so switching off this object
    // below does not switch it off too.
    if (_overlayLayersAnimator->Active()) {
        _overlayLayersAnimator->speed = 1;
        _overlayLayersAnimator->Play("Slide Out");
    }
    StopAndClear(_mainSystem);
    Show(_oldAlbumUI, false);
    StopIdleMusic();
    _previousResultContent->alpha = 0;
    ShowProgressBar(true);
    Owner().SetActive(false);
}

}  // namespace game
