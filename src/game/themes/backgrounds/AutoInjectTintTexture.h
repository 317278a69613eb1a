#pragma once
#include "engine/scene/Component.h"
#include "game/kit/container/Injected.h"

namespace engine {
class Material;
class Texture;
}  // namespace engine

namespace game {

class CosmeticController;
struct Message;

// Hands the theme's current background to the material of the renderer beside it, as "_ColorTintTex".
class AutoInjectTintTexture : public engine::Component, public Injected<AutoInjectTintTexture> {
public:
    void Construct(CosmeticController* cosmeticController);
    void UpdateColorTintTexture(engine::Texture* texture) const;
    DESCRIBED(AutoInjectTintTexture)

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnMoodChangeSprite(const Message& message) const;

    engine::Ref<CosmeticController> _cosmeticController;
    engine::Ref<engine::Material> _material;
};

}  // namespace game
