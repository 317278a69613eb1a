#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// Marks where fingers touch the screen, and counts them.
class GMTouchCount : public engine::Component {
public:
    engine::Ref<engine::Label> count;
    std::vector<engine::Ref<engine::Entity>> touchImgImages;
    DESCRIBED(GMTouchCount, count, touchImgImages)

private:
    void OnFrame() override;
};

}  // namespace game
