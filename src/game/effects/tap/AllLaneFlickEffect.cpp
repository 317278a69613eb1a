/*
 * Plays one gust for an all-lane flick: SetUp takes the direction from the note, and Blow plays
 * the particles for it and completes once they have died out.
 */
#include "game/effects/tap/AllLaneFlickEffect.h"

#include "game/effects/Showing.h"
#include "game/tiles/flick/TileAllLaneFlick.h"
#include "game/tiles/special/FlickArrowsScaling.h"

namespace game {

void AllLaneFlickEffect::SetUp(const TapEffectInput& data) {
    const auto* tile = dynamic_cast<TileAllLaneFlick*>(TileOf(data));
    if (!tile) return;
    _currentDirection = GetNoteDirection(*tile->noteData);
    if (_flickArrowsScaling) _flickArrowsScaling->Setup();
}

engine::Routine AllLaneFlickEffect::Blow() {
    co_await engine::NextFrame();
    // A direction without particles yields null here, and the effect then completes after the
    // single frame's wait.
    if (const auto gust = _flickEffects[_currentDirection]) {
        gust->Play();
        co_await engine::Until([gust] { return !IsAlive(gust); });
    }
    Complete();
}

void AllLaneFlickEffect::ResetState() {
    if (_flickArrowsScaling) _flickArrowsScaling->Reset();
    Owner().SetActive(false);
}

}  // namespace game
