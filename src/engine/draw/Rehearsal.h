#pragma once

namespace engine {

class Entity;
class Material;

// Drivers compile a shader when it is first drawn with, and a glyph is drawn when it is first shown. This does both
// now, for what must not stall later: for every material that is loaded, and for the texts below `scene`, hidden ones
// and their digits too.
void Rehearse(const Entity& scene);

void EnlistForRehearsal(Material& material);  // every material does so itself

}  // namespace engine
