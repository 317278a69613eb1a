#pragma once

namespace engine {
class Particles;
}

namespace game {

struct ParticleScalerOptions {
    bool shape = true;  // where they begin grows, too
};

// Makes an effect larger or smaller, with or without the effects below it.
struct ParticleScaler {
    // By its numbers; its object keeps its size.
    static void Scale(engine::Particles& particles, float scale, bool includeChildren,
                      ParticleScalerOptions options = {});
    // By its object.
    static void ScaleByTransform(engine::Particles& particles, float scale, bool includeChildren);
};

}  // namespace game
