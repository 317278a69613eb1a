/*
 * Takes one colour from the picture that the source shows, adjusts it and blends the targets
 * towards it. ApplyColors runs SampleSource, the filters and ApplyColor in that order and stops if
 * there is no colour. ApplyColor can also be called by itself, and its colour then skips the
 * filters. One blend runs at a time for each component, while sampled sprite colours are shared
 * between components.
 */
#include "game/kit/media/DynamicColorSync.h"

#include "engine/base/PerRun.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Texture.h"
#include "engine/motion/TweenValue.h"
#include "engine/ui/Image.h"
#include "engine/ui/RawImage.h"

namespace game {
namespace {

using namespace engine;

// Null for an object that is gone or shows nothing.
Color* ColorOf(const Ref<Entity>& object) {
    if (!object) return nullptr;
    // A sprite renderer comes before a graphic if an object has both. The pointer leads into the
    // component, so look it up again instead of keeping it.
    if (auto* renderer = object->Get<SpriteRenderer>()) return &renderer->color;
    auto* graphic = object->Get<Graphic>();
    return graphic ? &graphic->color : nullptr;
}

Ref<Sprite> SpriteOf(const Entity& object) {
    // A renderer without a sprite does not end the search; the image is asked next.
    if (const auto* renderer = object.Get<SpriteRenderer>(); renderer && renderer->sprite) return renderer->sprite;
    const auto* image = object.Get<Image>();
    return image ? image->sprite : nullptr;
}

}  // namespace

void DynamicColorSync::ApplyColors(float duration) {
    if (const std::optional<Color> sampled = SampleSource()) ApplyColor(ApplyPostProcessingFilters(*sampled), duration);
}

std::optional<Color> DynamicColorSync::SampleSource() const {
    if (!SourceGameObject) return {};
    const DominantColorRules rules{BinCountPerHue, BinCountPerSatVal, HSVSimilarityThreshold, MinBrightnessThreshold,
                                   MaxBrightnessThreshold};
    const auto sample = [&](const Texture& texture, const Rect& region) {
        const glm::ivec2 size(SampleSize[0], SampleSize[1]);
        return Mode == ColorSampleType::Dominant
                   ? Texture2DExtensions::SampleDominantColor(texture, size, region, rules)
                   : Texture2DExtensions::SampleAverageColor(texture, size, region, true);
    };
    if (const Ref<Sprite> sprite = SpriteOf(*SourceGameObject)) {
        // Returns before anything is cached, so a later call tries this sprite again.
        if (!sprite->GetTexture()) return {};
        using Question = std::tuple<Ref<Sprite>, ColorSampleType, std::array<int, 2>, DominantColorRules>;
        static PerRun<std::map<Question, Color>> cache;  // a list in flight asks for the same covers again and again
        // The key holds each setting that affects the result, so changing one leads to a new
        // sample. The rules count even in average mode, where they have no effect.
        const Question question{sprite, Mode, SampleSize, rules};
        if (const auto known = cache->find(question); known != cache->end()) return known->second;
        // Answers for sprites that are gone leave when a new one is added, which keeps the map
        // from growing with them.
        std::erase_if(*cache, [](const auto& answer) { return !std::get<Ref<Sprite>>(answer.first); });
        return cache->emplace(question, sample(*sprite->GetTexture(), sprite->PixelRect())).first->second;
    }
    // Raw images are sampled over the whole texture and afresh on each call.
    const auto* raw = SourceGameObject->Get<RawImage>();
    if (!raw || !raw->texture || raw->texture->IsTarget()) return {};
    return sample(*raw->texture, {0, 0, raw->texture->Size().x, raw->texture->Size().y});
}

Color DynamicColorSync::ApplyPostProcessingFilters(Color color) const {
    color = Mix(color, Color(), std::clamp(LerpToWhitePercentage, 0.0f, 1.0f));
    // The largest channel is the brightness. With a minimum of 0.6, a colour at 0.4 is set to 0.6
    // and one at 0.8 stays there; a minimum of 0 turns this off.
    return HSVMinVPercentage > 0 ? WithValue(color, std::max({color.r, color.g, color.b, HSVMinVPercentage})) : color;
}

void DynamicColorSync::ApplyColor(Color color, float duration) {
    std::vector<std::pair<Ref<Entity>, Color>> targets;
    for (const Ref<Entity>& object : ApplyToGameObjects) {
        // Starting colours are noted once, so each step mixes from them and not from the result of
        // the step before.
        if (const Color* original = ColorOf(object)) targets.emplace_back(object, *original);
    }
    // Captures copies, as the tween goes on calling this after ApplyColor has returned.
    const auto show = [targets = std::move(targets), color, keepsAlpha = KeepsAlpha](const float& part) {
        for (const auto& [object, original] : targets) {
            const Color mixed = part < 1 ? Mix(original, color, part) : color;
            // Looked up at each step, since a target may vanish during the blend. With keepsAlpha
            // the present alpha is used, so something else may fade the target meanwhile.
            if (Color* shown = ColorOf(object)) *shown = keepsAlpha ? mixed.WithAlpha(shown->a) : mixed;
        }
    };
    // Two blends would write to the same targets in turn. The new one starts from the colours the
    // old one had reached.
    blend_.Kill();
    if (duration <= 0 || !Owner().Active()) return show(1);
    blend_ = TweenOf<float>(*this, [] { return 0.0f; }, show, 1, duration).SetEase(Ease::Linear);
}

}  // namespace game
