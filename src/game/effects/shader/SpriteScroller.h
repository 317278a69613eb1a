#pragma once

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game {

// Scrolls the picture of a sprite, which should repeat.
class SpriteScroller : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> spriteRenderer;  // none: the one beside it
    float scrollSpeedX = 0.1f, scrollSpeedY = 0.1f;      // pictures a second
    DESCRIBED(SpriteScroller, spriteRenderer, scrollSpeedX, scrollSpeedY)

private:
    void OnFirstFrame() override;
    void OnFrame() override;
};

}  // namespace game
