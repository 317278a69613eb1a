#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Graphic;
class ProgressBar;
}  // namespace engine

namespace game {

// Shows a group of buttons one after the other, each with a bar of the time it still has.
class SliderHomeButton : public engine::Component {
public:
    std::vector<engine::Ref<engine::Graphic>> objActive;
    std::vector<engine::Ref<engine::Entity>> objSwich;
    std::vector<engine::Ref<engine::ProgressBar>> objslider;
    engine::Ref<engine::Entity> groupSwich;
    float timeWaiting = 8;
    std::size_t currentIndexObj = 0;
    DESCRIBED(SliderHomeButton, objActive, objSwich, objslider, groupSwich, timeWaiting)

private:
    void OnEnabled() override;
    engine::Routine Rotate();
};

}  // namespace game
