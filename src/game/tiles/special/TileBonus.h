#pragma once
#include "engine/input/Pointer.h"
#include "engine/input/PressRank.h"
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class TileBase;

// A present that falls beside a tile, on the other half of the field.
class TileBonus : public engine::Component, public engine::IPointerDown, public engine::IPressRank {
public:
    engine::Ref<engine::SpriteRenderer> sprite;       // its box
    engine::Ref<engine::SpriteRenderer> bonusSprite;  // what is in it
    engine::Ref<TileBase> tileFocus;                  // the tile it falls with
    bool isSetup = false;                             // it can be tapped

    void Setup(TileBase& tile);
    void SetLane();
    static int GetLane(int tileLane);
    void ResetTile();
    void CheckMeForChangeFos(const TileBase& tile);  // the tile has moved
    void CheckMeRemove(const TileBase& tile);        // or is gone
    bool Covers(const TileBase& tile) const;
    int PressRank() const override;
    void OnPointerDown(const engine::PointerEvent& event) override;

    DESCRIBED(TileBonus, sprite, bonusSprite)

private:
    void OnFrame() override;
    void SetTouchable(bool on) const;
    bool FallsWith(const TileBase& tile) const;
};

}  // namespace game
