/*
 * Builds tweens for sprites, texts, cameras and materials out of a getter, a setter, an end value
 * and a length in seconds. The getters and setters refer to the object itself, not to a copy, so
 * they may only be called while it lives.
 */
#pragma once
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/TextRenderer.h"
#include "engine/draw/material/Material.h"
#include "engine/motion/TypedText.h"

namespace engine {

// Ways to move what cameras show. For canvases see engine/ui/UiTweens.h.
inline TweenOf<float> FadeTo(SpriteRenderer& sprite, float alpha, double seconds) {
    // Writes the alpha alone, so the other channels may change meanwhile.
    return {sprite, [&] { return sprite.color.a; }, [&](const float& a) { sprite.color.a = a; }, alpha, seconds};
}
inline TweenOf<Color> ColorTo(SpriteRenderer& sprite, Color color, double seconds) {
    // Writes all four channels, alpha included, so beside a FadeTo() on the same sprite the one
    // that writes last sets the alpha.
    return {sprite, [&] { return sprite.color; }, [&](const Color& c) { sprite.color = c; }, color, seconds};
}
inline TweenOf<float> FadeTo(TextRenderer& text, float alpha, double seconds) {
    return {text, [&] { return text.style.color.a; }, [&](const float& a) { text.style.color.a = a; }, alpha, seconds};
}
inline TweenOf<int> TypeText(TextRenderer& shown, std::string text, double seconds) {
    return TypeText(shown, [&](std::string part) { shown.text = std::move(part); }, std::move(text), seconds);
}
inline TweenOf<float> ZoomTo(Camera& camera, float orthographicSize, double seconds) {
    return {camera, [&] { return camera.orthographicSize; }, [&](const float& s) { camera.orthographicSize = s; },
            orthographicSize, seconds};
}

// A material's value: a number, colour or vector.
inline TweenOf<float> TweenMaterial(Material& m, std::string value, float end, double seconds) {
    // The name is captured by copy because the parameter ends with this call, while the tween asks
    // for it later.
    return {m, [&m, value] { return m.Number(value); }, [&m, value](const float& v) { m.Set(value, v); }, end, seconds};
}
inline TweenOf<Color> TweenMaterial(Material& m, std::string value, Color end, double seconds) {
    return {m, [&m, value] { return m.GetColor(value); }, [&m, value](const Color& v) { m.Set(value, v); }, end,
            seconds};
}
inline TweenOf<Vec4> TweenMaterial(Material& m, std::string value, Vec4 end, double seconds) {
    return {m, [&m, value] { return m.Vector(value); }, [&m, value](const Vec4& v) { m.Set(value, v); }, end, seconds};
}

}  // namespace engine
