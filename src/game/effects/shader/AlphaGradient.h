#pragma once

namespace engine {
class Material;
class SpriteRenderer;
}  // namespace engine

namespace game {

// Lets a sprite fade from its foot up to a part of its height.
class AlphaGradient : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> spriteRenderer;  // none: the one beside it

    void SetupMaterial();
    void SetAlpha(float alpha);  // at the foot
    void SetPercentage(float part);
    DESCRIBED(AlphaGradient, spriteRenderer, SetupMaterial, SetAlpha, SetPercentage)

private:
    void OnDestroyed() override;
    engine::Ref<engine::Material> material_;
};

}  // namespace game
