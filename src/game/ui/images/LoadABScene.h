#pragma once
#include "game/ui/images/BundleLoader.h"

namespace game {

// Only brings a bundle into the loader.
class LoadABScene : public BundleLoader {
public:
    void StaLoadrt();
    DESCRIBED(LoadABScene, StaLoadrt)
};

}  // namespace game
