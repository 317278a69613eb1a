#include "game/app/motions/SlideMotion.h"

#include "engine/motion/TweenValue.h"
#include "engine/ui/Canvas.h"
#include "game/app/stack/SSSceneManager.h"

namespace game {

engine::Vec2 SlideMotion::Room() const {
    const engine::Canvas* canvas = engine::Canvas::Of(Owner());
    return canvas ? engine::RectBox::Need(canvas->Owner()).Size() : engine::Vec2(0);
}

void SlideMotion::Reset(AnimType type) {
    tween_.Kill();
    const engine::Vec2 place = type == AnimType::SHOW        ? Outside()
                               : type == AnimType::SHOW_BACK ? Behind()
                                                             : engine::Vec2(0);
    engine::RectBox::On(Owner()).SetAnchoredPosition(place);
}

void SlideMotion::Slide(engine::Vec2 from, engine::Vec2 to) {
    tween_.Kill();
    engine::RectBox& box = engine::RectBox::On(Owner());
    engine::TweenOf<engine::Vec2> tween(
        box, [from] { return from; }, [&box](const engine::Vec2& at) { box.SetAnchoredPosition(at); }, to, COMMON_TIME);
    tween.SetEase(engine::Ease::Linear).SetUnscaled();
    tween_ = tween;
}

void SlideMotion::OnFirstFrame() {
    if (!SSSceneManager::Instance()) PlayShow();
}

}  // namespace game
