/*
 * Resizes a particle effect either by multiplying the lengths in its settings or by scaling the
 * object that carries it. The first way has to visit the effects below one by one; the second
 * reaches them through the hierarchy, and has to be undone where they should stay as they are.
 * Factors build on what is there: 2 and then 3 give 6.
 */
#include "game/ui/helpers/ParticleScaler.h"

#include "engine/particles/Particles.h"

namespace game {
namespace {

// Speed and force grow with the size, so that the paths of the particles keep their proportion to
// it.
void ScaleSystem(engine::Particles& particles, float scale, ParticleScalerOptions options) {
    particles.start.size = particles.start.size.Times(scale);
    particles.start.speed = particles.start.speed.Times(scale);
    particles.force *= scale;
    if (!options.shape) return;
    particles.shape.radius *= scale;
    particles.shape.size *= scale;
}

void Grow(engine::Entity& object, float scale) { object.SetLocalScale(object.LocalScale() * scale); }

// All lengths of an effect are those of its object, and so those of the objects above it.
void GrowEffectsBelow(const engine::Entity& object, float scale) {
    // Stops at the first effect on each branch, because those beneath it inherit its correction.
    // After a scale of 2 it gets 0.5; correcting its children as well would leave them at half
    // size.
    for (engine::Entity* child : object.Children()) {
        if (child->Get<engine::Particles>()) Grow(*child, scale);
        else GrowEffectsBelow(*child, scale);
    }
}

}  // namespace

void ParticleScaler::Scale(engine::Particles& particles, float scale, bool includeChildren,
                           ParticleScalerOptions options) {
    ScaleSystem(particles, scale, options);
    if (!includeChildren) return;
    for (engine::Particles* below : particles.Owner().GetAllBelow<engine::Particles>(engine::Inactive::Include)) {
        // This one was scaled above, and a second pass would square the factor.
        if (below == &particles) continue;
        ScaleSystem(*below, scale, options);
        // The objects keep their scale here, so the distances between them have to be stretched
        // separately.
        below->Owner().SetLocalPosition(below->Owner().LocalPosition() * scale);
    }
}

void ParticleScaler::ScaleByTransform(engine::Particles& particles, float scale, bool includeChildren) {
    Grow(particles.Owner(), scale);
    // A scale of 0 has no reciprocal to undo it with.
    if (!includeChildren && scale != 0) GrowEffectsBelow(particles.Owner(), 1 / scale);
}

}  // namespace game
