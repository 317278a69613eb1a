#pragma once
#include "game/ui/images/BundleLoader.h"

namespace game {

// Puts a copy of a bundle's template below its object.
class LoadABGameobject : public BundleLoader {
public:
    DESCRIBED(LoadABGameobject)

private:
    void OnFirstFrame() override;
};

}  // namespace game
