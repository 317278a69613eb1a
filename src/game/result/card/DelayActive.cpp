// The small components that result cards are built from.

#include "engine/scene/Component.h"

namespace game {

using namespace engine;

// Shows an object a moment after this one is shown.
class DelayActive : public Component {
public:
    Ref<Entity> targetObject;
    float delayTime = 1;  // seconds
    DESCRIBED(DelayActive, targetObject, delayTime)

protected:
    void OnEnabled() override { Start(ActivateAfterDelay()); }

private:
    Routine ActivateAfterDelay() {
        co_await Seconds(delayTime);
        if (targetObject) targetObject->SetActive(true);
    }
};

}  // namespace game
