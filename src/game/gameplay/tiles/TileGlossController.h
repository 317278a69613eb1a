#pragma once
#include "engine/base/math/Math.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

class TileBase;

// A shine over the tile on the same object, as large as that, until it is hit or held to its end.
class TileGlossController : public Listener {
public:
    engine::Ref<engine::SpriteRenderer> glossRenderer;
    DESCRIBED(TileGlossController, glossRenderer)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void HandleSetup(TileBase& tile);
    void HandleHitEffect(engine::Vec3);
    void OnHitCompleted(TileBase& tile);
    void SyncSizeAndPosition();
    void Hide();

    engine::Ref<TileBase> _tileBase;
    engine::Ref<engine::SpriteRenderer> source_;  // the body of a long tile, the picture of a short one
    bool _isLongTile = false;
};

}  // namespace game
