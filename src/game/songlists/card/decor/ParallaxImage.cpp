#include "game/songlists/card/decor/ParallaxImage.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/songlists/list/CellView.h"

namespace game {

using namespace engine;

void ParallaxImage::OnCreated() {
    initialPosition_ = RectBox::Need(Owner()).AnchoredPosition();
    if (auto* cell = Owner().GetAbove<CellView>())
        cell->OnSetupCellViewComplete += {this, &ParallaxImage::ApplyParallax};
}

void ParallaxImage::OnFirstFrame() {
    scrollRect_ = Owner().GetAbove<ScrollView>();
    if (scrollRect_) scrollRect_->moved += {*this, [this](Vec2) { ApplyParallax(); }};
}

// How far the image is above the line on which it is not shifted, in units of the canvas. That line lies above the
// middle of the screen, where the eye rests on a list.
float ParallaxImage::AboveCenter() const {
    const Canvas* canvas = Owner().GetAbove<Canvas>();
    if (!canvas) return 0;
    const Rect screen = RectBox::Need(canvas->Owner()).Area();
    return canvas->Owner().ToLocal(Owner().Position()).y - screen.y - screen.height / 1.6f;
}

void ParallaxImage::ApplyParallax() {
    if (!scrollRect_ || !Active()) return;
    const float offset = std::clamp(AboveCenter() * _parallaxSpeed, _offsetMin, _offsetMax);
    RectBox::Need(Owner()).SetAnchoredPosition(initialPosition_ + Vec2(0, offset));
}

void ParallaxImage::ResetPosition() { RectBox::Need(Owner()).SetAnchoredPosition(initialPosition_); }

}  // namespace game
