/*
 * Keeps one set of chart facts that all callers share.
 */
#include "game/charts/ChartSession.h"

namespace game {

ChartFacts& ChartFacts::Latest() {
    static const engine::PerRun<ChartFacts> facts;
    return *facts;
}

}  // namespace game
