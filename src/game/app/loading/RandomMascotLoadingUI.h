#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game {

// Shows another mascot each time.
class RandomMascotLoadingUI : public engine::Component {
public:
    engine::Ref<engine::Image> _mascotImage;
    std::vector<engine::Ref<engine::Sprite>> _mascotSprites;
    DESCRIBED(RandomMascotLoadingUI, _mascotImage, _mascotSprites)

private:
    void OnEnabled() override;
};

}  // namespace game
