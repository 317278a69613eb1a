/*
 * Gives each direct child that has a RectBox the same anchored x and keeps its y; other children
 * are skipped.
 */
#include "game/home/widgets/layout/AlignChildrenLeft.h"

#include "engine/scene/Entity.h"
#include "engine/ui/RectBox.h"

namespace game {

void AlignChildrenLeft::AlignLeft() const {
    for (const engine::Entity* child : Owner().Children()) {
        if (engine::RectBox* box = engine::RectBox::Of(*child))
            box->SetAnchoredPosition({leftOffset, box->AnchoredPosition().y});
    }
}

}  // namespace game
