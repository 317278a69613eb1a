#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// The pointer and the words of the lesson in buying a first premium song, which lie over the list. Step 0 hides them.
class ForceTutorialUI : public engine::Component {
public:
    engine::Ref<engine::Entity> pontForceClick;
    engine::Ref<engine::Label> lblMessage;

    void SetPosPointTutorial(engine::Vec3 position, int step);
    DESCRIBED(ForceTutorialUI, pontForceClick, lblMessage)
};

}  // namespace game
