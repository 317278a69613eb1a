#include "game/songlists/card/SongCardDecorations.h"

#include "engine/draw/Sprite.h"
#include "engine/draw/material/Material.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RectBox.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/config/features/FeatureConfig.h"
#include "game/kit/Singleton.h"
#include "game/kit/logging/LogV2.h"
#include "game/songlists/card/HighScoreText.h"
#include "game/songlists/list/CellView.h"

namespace game {

using namespace engine;

namespace {

void FadeImage(Image& image, float alpha) {
    image.Owner().SetActive(alpha > 0);
    image.SetAlpha(alpha);
}

}  // namespace

void SongCardAnimation::OnCreated() {
    for (IEasedAnimatable* part : Owner().GetAllBelow<IEasedAnimatable>(Inactive::Include))
        easedAnimatables_.emplace_back(part);
    if (auto* cell = Owner().Get<CellView>()) cell->OnExpandProgress += {this, &SongCardAnimation::OnProgress};
    OnProgress(0);
}

// The progress is the card's height over its full height, so it begins near 0.8: the tenth power spreads that out.
void SongCardAnimation::OnProgress(float progress) {
    const float eased = std::pow(progress, 10.0f);
    for (const Ref<CanvasGroup>& group : _canvasGroups) {
        if (group) group->alpha = eased;
    }
    for (const Ref<Image>& image : _fadeImages) {
        if (image) FadeImage(*image, eased);
    }
    for (const Ref<Label>& text : _texts) {
        if (text) text->SetAlpha(eased);
    }
    for (const Ref<IEasedAnimatable>& part : easedAnimatables_) {
        if (part) part->ApplyEased(eased);
    }
}

void TextColorLerp::OnCreated() {
    if (!Owner().Get<Label>()) LogV2::LogWarning("Text component not found!");
}

void TextColorLerp::Paint() const {
    Label* label = Owner().Get<Label>();
    if (label && Enabled()) label->color = Mix(colorFrom, colorTo, std::clamp(ratio, 0.0f, 1.0f));
}

void TextColorLerp::ApplyEased(float eased) {
    if (Enabled()) ratio = std::clamp(eased, 0.0f, 1.0f);
    Paint();
}

void TextColorLerp::SetColorFrom(Color color) {
    colorFrom = color;
    if (!original_) original_ = {colorFrom, colorTo};
    Paint();
}

void TextColorLerp::SetColorTo(Color color) {
    colorTo = color;
    Paint();
}

void TextColorLerp::ResetColors() {
    if (original_) std::tie(colorFrom, colorTo) = *original_;
    Paint();
}

void SongCardHighlightKpop::OnCreated() {
    if (!songCardUGui || !Singleton::FeatureConfig().CustomUIKpop.IsEnabled()) return;
    songCardUGui->OnExpandProgress += {*this, [this](float progress) {
                                           if (uiHighlightKpop) FadeImage(*uiHighlightKpop, progress);
                                       }};
}

void SongCardBG::SetBGType(SongCardBGType type) {
    if (const Ref<Sprite>* sprite = _bgSprites.Find(type); sprite && _bgImage) _bgImage->sprite = *sprite;
}

void SongCardCoverMaskHelper::OnCreated() {
    if (_image && _material) _image->material = _material;
}

void SongCardCoverMaskHelper::OnLateFrame() {
    if (!_isAutoUpdate || !_image || !_material) return;
    const Vec2 size = _image->Box().Size();
    if (std::exchange(lastSize_, size) != size) _image->OwnMaterial().Set("_RectSize", Vec4(size, 0, 0));
}

void ParallaxImage::OnCreated() {
    initialPosition_ = RectBox::Need(Owner()).AnchoredPosition();
    if (auto* cell = Owner().GetAbove<CellView>())
        cell->OnSetupCellViewComplete += {this, &ParallaxImage::ApplyParallax};
}

void ParallaxImage::OnFirstFrame() {
    scrollRect_ = Owner().GetAbove<ScrollView>();
    if (scrollRect_) scrollRect_->moved += {*this, [this](Vec2) { ApplyParallax(); }};
}

// In pixels of the canvas. The line lies above the middle of the screen, where the eye rests on a list.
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
