#pragma once
#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Draws the course of an ease across its box, and lets a light run along it over and over.
class EaseGraph final : public Graphic {
public:
    Ease ease = Ease::OutQuad;
    Color endColor;
    float width = 8;
    float seconds = 1.1f;
    Ref<Entity> light;
    void Fill(std::vector<Vertex>& corners) const override;

protected:
    void OnEnabled() override;
    void OnDisabled() override;
    DESCRIBED(EaseGraph, ease, endColor, width, seconds, light)

private:
    Vec2 At(float time, float value) const;
    Sequence run_;
};

}  // namespace engine
