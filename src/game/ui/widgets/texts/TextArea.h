#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Label;
}  // namespace engine

namespace game {

// A label that is hidden until it is given a text.
class TextArea : public engine::Component {
public:
    engine::Ref<engine::Label> lable;
    void Show(std::string text);
    void Hide();
    void OnShowCompelete() { Hide(); }  // for the end of an animation
    DESCRIBED(TextArea, lable, Show, Hide, OnShowCompelete)

private:
    void OnCreated() override { Hide(); }
};

}  // namespace game
