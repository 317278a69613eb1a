#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/layout/LayoutSize.h"

namespace engine {

class RectBox;

// Whatever sizes or places boxes by itself. It acts once a frame, before drawing, and only on what has changed since:
// between those moments children may be moved by hand or by tweens.
class LayoutPart : public Component {
public:
    virtual void Arrange(int axis, bool anew) = 0;  // widths of all come before heights
    virtual void AfterLayout() {}

protected:
    void OnEnabled() override;  // overrides of these hooks call the base class
    void OnDisabled() override;
    DESCRIBED(LayoutPart)
};

class Layouts {
public:
    Layouts();
    void Add(LayoutPart& part);
    void Remove(LayoutPart& part);
    void Now(const Entity& object);  // all on it and below it, at once

    // What a box would measure: by its wishes, or its own size where it has none.
    LayoutWish WishOf(const RectBox& box, int axis);
    static float OwnSize(const RectBox& box, int axis);

private:
    void Step();
    void Sort();
    void Arrange(const std::vector<Ref<LayoutPart>>& parts, bool anew);
    std::vector<LayoutPart*> parts_;  // those further up first
    std::uint32_t hierarchyKnown_ = 0;
    std::uint32_t pass_ = 1;  // wishes are asked once in each
};

Layouts& TheLayouts();
inline void LayoutNow(const Entity& object) { TheLayouts().Now(object); }

}  // namespace engine
