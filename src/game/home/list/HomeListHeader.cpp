#include "game/home/list/HomeListHeader.h"

#include "engine/ui/RectBox.h"
#include "engine/ui/layout/Layouts.h"
#include "game/songlists/list/ScrollerController.h"

namespace game {

void HomeListHeader::OnLateFrame() {
    ScrollerController* list = Owner().GetAbove<ScrollerController>();
    const engine::RectBox& box = engine::RectBox::Need(Owner());
    const float height = engine::TheLayouts().WishOf(box, 1).preferred;
    if (list && list->GetCellInfo(TypeCell::Header)->collapsedSize != height)
        list->UpdateHeaderSize({box.Width(), height});
}

}  // namespace game
