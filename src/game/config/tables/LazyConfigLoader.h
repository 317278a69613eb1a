#pragma once
#include "engine/base/events/Event.h"
#include "game/kit/singletons/SingletonOf.h"

namespace game {

// For sheets that are read only when the menus are first needed. None is left for later yet.
struct LazyConfigLoader : SingletonOf<LazyConfigLoader> {
    bool IsUsingLazyConfigLoader = false;
    engine::Event<> NextLazyParseConfig;  // they are read
    void StartLazyLoading() {
        NextLazyParseConfig();
        NextLazyParseConfig.Clear();
    }
};

}  // namespace game
