#include "game/songlists/commerce/VisualButtonAlbum.h"

namespace game {

using namespace engine;

void VisualButtonAlbum::OnPointerUp(const PointerEvent&) {
    if (touchCallback && !std::exchange(isClicked_, true)) touchCallback();
}

}  // namespace game
