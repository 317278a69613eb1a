#pragma once
#include "engine/draw/Sprite.h"
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Label;
}  // namespace engine

namespace game {

// A key of the developer panel that switches something: a lamp, and a label that says what a tap does or what is on.
class GMSwitchKey : public engine::Component {
public:
    engine::Ref<engine::Label> label;
    engine::Ref<engine::Image> lamp;
    engine::Ref<engine::Sprite> lampOn, lampOff;
    void Show(const std::string& text, bool isOn);
    DESCRIBED(GMSwitchKey, label, lamp, lampOn, lampOff)
};

}  // namespace game
