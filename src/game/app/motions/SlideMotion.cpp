/*
 * Moves a panel in a straight line between rest, at zero, and a place its subclass names. Reset
 * puts it at the start of a motion, and Slide drives it from there on the timer of TimedMotion.
 */
#include "game/app/motions/SlideMotion.h"

#include "engine/ui/Canvas.h"

namespace game {

engine::Vec2 SlideMotion::Room() const {
    const engine::Canvas* canvas = engine::Canvas::Of(Owner());
    return canvas ? engine::RectBox::Need(canvas->Owner()).Size() : engine::Vec2(0);
}

void SlideMotion::Reset(AnimType type) {
    // A slide still running would move the panel away again with its next step.
    Stop();
    const engine::Vec2 place = type == AnimType::SHOW        ? Outside()
                               : type == AnimType::SHOW_BACK ? Behind()
                                                             : engine::Vec2(0);
    engine::RectBox::On(Owner()).SetAnchoredPosition(place);
}

void SlideMotion::Slide(engine::Vec2 from, engine::Vec2 to) {
    RunEvenly([=, this](float part) { engine::RectBox::On(Owner()).SetAnchoredPosition(glm::mix(from, to, part)); });
}

}  // namespace game
