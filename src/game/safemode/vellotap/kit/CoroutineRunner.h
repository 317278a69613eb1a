#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace game::vellotap {

// Runs the routines of plain objects. Unused in the game.
class CoroutineRunner final : public MonoSingleton<CoroutineRunner> {
public:
    engine::Started RunCoroutine(engine::Routine routine) { return Start(std::move(routine)); }
    static void StopRoutine(const engine::Started& handle) {
        if (handle.run) handle.End();
    }
    DESCRIBED(CoroutineRunner)
};

}  // namespace game::vellotap
