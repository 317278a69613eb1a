#pragma once
#include "engine/input/Pointer.h"
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

// A tile to practise on: it falls down the first lane, again and again.
class TileTutorial : public engine::Component, public engine::IPointerDown {
public:
    static engine::Event<float>& OnTutorialHit();  // height of its middle

    engine::Ref<engine::SpriteRenderer> sprite;
    float speedMove = 2;  // seconds of a fall
    bool isHit = false;   // in this one
    bool isloop = true;

    void Setup();  // above the field
    void Fall();
    void OnPointerDown(const engine::PointerEvent& event) override;

    DESCRIBED(TileTutorial, sprite, speedMove)
};

}  // namespace game
