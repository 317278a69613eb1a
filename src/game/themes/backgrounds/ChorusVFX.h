#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Particles;
}

namespace game {

class TileBase;
struct OnTileHit_PointerDownArgs;

// Particles that frame the lanes during a song's chorus, and the tiles that go with them.
class ChorusVFX : public engine::Component {
public:
    engine::Ref<engine::Particles> _leftEffect, _rightEffect;
    std::vector<engine::Ref<engine::Particles>> _enableEffect, _hitEffect;
    engine::Ref<engine::Entity> _leftRoot, _rightRoot;  // go to the field's edges
    std::vector<engine::Ref<engine::Entity>> _perfectLineContent;
    std::vector<engine::Ref<TileBase>> _tiles;

    std::vector<engine::Ref<TileBase>> GetTiles() const { return _tiles; }
    void SetPerfectLineRoot(engine::Ref<engine::Entity> root) { _perfectLineRoot = root; }

    DESCRIBED(ChorusVFX, _leftEffect, _rightEffect, _enableEffect, _hitEffect, _leftRoot, _rightRoot,
              _perfectLineContent, _tiles)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    void OnTileHitPointerDown(const OnTileHit_PointerDownArgs& hit) const;

    engine::Ref<engine::Entity> _perfectLineRoot;
};

}  // namespace game
