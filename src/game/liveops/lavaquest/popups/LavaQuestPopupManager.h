#pragma once
#include "engine/scene/Entity.h"
#include "game/liveops/lavaquest/popups/LavaQuestPopupName.h"

namespace engine {
class Any;
}

namespace game {

class LavaQuestPopupController;

// The messages on the lake by their names.
class LavaQuestPopupManager : public engine::Component {
public:
    std::map<LavaQuestPopupName, engine::Ref<LavaQuestPopupController>> _popups;
    engine::Ref<engine::Entity> CompleteEffect;  // switched on when the player reaches the top

    void ShowPopup(LavaQuestPopupName popupName, const engine::Any& data) const;
    bool IsOpen() const { return Open() != nullptr; }
    bool OnKeyBack() const;  // false when no message is open
    DESCRIBED(LavaQuestPopupManager, _popups, CompleteEffect)

private:
    void OnFirstFrame() override;
    LavaQuestPopupController* Open() const;
};

}  // namespace game
