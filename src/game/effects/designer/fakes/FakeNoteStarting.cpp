/*
 * Puts the current song's title and artist on a start tile, and holds back the base tile's click
 * until a burst and a fade have played. The first tap swaps the looks for the burst, gives haptic
 * and sound feedback, and starts a routine that waits, fades, passes the click to TileStart and
 * destroys the object.
 */
#include "game/effects/designer/fakes/FakeNoteStarting.h"

#include "engine/motion/animators/Animator.h"
#include "engine/ui/Label.h"
#include "game/audio/AudioEffectManager.h"
#include "game/effects/Showing.h"
#include "game/effects/designer/fakes/FakeNote.h"
#include "game/player/GlobalService.h"
#include "game/player/device/HapticFeedbackController.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/songs/SongTitle.h"

namespace game {
namespace {

constexpr float kStartFade = 0.5f;

}  // namespace

void FakeNoteStarting::OnFirstFrame() {
    ShowOnly(explosionPerfect, -1);
    for (const auto& look : appearStates) Show(look, true);
    const SongPtr song = GlobalService::Instance().CurrentSongPlay();
    if (song && _songName) _songName->text = TitleOf(*song);
    if (song && _authorName) _authorName->text = ArtistOf(*song);
}

void FakeNoteStarting::OnPointerClick(const engine::PointerEvent& event) {
    if (bIsTileForPreviewUnlock) return TileStart::OnPointerClick(event);  // it is still needed to play
    // Further taps during the burst and the fade are dropped, so the delayed click is passed on
    // once.
    if (std::exchange(tapped_, true)) return;
    ShowOnly(appearStates, -1);
    HapticFeedbackController::Instance().TileHaptic();
    AudioEffectManager::Instance().PlayStartBtnSound(nullptr);
    // The event goes by value into the routine, which outlives this call.
    StartStep(FadeAndStart(event, explosionPerfect.empty() ? 0 : FakeNote::RunBurst(explosionPerfect.front())));
}

engine::Routine FakeNoteStarting::FadeAndStart(engine::PointerEvent event, float burstSeconds) {
    co_await engine::Seconds(burstSeconds);
    if (_animator) _animator->Play("tilestart_with_effect_fade");
    co_await engine::Seconds(kStartFade);
    TileStart::OnPointerClick(event);
    DestroyAfter(Owner(), 0);
}

}  // namespace game
