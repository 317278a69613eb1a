#pragma once
#include "game/app/stack/SSRoot.h"

namespace game {

// The root of the empty scene, which is only loaded to end all others.
class SSRootAutoDestroy : public SSRoot {
public:
    void Report() override;
    DESCRIBED(SSRootAutoDestroy)
};

}  // namespace game
