#pragma once
#include "engine/base/types/Ref.h"
#include "engine/time/Task.h"

namespace engine {

class Entity;
class Material;

// Drivers compile a shader when it is first drawn with, and a glyph is drawn when it is first shown. This does both
// beforehand, some in each frame, for what must not stall later: for every material that is loaded, and for the texts
// below `scene`, hidden ones and their digits too. A curtain should hang for a second.
Task<> Rehearse(Ref<Entity> scene);

void EnlistForRehearsal(Material& material);  // every material does so itself

}  // namespace engine
