#pragma once
#include "game/gameplay/tiles/TileBase.h"

namespace game {

// A red tile, short or long: it may be hit in any order, and left alone. In fever it is not there.
class TileRed : public TileBase {
public:
    engine::Ref<EffectPlayer> particle;  // when it breaks
    float scaleTileY = 1;

    void Setup(const NotePtr& note, const Place& place) override;
    void SetSize(float sizeX, float sizeY) override;
    void Hit(Vec3 worldPosition) override;
    void ShieldHit(Vec3 worldPosition) override;
    void DoHitEffect(Vec3 worldPosition) override;
    bool IsTouchableAreaOutOfScreen(float) const override { return false; }

    DESCRIBED(TileRed, particle, scaleTileY)

protected:
    void OnCreated() override;
    void OnFeverModeActivate(const Message& message) override;

private:
    void SetCorrectState();
    bool isFeverMode_ = false;
};

}  // namespace game
