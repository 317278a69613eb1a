#pragma once
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

namespace game::quillarc {

// The ring of a tap button. Its material has "_Radius" and "_EdgeColor", which are set for this ring alone.
class BorderController final : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> border;
    void ResetBorder(float startRadius, float startAlpha);  // with the colour of the material
    void UpdateBorder(float radius, float alpha);
    DESCRIBED(BorderController, border)

private:
    void OnCreated() override;
    engine::Color _edge;
};

}  // namespace game::quillarc
