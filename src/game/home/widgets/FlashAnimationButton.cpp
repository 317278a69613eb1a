#include "game/home/widgets/FlashAnimationButton.h"

#include "engine/motion/Sequence.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"

namespace game {

void FlashAnimationButton::MenuContext() {
    if (!mainAnm) mainAnm = Owner().Get<engine::Image>();
    if (listImage.empty()) return;
    mainAnm->sprite = listImage.front();
    EndRoutines();
    Start(Glint());
}

engine::Routine FlashAnimationButton::Glint() {
    co_await engine::EndOfFrame();
    if (timeDelayFlash > 0) co_await engine::Seconds(timeDelayFlash);
    for (;;) {
        co_await engine::Seconds(timeLoopFlash);
        for (std::size_t i = 0; i < listImage.size(); ++i) {
            mainAnm->sprite = listImage[i];
            if (i == 1 && itemScale)
                engine::Sequence()
                    .Append(engine::ScaleTo(*itemScale, scaleValue, timeScaling))
                    .Append(engine::ScaleTo(*itemScale, 1, timeScaling));
            co_await engine::Seconds(changeImgValue);
        }
    }
}

}  // namespace game
