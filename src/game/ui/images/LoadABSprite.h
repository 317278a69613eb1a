#pragma once
#include "game/ui/images/BundleLoader.h"

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game {

// Shows a bundle's picture in a sprite renderer; if none is set, in the one beside it.
class LoadABSprite : public BundleLoader {
public:
    engine::Ref<engine::SpriteRenderer> sprite;
    DESCRIBED(LoadABSprite, sprite)

private:
    void OnFirstFrame() override;
};

}  // namespace game
