#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace game::quillarc {

class TextDiamond;

// An upgrade that is bought with diamonds, level by level.
class ItemUpgradeBullet final : public engine::Component {
public:
    int itemId = 0, cost = 10;
    std::vector<engine::Ref<engine::Image>> stacks;  // one for each step
    engine::Ref<engine::Button> btnBuy;
    engine::Ref<engine::Label> info;
    engine::Ref<TextDiamond> diamonds;  // shows what is left

    void RefreshUI();
    void OnBuyClick();
    DESCRIBED(ItemUpgradeBullet, itemId, cost, stacks, btnBuy, info, diamonds)

private:
    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;
    int MaxLevel() const { return static_cast<int>(stacks.size()); }
    engine::Ref<engine::Label> btnText;
    int currentLevel = 0;
};

}  // namespace game::quillarc
