#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class RectBox;
}  // namespace engine

namespace game {

enum class TabShopType : int { Currencies = 2, Items = 3 };
DESCRIBED_ENUM(TabShopType, Currencies, Items)

// A page of the popup, whose rows slide in and out sideways, each a little after the one above.
class TabScrollBase : public engine::Component {
public:
    static constexpr double TimeTweenItem = 0.24, MaxDelayTweenItem = 0.15;

    TabShopType type = TabShopType::Items;
    std::vector<engine::Ref<engine::RectBox>> itemsMove;

    // `side`: where it comes from, or goes to; 1 is the right, 0 at once.
    void MoveTab(bool comes, float side, double delay);
    DESCRIBED(TabScrollBase, type, itemsMove)

private:
    engine::Tween sliding_;
};

}  // namespace game
