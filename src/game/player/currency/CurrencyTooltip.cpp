#include "game/player/currency/CurrencyTooltip.h"

#include "engine/ui/UiTweens.h"

namespace game {

using namespace engine;

Entity* CurrencyTooltip::ParentObject() const { return Owner().Parent(); }

void CurrencyTooltip::Setup(Entity& parent, TooltipOrientation orientation, Vec3 positionOffset) {
    using enum TooltipOrientation;
    const Vec3 mirror(orientation == TopToRight || orientation == BottomToRight ? -1 : 1,
                      orientation == TopToLeft || orientation == TopToRight ? -1 : 1, 1);
    Owner().SetParent(&parent, Pose::KeepLocal);
    Owner().SetSiblingIndex(parent.ChildCount());
    RectBox::Need(Owner()).SetAnchoredPosition(Vec2(positionOffset));
    Owner().SetLocalScale(mirror);
    _tooltipText->Owner().SetLocalScale(mirror);  // twice mirrored, the text reads right
}

void CurrencyTooltip::SetMessage(std::string message, Color textColor) const {
    _tooltipText->SetText(std::move(message));
    _tooltipText->color = textColor;
}

void CurrencyTooltip::Show() {
    fade_.Kill();
    _canvasGroup->alpha = 1;
    displayElapsedTime_ = 0;
    isShowing_ = true;
    Owner().SetActive(false);  // its entrance plays again
    Owner().SetActive(true);
}

void CurrencyTooltip::Hide() {
    constexpr double kFade = 0.2;
    if (!isPersistent_) return Destroy(Owner());
    if (!std::exchange(isShowing_, false)) return;
    fade_ = FadeTo(*_canvasGroup, 0, kFade).OnComplete({*this, [this] { Owner().SetActive(false); }});
}

void CurrencyTooltip::OnFrame() {
    if (isShowing_ && (displayElapsedTime_ += TheClock().delta) >= _displayDuration) Hide();
}

}  // namespace game
