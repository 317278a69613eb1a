#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Image;
class Sprite;
}  // namespace engine

namespace game::quillarc {

// A star that is won or not.
class StarUI final : public engine::Component {
public:
    engine::Ref<engine::Sprite> spriteOn, spriteOff;
    engine::Ref<engine::Image> image;
    engine::Ref<engine::Entity> light;  // a glow, shown once the star is won
    void On();
    void Off();
    void Bubble();
    DESCRIBED(StarUI, spriteOn, spriteOff, image, light, On, Off, Bubble)
};

}  // namespace game::quillarc
