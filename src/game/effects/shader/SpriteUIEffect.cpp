/*
 * Puts a material with the effect shader on the sprite's renderer and keeps it in step with the
 * look. Setters change the look and merely mark the effect and its replicas dirty; OnLateFrame
 * then writes once, however many changes came before. Values hang on the look and the sprite,
 * matrices on the sprite's size too, and SpriteUIEffectPreset does the actual writing.
 */
#include "game/effects/shader/SpriteUIEffect.h"

#include "engine/base/Log.h"
#include "engine/base/math/Numbers.h"
#include "engine/draw/Gpu.h"
#include "game/effects/Showing.h"
#include "game/effects/shader/SpriteUIEffectReplica.h"

namespace game {
namespace {

constexpr const char* kShader = "Custom/SpriteUIEffect";
constexpr int kGradientWidth = 256;
constexpr float kSameDistance = 0.00001f;

}  // namespace

void SpriteEffectMaterial::OnEnabled() {
    renderer_ = Owner().Get<engine::SpriteRenderer>();
    if (!renderer_) return;
    engine::Material& material = engine::Material::Make(kShader);
    if (!material.GetShader()) {
        engine::LogError("[SpriteUIEffect] Shader 'Custom/SpriteUIEffect' not found.");
        // Leaves material_ unset, so the renderer keeps the material it had.
        return material.Destroy();
    }
    // The old material is kept in previous_, as OnDisabled has to hand it back.
    previous_ = std::exchange(renderer_->material, material_ = &material);
    if (previous_) material.picture = previous_->picture;
    // The new material holds no values of the look yet, so the next late frame must write them
    // all.
    dirty_ = true;
}

void SpriteEffectMaterial::Rehearse() {
    const auto* renderer = Owner().Get<engine::SpriteRenderer>();
    if (!renderer || !engine::TheGpu().Ready()) return;
    // A throwaway material gets the real values, as these switch on the keywords that choose the
    // shader's variant.
    engine::Material& material = engine::Material::Make(kShader);
    WriteValues(material, *renderer);
    engine::TheGpu().Rehearse(material);
    material.Destroy();
}

void SpriteEffectMaterial::OnDisabled() {
    if (!material_) return;
    if (renderer_) renderer_->material = previous_;
    material_->Destroy();
}

void SpriteEffectMaterial::OnLateFrame() {
    if (!material_ || !renderer_) return;
    // The exchange stores the current sprite and returns the one last written, so one line both
    // compares and remembers.
    const bool isOtherSprite = std::exchange(writtenSprite_, renderer_->sprite) != renderer_->sprite;
    const bool isOtherSize = std::exchange(writtenSize_, renderer_->Size()) != renderer_->Size();
    // The exchange stands first, so the flag is cleared even when the sprite has changed as well.
    const bool writesAll = std::exchange(dirty_, false) || isOtherSprite;
    if (writesAll) WriteValues(*material_, *renderer_);
    // A new size alone needs just the matrices, which spares writing all the values.
    if (writesAll || isOtherSize) WriteMatrices(*material_, *renderer_);
}

bool SpriteUIEffect::IsSame(float a, float b) { return engine::NearlyEqual(a, b); }

bool SpriteUIEffect::IsSame(engine::Color a, engine::Color b) { return Distance(a, b) < kSameDistance; }

void SpriteUIEffect::Changed() {
    SetDirty();
    for (const auto& replica : replicas_) {
        if (replica) replica->SetDirty();
    }
}

void SpriteUIEffect::LoadPreset(SpriteUIEffectPreset preset) {
    // Clamped before the comparison, so a value that clamps to the present one doesn't count as a
    // change.
    preset.ClampToRanges();
    if (std::exchange(look, preset) != preset) Changed();
}

void SpriteUIEffect::SetTransitionRotation(float degrees) {
    degrees = std::clamp(degrees, 0.0f, 360.0f);
    if (IsSame(degrees, transitionRotation_)) return;
    transitionRotation_ = degrees;
    Changed();
}

void SpriteUIEffect::SetRate(float rate, int mask) {
    using P = SpriteUIEffectPreset;
    // Groups outside the mask or not in use are skipped. Each Set only marks the effect dirty, so
    // driving several groups still costs one write.
    const auto drive = [&](int group, bool inUse, float P::* parameter, float value) {
        if ((mask & group) != 0 && inUse) Set(parameter, value);
    };
    drive(CullingMask::Tone, look.toneFilter != ToneFilter::None, &P::toneIntensity, rate);
    drive(CullingMask::Color, look.colorFilter != ColorFilter::None, &P::colorIntensity, rate);
    drive(CullingMask::Sampling, look.samplingFilter != SamplingFilter::None, &P::samplingIntensity, rate);
    drive(CullingMask::Transition, look.transitionFilter != TransitionFilter::None, &P::transitionRate, rate);
    // Stretches the rate from 0..1 to the offset's -1..1: a rate of 0.25 gives -0.5.
    drive(CullingMask::GradiationOffset, look.gradationMode != GradationMode::None, &P::gradationOffset, 2 * rate - 1);
    // Clamped here because ClampToRanges wraps angles: a rate of 1.25 stops at 360 instead of
    // passing 450 on.
    drive(CullingMask::GradiationRotation, look.IsAngled(), &P::gradationRotation, 360 * Clamp01(rate));
    drive(CullingMask::EdgeShiny, look.edgeMode == EdgeMode::Shiny, &P::edgeShinyRate, rate);
}

void SpriteUIEffect::RegisterReplica(SpriteUIEffectReplica& replica) {
    // Taking it out first keeps a replica from being listed twice.
    UnregisterReplica(replica);
    replicas_.emplace_back(&replica);
}

void SpriteUIEffect::UnregisterReplica(SpriteUIEffectReplica& replica) {
    std::erase_if(replicas_, [&](const auto& one) { return one.Get() == &replica; });
}

// Made once, as only data sets the gradient.
const engine::Texture& SpriteUIEffect::BakedGradient() {
    if (baked_) return *baked_;
    engine::Pixels row(kGradientWidth, 1);
    for (int x = 0; x < kGradientWidth; ++x) {
        // Dividing by 255 rather than 256 makes the first pixel sample 0 and the last exactly 1.
        const engine::Color c = gradationGradient.At(static_cast<float>(x) / (kGradientWidth - 1));
        std::ranges::transform(std::array{c.r, c.g, c.b, c.a}, row.At(x, 0), [](float channel) {
            // Channels are clamped first, as a value above 1 wouldn't fit in a byte.
            return static_cast<std::uint8_t>(std::nearbyint(Clamp01(channel) * 255));
        });
    }
    baked_ = &engine::Texture::Make(std::move(row), "gradient");
    baked_->SetRepeats(true);
    return *baked_;
}

void SpriteUIEffect::WriteValues(engine::Material& material, const engine::SpriteRenderer& renderer) {
    // The gradient is baked only when the look needs one and brings no texture of its own.
    look.WriteTo(material, renderer.sprite.Get(),
                 look.ShowsGradient() && !look.gradationTexture ? &BakedGradient() : nullptr);
}

void SpriteUIEffect::WriteMatrices(engine::Material& material, const engine::SpriteRenderer& renderer) {
    look.WriteMatricesTo(material, renderer, transitionRotation_);
}

void SpriteUIEffect::OnDestroyed() {
    if (baked_) baked_->Destroy();
}

}  // namespace game
