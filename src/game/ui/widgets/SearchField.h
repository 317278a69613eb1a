#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class TextField;
}

namespace game {

class VisualState;

// A text field for searching, which opens up while it is used and offers to clear what was typed.
class SearchField : public engine::Component {
public:
    engine::Ref<engine::TextField> inputField;  // bind its `changed` to OnValueChanged
    engine::Ref<VisualState> state;             // closed, then open
    engine::Ref<engine::Entity> buttonClear;
    engine::Event<const std::string&> onValueChanged;

    void OnSelect();
    void OnCancel();
    void OnClear();
    void OnValueChanged(const std::string& text);
    DESCRIBED(SearchField, inputField, state, buttonClear, onValueChanged, OnSelect, OnCancel, OnClear, OnValueChanged)

private:
    void Blend(float from, float to);
    engine::Tween blend_;
};

}  // namespace game
