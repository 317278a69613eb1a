#include "game/home/widgets/layout/MyContent.h"

#include "engine/ui/RectBox.h"

namespace game {

void MyContent::RefreshUI() const {
    float size = 0;
    for (engine::Entity* child : Owner().Children()) {
        if (!child->Active()) continue;
        const float height = engine::RectBox::Need(*child).Height();
        child->SetLocalPosition({child->LocalPosition().x, -(size + height / 2), 0});
        size += height + static_cast<float>(padding);
    }
    if (rectContent) engine::RectBox::Need(*rectContent).SetHeight(size);
}

}  // namespace game
