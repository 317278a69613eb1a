#pragma once
#include <set>

#include "engine/base/PerRun.h"

namespace game {

// The analytics service, as far as features speak to it themselves. The journal stands in for it, and is always there.
struct MyFireBaseAnalytic {
    bool init = true;
    std::set<std::string> Whitelist;  // names of the events that features want it to send

    static MyFireBaseAnalytic& Instance() {
        static engine::PerRun<MyFireBaseAnalytic> service;
        return *service;
    }
};

}  // namespace game
