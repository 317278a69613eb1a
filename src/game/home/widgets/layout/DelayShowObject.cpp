#include "game/home/widgets/layout/DelayShowObject.h"

#include "engine/motion/animators/Animator.h"

namespace game {

engine::Routine DelayShowObject::PlayLater() {
    if (!focusAnm) focusAnm = Owner().Get<engine::Animator>();
    if (!focusAnm) co_return;
    focusAnm->SetEnabled(false);
    co_await engine::Seconds(time_delay);
    DelayShowTime();
}

void DelayShowObject::DelayShowTime() const {
    if (focusAnm) focusAnm->SetEnabled(true);
}

}  // namespace game
