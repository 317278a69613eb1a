#include "game/app/motions/SSuGUIScaleAnimation.h"

#include "engine/motion/TweenValue.h"
#include "engine/ui/RectBox.h"
#include "game/app/stack/SSSceneManager.h"

namespace game {

constexpr float kWidest = 1.15f;

void SSuGUIScaleAnimation::SetScale(float scale) { Owner().SetLocalScale({scale, scale, 1}); }

void SSuGUIScaleAnimation::Reset(AnimType type) {
    tween_.Kill();
    engine::RectBox::On(Owner()).SetAnchoredPosition({0, 0});
    if (type == AnimType::SHOW) SetScale(0);
    if (type == AnimType::HIDE) SetScale(1);
}

void SSuGUIScaleAnimation::Scale(float from, float widestAt, float to) {
    tween_.Kill();
    const auto at = [=, this](const float& part) {
        SetScale(part < widestAt ? glm::mix(from, kWidest, part / widestAt)
                                 : glm::mix(kWidest, to, (part - widestAt) / (1 - widestAt)));
    };
    engine::TweenOf<float> tween(*this, [] { return 0.0f; }, at, 1, COMMON_TIME);
    tween.SetEase(engine::Ease::Linear).SetUnscaled();
    tween_ = tween;
}

void SSuGUIScaleAnimation::OnFirstFrame() {
    if (!SSSceneManager::Instance()) PlayShow();
}

}  // namespace game
