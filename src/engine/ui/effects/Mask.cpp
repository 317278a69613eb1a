#include "engine/ui/effects/Mask.h"

#include "engine/ui/RectBox.h"

namespace engine {

void Mask::OnEnabled() { RectBox::On(Owner()).parts.mask = this; }
void Mask::OnDisabled() {
    RectBox* box = RectBox::Of(Owner());
    if (box && box->parts.mask == this) box->parts.mask = nullptr;
}

}  // namespace engine
