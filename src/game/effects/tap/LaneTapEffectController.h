/*
 * Declares the listener that owns the lane lights and maps world positions to lanes. The lights
 * and the lane width are derived from the core's field edges and are renewed together, so an index
 * from CalculateLaneIndex fits the list.
 */
#pragma once
#include "engine/base/math/Math.h"
#include "game/gameplay/tiles/TileBase.h"
#include "game/kit/signals/Listener.h"

namespace game {

class GamePlayCore;
class LaneTapEffect;

// Lights the lane of each pressed tile, and of any fresh touch.
class LaneTapEffectController : public Listener {
public:
    engine::Ref<LaneTapEffect> _laneTapEffectPrefab;
    engine::Ref<engine::Entity> _parentTransform;

    void PlayEffect(int laneIndex, float yPosition, bool isAutoStop) const;
    void StopEffect(int laneIndex) const;
    int CalculateLaneIndex(engine::Vec3 position) const;  // -1 beside the field
    DESCRIBED(LaneTapEffectController, _laneTapEffectPrefab, _parentTransform)

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnLaneSizeCalculated();
    void OnTileHit(TileBase& tile, engine::Vec3);
    void OnTileHitUp(TileBase& tile, engine::Vec3) { OnTileHitcomplete(tile); }
    void OnTileHitcomplete(TileBase& tile);

    engine::Ref<GamePlayCore> _gamePlayCore;
    // Indexed by lane, from left to right; rebuilding destroys the previous entities.
    std::vector<engine::Ref<LaneTapEffect>> _laneTapEffects;
    // In world units; CalculateLaneIndex divides by it, so the layout has to come first.
    float laneWidth = 0;
};

}  // namespace game
