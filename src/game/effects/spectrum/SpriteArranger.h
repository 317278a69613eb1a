#pragma once
// Bars that move with the spectrum of the song.

namespace engine {
class SpriteRenderer;
}  // namespace engine

namespace game {

// Builds a centred column of sliced sprites, the first on top.
class SpriteArranger : public engine::Component {
public:
    float spacing = 0.2f;
    int count = 5;
    engine::Vec2 spriteSize{1};
    engine::Ref<engine::SpriteRenderer> spriteTemplate;

    void Arrange() const;
    DESCRIBED(SpriteArranger, spacing, count, spriteSize, spriteTemplate, Arrange)

private:
    void OnFirstFrame() override { Arrange(); }
};

}  // namespace game
