/*
 * Reaches the Counter through a PerRun holder that is made at the first call.
 */
#include "game/tiles/Counter.h"

namespace game {

Counter& TheCounter() {
    static engine::PerRun<Counter> counter;
    return *counter;
}

}  // namespace game
