#include "engine/scene/Component.h"

namespace game {

// Lets an animation call whatever its template lists, without knowing of it.
class AnimationEventTrigger : public engine::Component {
public:
    engine::Event<> Events;
    void TriggerEvent() const { Events(); }
    DESCRIBED(AnimationEventTrigger, Events, TriggerEvent)
};

}  // namespace game
