#include "engine/time/Errand.h"

#include "engine/base/Prelude.h"

namespace engine {
namespace {
std::atomic<int> errands = 0;
}

Errand::Errand() { ++errands; }
Errand::~Errand() { --errands; }
bool Errand::UnderWay() { return errands > 0; }

}  // namespace engine
