#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/Entity.h"

namespace game {

// Shows one of two layouts of a menu, the shop's or the usual one, as an A/B test says.
class HandleShopShowHideController : public engine::Component {
public:
    engine::Ref<engine::Entity> groupShop, groupCurrent;
    DESCRIBED(HandleShopShowHideController, groupShop, groupCurrent)

private:
    void OnFirstFrame() override;
};

}  // namespace game
