#include "game/tiles/older/EventBoxes.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/TweenValue.h"
#include "engine/motion/animators/Animator.h"
#include "game/player/GlobalService.h"
#include "game/themes/variants/Decor.h"

namespace game {

void BoxAnimation::PlayAnm() {
    flying_.End();
    flying_ = Start(Fly());
}

engine::Routine BoxAnimation::Fly() {
    constexpr double kUntilItEnds = 1.2;  // seconds
    canPlay = false;
    engine::MoveLocalTo(Owner(), place, seconds);
    engine::ScaleTo(Owner(), size, seconds).From(engine::Vec3(0));
    co_await engine::Seconds(kUntilItEnds);
    EndAnim();
}

void BoxAnimation::EndAnim() {
    canPlay = true;
    engine::TheTweens().Kill(Owner());
    Owner().SetLocalScale(engine::Vec3(0));
}

void EventBoxInGameController::PlayAnimation(engine::Vec3 startPos) const {
    const auto free = std::ranges::find_if(listAnm, [](const auto& box) { return box->canPlay; });
    BoxAnimation& box = free == listAnm.end() ? *listAnm.at(0) : **free;
    box.Owner().SetPosition(startPos);
    box.PlayAnm();
    PlayClip(showBoxCollected);
    const auto boxes = static_cast<std::size_t>(GlobalService::Instance().boxEventInGame);
    text->sprite = sps.at(boxes < sps.size() ? boxes : 1);
}

}  // namespace game
