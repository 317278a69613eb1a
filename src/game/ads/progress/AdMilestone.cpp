#include "game/ads/progress/AdMilestone.h"

#include "engine/motion/Sequence.h"
#include "engine/ui/UiTweens.h"

namespace game {

void AdMilestone::MarkAsComplete(bool isCompleted, bool alreadyCompletedBefore) {
    ticking_.Kill();
    const bool isOld = isCompleted && alreadyCompletedBefore;
    icon->SetAlpha(isOld ? 0.5f : 1);
    checkmark->SetActive(isOld);
    checkmark->SetLocalScale(engine::Vec3(1));
    if (!isCompleted || isOld) return;
    engine::Sequence ticking;
    ticking.Wait(0.5).Call({*this, [this] { checkmark->SetActive(true); }});
    ticking.Append(engine::FadeTo(*icon, 0.5f, 0.5).SetEase(engine::Ease::OutSine));
    ticking.Join(engine::ScaleTo(*checkmark, 1, 0.5).From(engine::Vec3(5)).SetEase(engine::Ease::OutBack, 2));
    ticking_ = ticking.SetUnscaled().SetTarget(*this);
}

}  // namespace game
