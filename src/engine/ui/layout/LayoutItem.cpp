/*
 * Enters itself with its box, both as a source of wishes and as the item whose `ignored` groups
 * read, and withdraws both when disabled.
 */
#include "engine/ui/layout/LayoutItem.h"

#include "engine/ui/RectBox.h"

namespace engine {

void LayoutItem::OnEnabled() {
    BoxParts& parts = RectBox::On(Owner()).parts;
    parts.sizes.push_back(this);
    parts.item = this;
}
void LayoutItem::OnDisabled() {
    RectBox* box = RectBox::Of(Owner());
    if (!box) return;
    std::erase(box->parts.sizes, this);
    if (box->parts.item == this) box->parts.item = nullptr;
}

}  // namespace engine
