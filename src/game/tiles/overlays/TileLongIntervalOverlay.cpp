/*
 * Divides a held tile into beats, puts a marker at each inner boundary and hides the markers as
 * the finger passes. SetUp hooks the tile's events and places the markers; press and drag keep
 * finger_ up to date, and OnFrame compares it with the next marker. Release or completion leads to
 * End, which announces a shake strength chosen by the number of markers.
 */
#include "game/tiles/overlays/TileLongIntervalOverlay.h"

#include "engine/draw/Camera.h"
#include "engine/particles/Particles.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/kit/bus/MessageBus.h"
#include "game/songs/ConfigSongDataItem.h"
#include "game/tiles/held/SlideTile.h"
#include "game/tiles/held/TileDragBase.h"
#include "game/tiles/overlays/IntervalMarker.h"

namespace game {
namespace {

constexpr float kShakes[] = {0.1f, 0.25f, 0.5f, 1};

// Gives the index into both kShakes and endEffects: 0 to 2 markers give 0, 3 give 1, 4 to 7 give
// 2, and 8 or more give 3.
std::size_t LevelOf(std::size_t markers) {
    if (markers <= 2) return 0;
    if (markers == 3) return 1;
    return markers < 8 ? 2 : 3;
}

}  // namespace

void TileLongIntervalOverlay::SetUp(TileBase& tile) {
    TileOverlay::SetUp(tile);
    LieOn(tile);
    // Forgets a press left from an earlier tile, so OnFrame waits for a new one.
    finger_.Lift();
    if (_tailMask) _tailMask->SetActive(false);
    tile.OnTileHit_PointerDown += {this, &TileLongIntervalOverlay::OnPressed};
    tile.OnTileHit_PointerUp += {this, &TileLongIntervalOverlay::OnReleased};
    tile.OnTileHit_Completed += {this, &TileLongIntervalOverlay::OnTileHitCompleted};
    if (auto* held = dynamic_cast<TileDragBase*>(&tile)) {
        held->OnTileDragEvent += {this, &TileLongIntervalOverlay::OnDragged};
    }
    PlaceMarkers(tile, CountBeats(tile));
}

void TileLongIntervalOverlay::Undo(TileBase& tile) {
    tile.OnTileHit_PointerDown -= {this, &TileLongIntervalOverlay::OnPressed};
    tile.OnTileHit_PointerUp -= {this, &TileLongIntervalOverlay::OnReleased};
    if (auto* held = dynamic_cast<TileDragBase*>(&tile)) {
        held->OnTileDragEvent -= {this, &TileLongIntervalOverlay::OnDragged};
    }
}

// A slide has a line of its own to follow.
int TileLongIntervalOverlay::CountBeats(const TileBase& tile) const {
    const float beat = GamePlayCore::Instance().Song().noteTimeUnit;  // milliseconds
    if (beat <= 0 || tile.ContentSize().y <= 0 || dynamic_cast<const SlideTile*>(&tile)) return 0;
    // The part of a beat left over is dropped: 1.75 seconds at 500 ms a beat is 3.5, so 3 beats.
    return std::clamp(static_cast<int>(tile.noteData->durationScaleApplied * 1000 / beat), 0, _maxMarkers);
}

void TileLongIntervalOverlay::PlaceMarkers(const TileBase& tile, int beats) {
    // Markers stand only between beats, so 3 beats need 2 markers, and 0 or 1 beat needs none.
    used_ = static_cast<std::size_t>(std::max(0, beats - 1));
    passed_ = 0;
    _cameraShakeIntensity = kShakes[LevelOf(used_)];
    _endEffect = LevelOf(used_) < endEffects.size() ? endEffects[LevelOf(used_)] : nullptr;
    while (_markers.size() < used_) _markers.push_back({engine::Copy(marker->Owner(), &Owner()).Get<IntervalMarker>()});
    // Copies are kept from tile to tile, so those beyond used_ must be hidden here.
    for (const IntervalMarkerData& one : _markers) one.marker->Owner().SetActive(false);
    const auto* held = dynamic_cast<const TileDragBase*>(&tile);
    for (std::size_t i = 0; i < used_; ++i) {
        // With 3 beats on a tile 6 long, the parts are 1/3 and 2/3, and the heights 2 and 4.
        const float part = static_cast<float>(i + 1) / static_cast<float>(beats);
        auto& [one, y] = _markers[i];
        y = tile.ContentSize().y * part;
        one->Owner().SetLocalPosition(held ? held->PlaceOn(part) : engine::Vec3(0, y, 0));
        one->SetActivated(false);
    }
}

void TileLongIntervalOverlay::OnPressed(TileBase&, engine::Vec3 place) {
    finger_.Press(place);
    if (_tailMask) _tailMask->SetActive(true);
}

void TileLongIntervalOverlay::OnFrame() {
    if (!finger_.IsDown() || passed_ >= used_) return;
    // Markers go in order from the bottom, at most one a frame; a fast finger clears the rest over
    // the next frames.
    const IntervalMarkerData& next = _markers[passed_];
    if (finger_.Place().y + _offSet.y - Owner().Position().y < next.yPosition) return;
    next.marker->SetActivated(true);
    ++passed_;
}

void TileLongIntervalOverlay::OnReleased(TileBase&, engine::Vec3) {
    if (finger_.IsDown()) End();
}

void TileLongIntervalOverlay::PlayEndEffect() {
    if (!_endEffect) return;
    _endEffect->Owner().SetParent(&TileBase::CurrentCamera()->Owner());
    _endEffect->Owner().SetPosition({Owner().Position().x, finger_.Place().y, 0});
    _endEffect->Restart();
}

void TileLongIntervalOverlay::End() {
    // Without a tile there is nothing to end, and no shake is announced.
    if (!_cacheTileBase) return;
    finger_.Lift();
    MessageBus::Announce({MessageBusType::EndTileLongOverlay, _cameraShakeIntensity});
    LetGo();
}

}  // namespace game
