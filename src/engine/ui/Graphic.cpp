/*
 * Keeps enabled graphics and effects in the lists of their object's box, from which canvases draw
 * them, and tells whether a local point lies on a graphic.
 */
#include "engine/ui/Graphic.h"

#include "engine/draw/Renderer.h"

namespace engine {

Material& Graphic::OwnMaterial() { return OwnedMaterial::Of(*this, material, own_); }

bool Graphic::Touches(Vec2 local) const {
    const Rect a = Box().Area();
    // Margins widen the area in the order left, top, right, bottom: with a left edge at 10 and
    // touchMargin.x of 5, touches count from 5 on. The right and top edges are excluded, so
    // neighbours do not share a border.
    return local.x >= a.x - touchMargin.x && local.x < a.Right() + touchMargin.z && local.y >= a.y - touchMargin.w &&
           local.y < a.Top() + touchMargin.y;
}

// Keeps a list in the order of the object's components.
template <class T>
static void Insert(std::vector<T*>& list, T& one, const Entity& owner) {
    // Appending is not enough, since an earlier component that is enabled again would end up last.
    list.push_back(&one);
    if (list.size() == 1) return;
    const auto all = owner.GetAll<T>();
    const auto place = [&](T* t) { return std::find(all.begin(), all.end(), t); };
    std::sort(list.begin(), list.end(), [&](T* a, T* b) { return place(a) < place(b); });
}

void Graphic::OnCreated() { RectBox::On(Owner()); }
void Graphic::OnEnabled() { Insert(RectBox::On(Owner()).parts.graphics, *this, Owner()); }
void Graphic::OnDisabled() {
    if (RectBox* box = RectBox::Of(Owner())) std::erase(box->parts.graphics, this);
}
void GraphicEffect::OnEnabled() { Insert(RectBox::On(Owner()).parts.effects, *this, Owner()); }
void GraphicEffect::OnDisabled() {
    if (RectBox* box = RectBox::Of(Owner())) std::erase(box->parts.effects, this);
}

}  // namespace engine
