#include "engine/ui/widgets/Entrance.h"

#include "engine/motion/TweenValue.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Style.h"

namespace engine {

CanvasGroup& Entrance::Group() { return Owner().GetOrAdd<CanvasGroup>(); }
void Entrance::OnCreated() { Group(); }

void Entrance::Show(float part) {
    // Curves that swing over their end move and grow, but no colour is brighter than bright.
    Group().alpha = glm::mix(fromAlpha_, 1.0f, std::clamp(part, 0.0f, 1.0f));
    if (fromScale_ != 1) Owner().SetLocalScale(scale_ * glm::mix(fromScale_, 1.0f, part));
    const float below = rise_ * (1 - part);
    if (below != below_) Owner().SetLocalPosition(Owner().LocalPosition() + Vec3(0, below_ - below, 0));
    below_ = below;
}

void Entrance::OnDisabled() {
    tween_.Kill();
    if (!std::exchange(moving_, false)) return;
    Show(1);
    if (leaving_) Group().interactable = true;  // it was stopped on its way out
}

void Entrance::Arrive() {
    OnDisabled();
    leaving_ = false;
    const StyleMove& move = TheStyle().Move(comes);
    scale_ = Owner().LocalScale();
    fromScale_ = move.scale, fromAlpha_ = move.alpha, rise_ = move.rise;
    moving_ = true;
    TweenOf<float> tween(*this, [] { return 0.0f; }, [this](const float& part) { Show(part); }, 1, move.seconds);
    tween.SetEase(move.ease).SetDelay(delay).SetUnscaled().OnComplete({*this, [this] {
                                                                           moving_ = false;
                                                                           arrived();
                                                                       }});
    tween_ = tween;
    Show(0);
}

void Entrance::Leave() { Go(false); }
void Entrance::LeaveForGood() { Go(true); }
void Entrance::Go(bool forGood) {
    if (std::exchange(leaving_, true)) return;
    OnDisabled();
    const StyleMove& move = TheStyle().Move(goes);
    scale_ = Owner().LocalScale();
    fromScale_ = move.scale, fromAlpha_ = move.alpha, rise_ = move.rise;
    moving_ = true;
    Group().interactable = false;
    TweenOf<float> tween(*this, [] { return 1.0f; }, [this](const float& part) { Show(part); }, 0, move.seconds);
    tween.SetEase(move.ease).SetUnscaled().OnComplete({*this, [this, forGood] {
                                                           const Ref<Entrance> alive = this;
                                                           Group().interactable = true;
                                                           Owner().SetActive(false);
                                                           if (alive) left();
                                                           if (alive && forGood) Destroy(Owner());
                                                       }});
    tween_ = tween;
}

}  // namespace engine
