#pragma once
#include "engine/input/Pointer.h"
#include "game/tiles/TileOverlay.h"
#include "game/tiles/long/RestingFinger.h"

namespace engine {
class Particles;
}

namespace game {

class IntervalMarker;

// Marks the beats of a held tile. They vanish one by one as the finger comes by; when it is over, the longer the tile
// the harder the camera shakes.
class TileLongIntervalOverlay : public TileOverlay {
public:
    engine::Ref<IntervalMarker> marker;                      // copied for each beat
    int _maxMarkers = 5;                                     // beats that count
    engine::Ref<engine::Entity> _tailMask;                   // while it is held
    engine::Vec3 _offSet{0};                                 // from the finger to where beats vanish
    std::vector<engine::Ref<engine::Particles>> endEffects;  // four, for ever longer tiles

    void PlayEndEffect();  // where the finger is; it stays there on the screen
    void SetUp(TileBase& tile) override;
    void OnTileHitCompleted(TileBase&) override { End(); }
    DESCRIBED(TileLongIntervalOverlay, marker, _maxMarkers, _tailMask, _offSet, endEffects, PlayEndEffect)

protected:
    void OnFrame() override;
    void Undo(TileBase& tile) override;

private:
    struct IntervalMarkerData {
        engine::Ref<IntervalMarker> marker;
        float yPosition = 0;  // on the tile
    };
    int CountBeats(const TileBase& tile) const;
    void PlaceMarkers(const TileBase& tile, int beats);
    void OnPressed(TileBase&, engine::Vec3 place);
    void OnDragged(const engine::PointerEvent& event) { finger_.MoveTo(event.current.screen); }
    void OnReleased(TileBase&, engine::Vec3);
    void End();

    std::vector<IntervalMarkerData> _markers;
    std::size_t used_ = 0, passed_ = 0;
    engine::Ref<engine::Particles> _endEffect;
    float _cameraShakeIntensity = 0;
    RestingFinger finger_;
};

}  // namespace game
