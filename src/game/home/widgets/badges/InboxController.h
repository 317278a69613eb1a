#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// The badge of the older inbox.
class InboxController : public engine::Component {
public:
    engine::Ref<engine::Entity> notification;
    engine::Ref<engine::Label> lblCountNotifi;
    DESCRIBED(InboxController, notification, lblCountNotifi)

private:
    void OnEnabled() override;
};

}  // namespace game
