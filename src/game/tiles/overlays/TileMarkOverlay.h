#pragma once
#include "game/tiles/TileOverlay.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

// Marks a tile as special until it is tapped: with a picture over it, and a sign on its note.
class TileMarkOverlay : public TileOverlay {
public:
    engine::Ref<engine::SpriteRenderer> _sprite;  // may take the shape of the tile's own picture
    engine::Ref<engine::SpriteRenderer> _frame;   // as high as the tile's head; may be missing
    engine::Ref<engine::SpriteRenderer> _centerSprite;

    void SetUp(TileBase& tile) override;
    DESCRIBED(TileMarkOverlay, _sprite, _frame, _centerSprite)

protected:
    void OnCreated() override;
    void Undo(TileBase& tile) override;
    virtual void OnTap(TileBase&, engine::Vec3) { LetGo(); }
    virtual void Dress(const TileBase& tile) = 0;
    void Cover(const TileBase& tile, const engine::SpriteRenderer* like) const;  // none: as its template has it

private:
    engine::Ref<engine::Sprite> ownPicture_;
    int ownOrder_ = 0, signOrder_ = 0;
};

}  // namespace game
