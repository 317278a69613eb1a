#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"

namespace engine {
class SpriteRenderer;
}

namespace game {

enum class SpriteAspectType : int { WidthControlHeight = 0, HeightControlWidth = 1, FitParent = 2, EnvelopParent = 3 };
DESCRIBED_ENUM(SpriteAspectType, WidthControlHeight, HeightControlWidth, FitParent, EnvelopParent)

// Keeps a sprite's proportions under a parent that is scaled unevenly, or fits it into or around the parent's sprite.
class SpriteAspect : public engine::Component {
public:
    SpriteAspectType _aspectType = SpriteAspectType::WidthControlHeight;
    engine::Vec2 _offset{0};                               // taken off a fitted scale
    engine::Ref<engine::SpriteRenderer> _parentSr, _mySr;  // none: those of the parent and of its own object
    bool _autoUpdate = true;                               // shortly after it is enabled

    void UpdateTransform() { Apply({}); }
    void UpdateTransform(engine::Vec2 parentBounds) { Apply(parentBounds); }
    engine::Vec2 CalculateNewXY(bool isMax);
    engine::Vec2 CalculateNewXY(bool isMax, engine::Vec2 parentBounds);
    float HeightBaseOnWidth(float width) const;
    float WidthBaseOnHeight(float height) const;
    void SetSpriteParent(engine::Ref<engine::SpriteRenderer> parentSr) { _parentSr = parentSr; }
    void SetAspectType(SpriteAspectType aspectType) { _aspectType = aspectType; }
    DESCRIBED(SpriteAspect, _aspectType, _offset, _parentSr, _mySr, _autoUpdate)

private:
    void OnEnabled() override;
    engine::Routine UpdateSoon();
    void Apply(std::optional<engine::Vec2> parentBounds);
    engine::Vec2 ParentScale() const;
    engine::SpriteRenderer* Own();
};

}  // namespace game
