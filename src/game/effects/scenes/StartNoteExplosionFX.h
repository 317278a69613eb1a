#pragma once
#include "game/kit/signals/Listener.h"

namespace engine {
class Particles;
}  // namespace engine

namespace game {

// An explosion at the start of each round: at once, or after a build-up, as the first note reaches the line.
class StartNoteExplosionFX : public Listener {
public:
    engine::Ref<engine::Particles> _buildUpExplosionFX, _instantExplosionFX;
    DESCRIBED(StartNoteExplosionFX, _buildUpExplosionFX, _instantExplosionFX)

private:
    void OnEnabled() override;
    engine::Routine Explode();
};

}  // namespace game
