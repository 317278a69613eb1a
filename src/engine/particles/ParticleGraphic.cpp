/*
 * Passes the particles of its object on to the canvas; without a Particles beside it there are no
 * corners and no picture.
 */
#include "engine/particles/ParticleGraphic.h"

#include "engine/particles/Particles.h"
#include "engine/scene/Entity.h"

namespace engine {

void ParticleGraphic::Fill(std::vector<Vertex>& corners) const {
    const Particles* particles = Owner().Get<Particles>();
    if (!particles) return;
    Mat4 place(1);
    if (particles->space == ParticleSpace::World) {
        // World particles have to go back into the object's space, so the matrix is built from
        // where ToLocal puts the world's origin and axes.
        const Vec3 origin = Owner().ToLocal(Vec3(0));
        place[0] = Vec4(Owner().ToLocal({1, 0, 0}) - origin, 0);
        place[1] = Vec4(Owner().ToLocal({0, 1, 0}) - origin, 0);
        place[3] = Vec4(origin, 1);
    }
    particles->Fill(corners, place, color);
}

const Texture* ParticleGraphic::Picture() const {
    const Particles* particles = Owner().Get<Particles>();
    return particles ? particles->Picture() : nullptr;
}

}  // namespace engine
