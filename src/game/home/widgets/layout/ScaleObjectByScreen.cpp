#include "game/home/widgets/layout/ScaleObjectByScreen.h"

#include "engine/draw/Screen.h"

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

}  // namespace game
