#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"

namespace game {

// Shows the shop's layout of a menu or the usual one, as a test says.
class HandleShopShowHideController : public engine::Component {
public:
    engine::Ref<engine::Entity> groupShop, groupCurrent;
    DESCRIBED(HandleShopShowHideController, groupShop, groupCurrent)

private:
    void OnFirstFrame() override;
};

}  // namespace game
