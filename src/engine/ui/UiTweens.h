#pragma once
#include "engine/motion/TypedText.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace engine {

// Ways to move what is on a canvas; MoveTo, ScaleTo and the others of objects work, too.
inline TweenOf<float> FadeTo(CanvasGroup& group, float alpha, double seconds) {
    return {group, [&] { return group.alpha; }, [&](const float& a) { group.alpha = a; }, alpha, seconds};
}
inline TweenOf<float> FadeTo(Graphic& graphic, float alpha, double seconds) {
    return {graphic, [&] { return graphic.color.a; }, [&](const float& a) { graphic.color.a = a; }, alpha, seconds};
}
inline TweenOf<Color> ColorTo(Graphic& graphic, Color color, double seconds) {
    return {graphic, [&] { return graphic.color; }, [&](const Color& c) { graphic.color = c; }, color, seconds};
}
inline TweenOf<Vec2> SlideTo(RectBox& box, Vec2 anchoredPosition, double seconds) {
    return {box, [&] { return box.AnchoredPosition(); }, [&](const Vec2& at) { box.SetAnchoredPosition(at); },
            anchoredPosition, seconds};
}
inline TweenOf<Vec2> SizeTo(RectBox& box, Vec2 sizeDelta, double seconds) {
    return {box, [&] { return box.SizeDelta(); }, [&](const Vec2& size) { box.SetSizeDelta(size); }, sizeDelta,
            seconds};
}
// A number that rolls to another one.
inline TweenOf<int> CountTo(Label& label, int from, int to, double seconds) {
    TweenOf<int> tween(
        label, [from] { return from; }, [&](const int& number) { label.SetNumber(number); }, to, seconds);
    return tween;
}
inline TweenOf<int> TypeText(Label& label, std::string text, double seconds) {
    return TypeText(label, [&](std::string part) { label.text = std::move(part); }, std::move(text), seconds);
}
inline TweenOf<float> FillTo(Image& image, float amount, double seconds) {
    return {image, [&] { return image.fillAmount; }, [&](const float& a) { image.fillAmount = a; }, amount, seconds};
}

}  // namespace engine
