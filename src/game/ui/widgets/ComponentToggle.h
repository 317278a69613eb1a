#pragma once
#include "engine/scene/Component.h"

namespace game {

// Switches components on during a season, and off outside it.
class ComponentToggle : public engine::Component {
public:
    std::vector<engine::Ref<engine::Component>> seasonalComponents;
    DESCRIBED(ComponentToggle, seasonalComponents)

private:
    void OnCreated() override;
};

}  // namespace game
