#pragma once
#include "engine/scene/Entity.h"
#include "engine/time/Routine.h"

namespace game {

// Loads what stands around the stage: the lake itself, the bar, the messages and the sounds. Whatever fails is missing
// there, and the rest comes all the same.
class LavaQuestLoader : public engine::Component {
public:
    std::string _popupManagerKey = "LavaQuestPopupManager", _soundManagerKey = "LavaQuestSoundManager";
    std::string _bgKey = "LavaQuestBackground", _uiKey = "LavaQuestUI";
    std::string _catalogBaseName = "catalog_Lavaquest";
    engine::Ref<engine::Entity> _parent;
    float _timeoutSeconds = 0;  // 0: none
    DESCRIBED(LavaQuestLoader, _popupManagerKey, _soundManagerKey, _bgKey, _uiKey, _catalogBaseName, _parent,
              _timeoutSeconds)

private:
    void OnFirstFrame() override { StartStep(LoadAllAsync()); }
    engine::Routine LoadAllAsync();
};

}  // namespace game
