#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

// One digit, drawn.
class SpriteNumberItem : public engine::Component {
public:
    static constexpr std::size_t kBlank = 10;
    std::vector<engine::Ref<engine::Sprite>> numbers;  // 0 to 9, and nothing
    engine::Ref<engine::SpriteRenderer> render;
    bool isInvisible = false;

    void SetNumber(int num);
    void SetInvisible();
    void FadeOutRenderer(float time);

    DESCRIBED(SpriteNumberItem, numbers, render)

private:
    void OnCreated() override { SetInvisible(); }
};

}  // namespace game
