#pragma once
#include "game/ui/images/BundleLoader.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

// A bundle picture that can be rebound.
class LoadABImage2 : public BundleLoader {
public:
    engine::Ref<engine::Image> img;
    engine::Ref<engine::Sprite> defaultSprite;
    bool isForcePreventAspect = false;  // the loaded picture keeps its proportions
    bool isLoadSuccess = false;

    void Load();
    void UpdateABLink(std::string newLink);
    void ClearLink(bool setDefault);
    DESCRIBED(LoadABImage2, img, defaultSprite, isForcePreventAspect, Load)

private:
    void OnEnabled() override { Load(); }
    engine::Image& Target();
};

}  // namespace game
