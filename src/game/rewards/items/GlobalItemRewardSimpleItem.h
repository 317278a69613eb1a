#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

// A row that shows a rewarded item: its icon, name, description and amount.
class GlobalItemRewardSimpleItem : public engine::Component {
public:
    engine::Ref<engine::Image> _icon;
    engine::Ref<engine::Label> _nameText, _amountText, _descriptionText;
    engine::Ref<engine::Sprite> _defaultIcon;

    void SetData(const std::string& name, const std::string& description, const std::string& amountText,
                 engine::Ref<engine::Sprite> icon);
    void SetIcon(engine::Ref<engine::Sprite> icon) const;
    DESCRIBED(GlobalItemRewardSimpleItem, _icon, _nameText, _amountText, _descriptionText, _defaultIcon)
};

}  // namespace game
