#pragma once
#include "engine/scene/Asset.h"
#include "game/ui/views/PopupID.h"

namespace game {

// Which popups a build has. Unused in the game.
class StateviewPopupInclusionSettings : public engine::Asset {
public:
    const std::map<PopupID, bool>& InclusionSettings() const { return _inclusionSettings; }
    void SetInclusionStatusAll(bool isIncluded);
    DESCRIBED(StateviewPopupInclusionSettings, _inclusionSettings, SetInclusionStatusAll)

private:
    std::map<PopupID, bool> _inclusionSettings;
};

}  // namespace game
