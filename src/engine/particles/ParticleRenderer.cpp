/*
 * Builds the quads of its object's particles in corners_, which WorldBounds and Draw share.
 * WorldBounds marks them as fresh, and the next Draw takes them as they are and clears the mark; a
 * Draw without that builds them itself.
 */
#include "engine/particles/ParticleRenderer.h"

#include "engine/particles/Particles.h"
#include "engine/scene/Entity.h"

namespace engine {

void ParticleRenderer::Update() const {
    corners_.clear();
    const Particles* particles = Owner().Get<Particles>();
    if (!particles) return;
    const Mat4& world = Owner().WorldMatrix();
    Mat4 place(1);
    // World particles already have their x and y, and take just the depth from the object.
    place[3].z = world[3].z;
    particles->Fill(corners_, particles->space == ParticleSpace::World ? place : world, color);
}

Bounds ParticleRenderer::WorldBounds() const {
    Update();
    isFresh_ = true;
    if (corners_.empty()) return {Owner().Position(), Vec3(0)};
    Vec3 least = corners_[0].at, most = least;
    for (const Vertex& v : corners_) {
        least = glm::min(least, v.at);
        most = glm::max(most, v.at);
    }
    return {(least + most) * 0.5f, (most - least) * 0.5f};
}

void ParticleRenderer::Draw(DrawList& list) const {
    if (!std::exchange(isFresh_, false)) Update();
    const Particles* particles = Owner().Get<Particles>();
    if (corners_.empty()) return;
    Paint paint = PaintFor(particles->Picture());
    paint.blend = particles->blend;
    list.Quads(paint, corners_);
}

}  // namespace engine
