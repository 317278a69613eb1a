#pragma once
#include "engine/scene/Component.h"

namespace engine {
class TextRenderer;
}

namespace game {

struct OnTileHit_PointerDownArgs;

// Says how good a hit was, and how many perfect ones there were in a row.
class JudgementText : public engine::Component {
public:
    engine::Ref<engine::TextRenderer> word, streak;
    DESCRIBED(JudgementText, word, streak)

private:
    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;
    void OnHit(const OnTileHit_PointerDownArgs& hit);
    void Show(double seconds);
    double since_ = -1;  // frame time; below 0: nothing is said
};

}  // namespace game
