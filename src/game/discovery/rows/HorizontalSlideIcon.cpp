#include "game/discovery/rows/HorizontalSlideIcon.h"

#include "engine/base/types/Type.h"

namespace game {

void HorizontalSlideIcon::UpdateProgress(float progress) {
    const std::size_t place = progress <= 0.15f ? 0 : progress < 0.85f ? 1 : 2;
    if (_slideIcon->SiblingIndex() != place) _slideIcon->SetSiblingIndex(place);
}

}  // namespace game
