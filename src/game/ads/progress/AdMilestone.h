#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

// One of the marks that show how many ads are still missing until the chest opens.
class AdMilestone : public engine::Component {
public:
    engine::Ref<engine::Image> icon;
    engine::Ref<engine::Entity> checkmark;

    void MarkAsComplete(bool isCompleted, bool alreadyCompletedBefore);
    DESCRIBED(AdMilestone, icon, checkmark)

private:
    engine::Tween ticking_;
};

}  // namespace game
