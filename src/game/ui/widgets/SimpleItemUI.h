#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
}  // namespace engine

namespace game {

class MoveTextBox;

// A row that shows an item: icon, name, amount and description. Every part is optional.
class SimpleItemUI : public engine::Component {
public:
    engine::Ref<engine::Image> _icon;
    bool _isUseMoveTextBox = false;  // name and description go to the marquees
    engine::Ref<MoveTextBox> _nameMoveText, _descriptionMoveText;
    engine::Ref<engine::Label> _nameTxt, _descriptionTxt, _numberText;

    template <class Number>
    void UpdateData(const Number& number, const std::string& name, const std::string& description,
                    engine::Ref<engine::Sprite> icon) {
        UpdateName(name);
        UpdateNumber(number);
        UpdateDescription(description);
        UpdateIcon(icon);
    }
    void UpdateName(const std::string& name) const { Write(_nameMoveText, _nameTxt, name); }
    void UpdateNumber(int number) const;  // "×3"; hidden unless above 0
    void UpdateNumber(const std::string& number) const;
    void UpdateDescription(const std::string& description) const;  // hidden when empty
    void UpdateIcon(engine::Ref<engine::Sprite> icon) const;       // none leaves the one it has
    void UpdateWidth(float width) const;
    void UpdateHeight(float height) const;
    void UpdateSize(float width, float /*height*/) const { UpdateWidth(width); }  // rows keep their height
    DESCRIBED(SimpleItemUI, _icon, _isUseMoveTextBox, _nameMoveText, _descriptionMoveText, _nameTxt, _descriptionTxt,
              _numberText)

private:
    engine::Entity* Write(engine::Ref<MoveTextBox> marquee, engine::Ref<engine::Label> label,
                          const std::string& text) const;
};

}  // namespace game
