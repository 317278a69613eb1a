#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

// Makes a button glint again and again: a run of pictures with a pulse.
class FlashAnimationButton : public engine::Component {
public:
    engine::Ref<engine::Image> mainAnm;  // none: that beside it
    engine::Ref<engine::Entity> itemScale;
    std::vector<engine::Ref<engine::Sprite>> listImage;
    float changeImgValue = 0.15f, timeLoopFlash = 1, timeDelayFlash = 0;
    float scaleValue = 1.4f, timeScaling = 0.3f;

    void MenuContext();  // from the start
    DESCRIBED(FlashAnimationButton, mainAnm, itemScale, listImage, changeImgValue, timeLoopFlash, timeDelayFlash,
              scaleValue, timeScaling, MenuContext)

private:
    void OnEnabled() override { MenuContext(); }
    engine::Routine Glint();
};

}  // namespace game
