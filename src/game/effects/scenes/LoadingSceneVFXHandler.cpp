/*
 * Plays the loading effect from the start of a load, a replay or a retry until the song is ready.
 * Begin prepares the cover and background and starts a routine; loading progress sets a flag, on
 * which that routine waits before it plays the closing animation and raises OnLoadingVFXCompleted.
 * An error or the home button cuts the effect short, and then the event is not raised. Begin also
 * cuts first, so at most one routine runs.
 */
#include "game/effects/scenes/LoadingSceneVFXHandler.h"

#include <numeric>

#include "engine/base/PerRun.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/animators/Animator.h"
#include "engine/scene/World.h"
#include "game/config/app/GameInfo.h"
#include "game/config/features/FeatureConfig.h"
#include "game/config/features/PlayFeatures.h"
#include "game/effects/Showing.h"
#include "game/effects/scenes/SongCover.h"
#include "game/kit/Singleton.h"
#include "game/player/GlobalService.h"
#include "game/player/PlayerDataService.h"
#include "game/result/ResultSceneController.h"
#include "game/session/GamePlaySceneController.h"
#include "game/session/loading/LoadingInfoPanel.h"

namespace game {
namespace {

const engine::PerRun<engine::Ref<LoadingSceneVFXHandler>> privateInstance;

const auto& Flag() { return Singleton::FeatureConfig().LoadingScreenVFX; }

}  // namespace

void UniqueSmallSurroundCovers::TrySetActive() const { Owner().SetActive(Flag().Config().IsSmallCoversEnabled); }

void UniqueSmallSurroundCovers::RandomUniqueCovers() const {
    const engine::ParticleSheet& sheet = _smallCoversSystem->sheet;
    // One entry for each cell of the sheet, shuffled and then dealt out in turn, so a cover comes
    // twice only when there are more particles than cells.
    std::vector<int> cells(static_cast<std::size_t>(std::max(1, sheet.columns * sheet.rows)));
    std::iota(cells.begin(), cells.end(), 0);
    EffectChance().Shuffle(cells);
    std::size_t next = 0;
    for (engine::Particle& cover : _smallCoversSystem->Live()) {
        const int cell = cells[next++ % cells.size()];
        // Column and row of the cell: with three columns, cell 4 is column 1 in row 1.
        cover.data = {cell % sheet.columns, cell / sheet.columns, 0, 0};
    }
}

engine::Event<>& LoadingSceneVFXHandler::OnLoadingVFXCompleted() {
    static const engine::PerRun<engine::Event<>> event;
    return *event;
}

// The tutorial hides the effect unless the configuration allows it there.
bool LoadingSceneVFXHandler::IsHiddenOnTutorialSession() {
    return !PlayerDataService::Instance().IsTutorialDone() && !Flag().Config().IsShownOnTutorial;
}

void LoadingSceneVFXHandler::OnCreated() {
    if (*privateInstance) return engine::Destroy(Owner());
    *privateInstance = this;
    Show(_vfxObject, false);
}

void LoadingSceneVFXHandler::OnEnabled() {
    Listen(MessageBusType::OnMergeSceneShowLoading, {*this, [this](const Message&) { Begin(); }});
    Listen(ResultSceneController::OnReplayingSong(), {this, &LoadingSceneVFXHandler::Begin});
    Listen(GamePlaySceneController::OnLoadingInfoUpdated(), {this, &LoadingSceneVFXHandler::OnLoadingInfo});
    Listen(LoadingInfoPanel::OnButtonHomeClicked(), {this, &LoadingSceneVFXHandler::Cut});
    Listen(LoadingInfoPanel::OnButtonRetryClicked(), {this, &LoadingSceneVFXHandler::Begin});
}

// Once set, the flag holds until the next Begin, so a lower percentage reported later does not
// take it back.
void LoadingSceneVFXHandler::OnLoadingInfo(float percent, const std::string&, bool isError) {
    if (isError) Cut();  // the player has something to read
    else isLoaded_ |= percent >= 100;
}

// The flag is asked each time: remote configuration arrives after this object is made.
void LoadingSceneVFXHandler::Begin() {
    Cut();
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    if (!song || !Flag().IsEnabled() || IsHiddenOnTutorialSession()) return;
    // Cleared before the routine starts, so that a load finished during the start delay still
    // counts.
    isLoaded_ = false;
    Show(_vfxObject, true);
    _smallCovers->TrySetActive();
    // The default fills an empty place only; a cover from an earlier song stays until the callback
    // brings the new one.
    if (!_albumArtSystem->sprite) _albumArtSystem->sprite = Singleton::GameInfo().DefaultSongCover();
    LoadSongCover(*song, {*this, [this](engine::Ref<engine::Sprite> cover) { _albumArtSystem->sprite = cover; }});
    // Two ranks share a background: 0 and 1 show the first, 2 and 3 the second. A negative rank
    // leaves the backgrounds alone.
    if (const int rank = DifficultyRank(*song); rank >= 0) ShowOnly(_backgroundObjects, rank / 2);
    _mainSystemPlayRoutine = Start(PlayMainSystem());
}

engine::Routine LoadingSceneVFXHandler::PlayMainSystem() {
    co_await engine::Seconds(_startDelay);
    Show(_albumMaskObject, true);
    _mainAnimator->Play("Begin Loading");
    _mainSystem->Play();
    // The covers are dealt to live particles, so the system just started is given until the end of
    // the frame to emit them.
    co_await engine::EndOfFrame();
    _smallCovers->RandomUniqueCovers();
    // Passes at once if the song was ready before the opening had been shown; the snooze after it
    // still applies.
    co_await engine::Until([this] { return isLoaded_; });
    co_await engine::Seconds(_loadingSnoozeDuration);
    _mainAnimator->Play("Complete Loading");
    co_await engine::Seconds(_completeLoadingAnimationDuration);
    // The effect is put away before the event, so listeners find it already hidden.
    DisposeMainSystem();
    OnLoadingVFXCompleted()();
}

void LoadingSceneVFXHandler::Cut() {
    // The routine ends first, or it would go on to the closing animation and its event after the
    // parts are hidden. If the effect is not showing, there is nothing to put away.
    _mainSystemPlayRoutine.End();
    if (_vfxObject->OwnActive()) DisposeMainSystem();
}

void LoadingSceneVFXHandler::DisposeMainSystem() const {
    StopAndClear(_mainSystem);
    _mainAnimator->Play("Neutral");
    Show(_albumMaskObject, false);
    Show(_vfxObject, false);
}

}  // namespace game
