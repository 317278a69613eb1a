#pragma once
#include "engine/time/Task.h"

namespace engine {

class Clip;

// Beats a minute, 60 to 200, from the clip's first two minutes; 0 when nothing in it repeats. Found by a worker.
Task<int> EstimateTempo(const Clip& clip);

}  // namespace engine
