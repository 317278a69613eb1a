#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
}  // namespace engine

namespace game {

// The mark of one ad on the way to the chest.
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
