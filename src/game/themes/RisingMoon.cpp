#include "game/themes/RisingMoon.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/motion/PictureTweens.h"
#include "engine/motion/TweenValue.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/player/inventory/Counter.h"

namespace game {

void RisingMoon::OnCreated() { place_ = Owner().LocalPosition(); }

void RisingMoon::OnFrame() {
    const auto* play = GamePlayCore::GetInstance(false);
    const bool isUp = !play || play->isPlaying || TheCounter().time_played > 0;
    if (std::exchange(isUp_, isUp) == isUp) return;
    auto& picture = *Owner().Get<engine::SpriteRenderer>();
    picture.SetEnabled(isUp);
    if (!isUp) return;
    Owner().SetLocalPosition(place_ - engine::Vec3(0, height, 0));
    engine::MoveLocalTo(Owner(), place_, seconds).SetEase(engine::Ease::OutSine);
    engine::FadeTo(picture, 1, seconds).From(0);
}

}  // namespace game
