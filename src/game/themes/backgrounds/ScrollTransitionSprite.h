#pragma once
#include "engine/scene/Component.h"

namespace engine {
class Material;
class Sprite;
class SpriteRenderer;
class Texture;
}  // namespace engine

namespace game {

// A background whose next picture is swept in along a scrolling mask.
class ScrollTransitionSprite : public engine::Component {
public:
    static constexpr int kCreationOrder = -1;  // its theme shows the first background while it is created

    engine::Ref<engine::SpriteRenderer> _renderer;  // none: the one beside it
    engine::Ref<engine::Texture> _maskTexture;
    float _defaultDuration = 1;
    engine::Vec2 _scrollSpeed{0.1f}, _maskOffset{0}, _cutOffRange{-0.8f, 0.8f};

    void ChangeSprite(engine::Sprite* newSprite, float duration);  // without a duration: the default
    engine::Task<> ChangeSpriteAsync(engine::Ref<engine::Sprite> newSprite, float duration);
    engine::Routine ChangeSpriteCoroutine(engine::Ref<engine::Sprite> newSprite, float duration);
    void SetMainSprite(engine::Sprite* sprite);
    void SetMaskOffset(engine::Vec2 offset);
    float Threshold() const;  // 1: all of the current picture, -1: all of the next

    DESCRIBED(ScrollTransitionSprite, _renderer, _maskTexture, _defaultDuration, _scrollSpeed, _maskOffset,
              _cutOffRange)

private:
    void OnCreated() override;

    engine::Ref<engine::Material> _material;
    int sweeps_ = 0;  // begun so far: a later one takes over
};

}  // namespace game
