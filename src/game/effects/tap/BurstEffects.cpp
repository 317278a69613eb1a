/*
 * Runs three one-shot effects for a flick, a collected note and a mood change. SetUp reads the hit
 * tile for a direction or a place, and input of another kind leaves the effect as it was. The gust
 * and the sparkle then poll their particles and complete when these have died, while the mood
 * change only has its place set here.
 */
#include "game/effects/tap/BurstEffects.h"

#include "game/effects/Showing.h"
#include "game/tiles/flick/TileAllLaneFlick.h"
#include "game/tiles/special/FlickArrowsScaling.h"

namespace game {
namespace {

// Gives null both for input of another kind and for a null tile, so callers need a single test.
TileBase* TileOf(const TapEffectInput& data) {
    auto* const* tile = std::get_if<TileBase*>(&data);
    return tile ? *tile : nullptr;
}

}  // namespace

void AllLaneFlickEffect::SetUp(const TapEffectInput& data) {
    const auto* tile = dynamic_cast<TileAllLaneFlick*>(TileOf(data));
    if (!tile) return;
    _currentDirection = GetNoteDirection(*tile->noteData);
    if (_flickArrowsScaling) _flickArrowsScaling->Setup();
}

engine::Routine AllLaneFlickEffect::Blow() {
    co_await engine::NextFrame();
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

void CollectTapEffect::SetUp(const TapEffectInput& data) {
    if (const TileBase* tile = TileOf(data))
        Owner().SetPosition(tile->Position() + engine::Vec3(0, tile->tileSizeY / 2, 0));
}

engine::Routine CollectTapEffect::Sparkle() {
    ShowAndPlay(_particleSystem);
    co_await engine::Until([this] { return !IsAlive(_particleSystem); });
    Complete();
}

void CollectTapEffect::ResetState() {
    Show(_particleSystem, false);
    Owner().SetActive(false);
}

void MoodChangeTapEffect::SetUp(const TapEffectInput& data) {
    if (const TileBase* tile = TileOf(data)) Owner().SetPosition(tile->Position());
}

}  // namespace game
