#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"

namespace engine {
class RectBox;
}  // namespace engine

namespace game {

// The look of a switch whose handle slides from one end to the other.
class SlideToggle : public engine::Component {
public:
    engine::Ref<engine::Entity> BGOn;
    engine::Ref<engine::RectBox> handle;
    bool IsOn() const { return isOn; }
    void SetState(bool on);
    DESCRIBED(SlideToggle, BGOn, handle, SetState)

private:
    void OnCreated() override { SetState(isOn); }
    bool isOn = false;
    engine::Tween slide_;
};

}  // namespace game
