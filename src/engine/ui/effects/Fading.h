#pragma once
#include "engine/draw/DrawList.h"

namespace engine {

// Makes shapes clearer towards the edges of a frame, from `fades` inside it on (left, top, right, bottom). Pieces that
// lie only partly in such a zone are cut there.
void FadeAtEdges(std::vector<Vertex>& corners, const Rect& frame, Vec4 fades);

}  // namespace engine
