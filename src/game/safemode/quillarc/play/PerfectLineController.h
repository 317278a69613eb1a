#pragma once
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

namespace game::quillarc {

// The line of a tap button at which its ring is perfect.
class PerfectLineController final : public engine::Component {
public:
    engine::Ref<engine::SpriteRenderer> perfectLine;
    void ResetAlpha(float startAlpha) { UpdateAlpha(startAlpha); }
    void UpdateAlpha(float alpha);
    void PlayPerfectEffect() {}
    DESCRIBED(PerfectLineController, perfectLine)

private:
    void OnDisabled() override;
};

}  // namespace game::quillarc
