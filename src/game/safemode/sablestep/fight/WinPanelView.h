#pragma once
#include "engine/scene/Entity.h"

namespace engine {
class Label;
}

namespace game::sablestep {

// Puts the record of the fight on the win panel, and says which fight it was.
class WinPanelView final : public engine::Component {
public:
    engine::Ref<engine::Entity> songCD;
    engine::Ref<engine::Label> title;
    DESCRIBED(WinPanelView, songCD, title)

private:
    void OnFirstFrame() override;
};

}  // namespace game::sablestep
