#include "game/home/widgets/LayoutHelpers.h"

#include "engine/draw/Screen.h"
#include "engine/motion/animators/Animator.h"

namespace game {
namespace {

float ScreenRatio() { return engine::TheScreen().Size().x / engine::TheScreen().Size().y; }

}  // namespace

void ScaleObjectByScreen::Init() {
    if (ScreenRatio() <= 9 / 16.f) Owner().SetLocalScale(vec_9_18);
}

void ScaleObjectByScreen::InitFullScale() {
    for (const auto& [ratio, scale] :
         {std::pair(9 / 18.f, vec_9_18), {3 / 4.f, vec_3_4}, {2 / 3.f, vec_2_3}, {9 / 19.f, vec_9_19}}) {
        if (std::abs(ratio / ScreenRatio() - 1) <= 0.01f) return Owner().SetLocalScale(scale);
    }
    Owner().SetLocalScale(vec_9_16);
}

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
