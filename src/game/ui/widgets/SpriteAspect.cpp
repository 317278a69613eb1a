/*
 * Computes a local scale that makes up for an uneven parent scale, or one measured against the
 * parent sprite's bounds. Apply chooses the way by _aspectType and writes the result to the
 * object. It runs shortly after enabling if _autoUpdate is set, and whenever UpdateTransform is
 * called.
 */
#include "game/ui/widgets/SpriteAspect.h"

#include "engine/draw/SpriteRenderer.h"

namespace game {

void SpriteAspect::OnEnabled() {
    // One update for each enabling; later changes of the parent need a call to UpdateTransform.
    if (_autoUpdate) Start(UpdateSoon());
}

engine::Routine SpriteAspect::UpdateSoon() {
    co_await engine::Seconds(0.1);
    UpdateTransform();
}

engine::SpriteRenderer* SpriteAspect::Own() {
    if (!_mySr) _mySr = Owner().Get<engine::SpriteRenderer>();
    return _mySr.Get();
}

engine::Vec2 SpriteAspect::ParentScale() const {
    const engine::Entity* parent = Owner().Parent();
    const engine::Vec2 scale = parent ? engine::Vec2(parent->WorldScale()) : engine::Vec2(1);
    // A zero on either axis would end up as a divisor below, so such a parent counts as unscaled.
    return scale.x == 0 || scale.y == 0 ? engine::Vec2(1) : scale;
}

// Under a parent scaled 2 by 4, a width of 1 gives a height of 0.5, and both come out as 2 in the
// world.
float SpriteAspect::HeightBaseOnWidth(float width) const { return width * ParentScale().x / ParentScale().y; }
float SpriteAspect::WidthBaseOnHeight(float height) const { return height * ParentScale().y / ParentScale().x; }

engine::Vec2 SpriteAspect::CalculateNewXY(bool isMax) {
    // The parent's renderer is looked up once and kept, so after a change of parent
    // SetSpriteParent has to name the new one.
    if (!_parentSr && Owner().Parent()) _parentSr = Owner().Parent()->Get<engine::SpriteRenderer>();
    if (!_parentSr || !_parentSr->sprite) return engine::Vec2(1);
    return CalculateNewXY(isMax, engine::Vec2(_parentSr->WorldBounds().Size()));
}

engine::Vec2 SpriteAspect::CalculateNewXY(bool isMax, engine::Vec2 parentBounds) {
    // Own() has to come first, as it fills _mySr.
    const engine::Vec2 size = Own() && _mySr->sprite ? engine::Vec2(_mySr->WorldBounds().Size()) : engine::Vec2(0);
    if (size.x == 0 || size.y == 0) return engine::Vec2(1);
    // The bounds already contain the present scale, so the ratio is multiplied by it: a sprite 2
    // wide at scale 1 in a parent 10 wide gets 5, and at scale 5 it measures 10 and keeps 5.
    const engine::Vec2 fitted = parentBounds / size * engine::Vec2(Owner().LocalScale());
    const bool byWidth = isMax ? size.x > size.y : size.x < size.y;
    if (byWidth) return engine::Vec2(fitted.x, HeightBaseOnWidth(fitted.x)) - _offset;
    return engine::Vec2(WidthBaseOnHeight(fitted.y), fitted.y) - _offset;
}

void SpriteAspect::Apply(std::optional<engine::Vec2> parentBounds) {
    engine::Vec2 scale = Owner().LocalScale();
    // FitParent and EnvelopParent share the last branch below and differ only in this flag.
    const bool isMax = _aspectType == SpriteAspectType::FitParent;
    if (_aspectType == SpriteAspectType::WidthControlHeight) scale.y = HeightBaseOnWidth(scale.x);
    else if (_aspectType == SpriteAspectType::HeightControlWidth) scale.x = WidthBaseOnHeight(scale.y);
    else scale = parentBounds ? CalculateNewXY(isMax, *parentBounds) : CalculateNewXY(isMax);
    Owner().SetLocalScale({scale, 0});
}

}  // namespace game
