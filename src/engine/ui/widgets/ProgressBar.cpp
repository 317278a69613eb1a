#include "engine/ui/widgets/ProgressBar.h"

#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"

namespace engine {

void ProgressBar::OnCreated() {
    isCreated_ = true;
    Set(value_);
}

void ProgressBar::Set(float value) {
    value_ = std::clamp(value, 0.0f, 1.0f);
    if (!fill || !isCreated_) return;  // a copy gets its value before its fill has its size
    auto* image = fill->Owner().Get<Image>();
    if (image && image->mode == SpriteMode::Filled) image->fillAmount = value_;
    else {
        if (roundEnds_ < 0) roundEnds_ = fill->SizeDelta().x;
        fill->SetAnchorMax({value_, fill->AnchorMax().y});
        fill->SetSizeDelta({value_ > 0 ? roundEnds_ * (1 - value_) : 0, fill->SizeDelta().y});
    }
}
Tween ProgressBar::SlideTo(float value, double seconds) {
    return TweenOf<float>(*this, [this] { return value_; }, [this](const float& v) { Set(v); }, value, seconds);
}

}  // namespace engine
