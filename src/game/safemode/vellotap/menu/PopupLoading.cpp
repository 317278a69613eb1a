#include "game/safemode/vellotap/menu/PopupLoading.h"

#include "engine/motion/TweenValue.h"

namespace game::vellotap {

void PopupLoading::OnEnabled() {
    _rotateTween = engine::TurnBy(*_iconLoading, {0, 0, -360}, 2).SetEase(engine::Ease::Linear).SetLoops(-1);
}

}  // namespace game::vellotap
