#pragma once
#include "game/ui/images/BundleLoader.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

// Shows a bundle's picture in an image; if none is set, in the one beside it.
class LoadABImage : public BundleLoader {
public:
    engine::Ref<engine::Image> img;
    DESCRIBED(LoadABImage, img)

private:
    void OnFirstFrame() override;
};

}  // namespace game
