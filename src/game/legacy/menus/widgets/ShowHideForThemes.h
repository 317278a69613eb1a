#pragma once
#include "engine/scene/Component.h"

namespace game {

// Shows its object in one layout of the older menus only.
class ShowHideForThemes final : public engine::Component {
public:
    int themesShow = 0;  // ABSceneThemesAug2
    DESCRIBED(ShowHideForThemes, themesShow)

private:
    void OnCreated() override;
};

}  // namespace game
