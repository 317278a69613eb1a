#include "game/ui/widgets/texts/PreferredImageToText.h"

#include "engine/ui/Label.h"

namespace game {

engine::Routine PreferredImageToText::Follow() const {
    co_await engine::Seconds(0.2);
    if (!textFolow) co_return;
    if (textFolow->fits) textFolow->size = preferredFont;
    (rectImg ? *rectImg : engine::RectBox::Need(Owner())).SetWidth(textFolow->Measure().x + 10);
}

}  // namespace game
