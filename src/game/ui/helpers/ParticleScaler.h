#pragma once

namespace engine {
class Particles;
}

namespace game {

struct ParticleScalerOptions {
    bool shape = true;  // the area where particles begin grows, too
};

// Makes an effect larger or smaller, with or without the effects below it. Unused in the game.
struct ParticleScaler {
    // Multiplies the lengths in the effect's settings; its object keeps its scale.
    static void Scale(engine::Particles& particles, float scale, bool includeChildren,
                      ParticleScalerOptions options = {});
    // Scales the effect's object instead.
    static void ScaleByTransform(engine::Particles& particles, float scale, bool includeChildren);
};

}  // namespace game
