#pragma once
#include "engine/draw/SpriteRenderer.h"
#include "game/gameplay/tiles/ObjectEffectTile.h"
#include "game/gameplay/tiles/TileBase.h"

namespace game {

enum class NoteHapticCondition : int;

// A tile to tap: one press hits and finishes it.
class TileShort : public TileBase {
public:
    engine::Ref<engine::SpriteRenderer> avtRer;  // badge of a player
    engine::Ref<engine::Entity> objTileLine;     // a line on it, hidden by that badge
    float scaleTileY = 1;                        // of the usual height
    Vec2 paddingTile{0.9896544f, 0.995f};        // leaves a gap around it
    bool isUsePadding = true;
    ObjectEffectTile greatAnim, perfectAnim;

    void Setup(const NotePtr& note, const Place& place) override;
    void SetSize(float sizeX, float sizeY) override;
    void Hit(Vec3 worldPosition) override;
    void DoHitEffect(Vec3 worldPosition) override;
    void Haptic(HitPrecision precision, std::optional<HapticTypeConfig> type) override;
    Vec2 GetSizeRender() const override { return drawn_; }

    DESCRIBED(TileShort, avtRer, objTileLine, scaleTileY, paddingTile, isUsePadding, greatAnim, perfectAnim)

protected:
    virtual Vec2 HeadSize(float sizeX, float height) const { return {sizeX, height}; }
    void OnCreated() override;
    void OnDestroyed() override;
    void OnFeverModeActivate(const Message& message) override;
    virtual void OnCreativeThemeChange(const Message& message);  // developers try another picture
    Vec3 EffectPlace() const;
    void GetBoundsOfCollider() { drawn_ = Vec2(sprite->WorldBounds().Size()); }  // after a change of its size

private:
    void ShowHead() const;
    void OnTap() const;
    Vec2 drawn_{0};
};

}  // namespace game
