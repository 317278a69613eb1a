/*
 * Turns a look into what the shader reads: blend factors, keywords, values, textures and matrices.
 * WriteTo picks the shader's variant through keywords and then fills in the values group by group,
 * including most of those the look doesn't use, so that a material can pass from one look to
 * another. WriteMatricesTo is separate because it depends on the renderer's size. ClampToRanges is
 * expected to have run before, as the writers check no ranges.
 */
#include "game/effects/shader/SpriteUIEffectPreset.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/draw/SpriteRenderer.h"
#include "game/effects/Showing.h"

namespace game {
namespace {

using engine::BlendFactor;
using engine::Mat4;
using engine::Material;
using engine::Vec3;
using engine::Vec4;

// Read in both directions by the two Convert methods, so each pair of factors may stand here once.
// Alpha blending takes the source in full, which suits colours already multiplied by their alpha.
constexpr std::pair<BlendType, BlendTypeConverter::Factors> kBlends[] = {
    {BlendType::AlphaBlend, {BlendFactor::One, BlendFactor::OneMinusSrcAlpha}},
    {BlendType::Multiply, {BlendFactor::DstColor, BlendFactor::OneMinusSrcAlpha}},
    {BlendType::Additive, {BlendFactor::One, BlendFactor::One}},
    {BlendType::SoftAdditive, {BlendFactor::OneMinusDstColor, BlendFactor::One}},
    {BlendType::MultiplyAdditive, {BlendFactor::DstColor, BlendFactor::One}}};

// These are positions, counted from 1, in the list of gradation keywords that SetKeywords passes;
// the two have to change together.
constexpr int kGradientVariant = 1, kTwoColorVariant = 2, kFourColorVariant = 3;
// Sizes below the first would make the division in WriteMatricesTo blow up; turns up to the
// second, in degrees, are treated as none.
constexpr float kThinnest = 0.0001f, kLeastTurn = 0.01f;

// The keywords are those of the modes from 1 on.
void SetKeyword(Material& material, auto mode, std::initializer_list<std::string_view> keywords) {
    // Every keyword in the list is set on or off, so that of the former mode goes out. Mode 2
    // switches on the second and clears the rest; mode 0 matches none and clears them all. The
    // order of a list must therefore follow the order of its enum.
    int index = 1;
    for (const std::string_view keyword : keywords) material.Enable(keyword, index++ == static_cast<int>(mode));
}

void SetKeywords(Material& m, const SpriteUIEffectPreset& p) {
    SetKeyword(m, p.toneFilter, {"TONE_GRAYSCALE", "TONE_SEPIA", "TONE_NEGATIVE", "TONE_RETRO", "TONE_POSTERIZE"});
    // One keyword covers all colour filters; which one it is goes to the shader as the number
    // "_ColorFilter".
    m.Enable("COLOR_FILTER", p.colorFilter != ColorFilter::None);
    SetKeyword(m, p.samplingFilter,
               {"SAMPLING_BLUR_FAST", "SAMPLING_BLUR_MEDIUM", "SAMPLING_BLUR_DETAIL", "SAMPLING_PIXELATION",
                "SAMPLING_RGB_SHIFT", "SAMPLING_EDGE_LUMINANCE", "SAMPLING_EDGE_ALPHA"});
    SetKeyword(m, p.transitionFilter,
               {"TRANSITION_FADE", "TRANSITION_CUTOFF", "TRANSITION_DISSOLVE", "TRANSITION_SHINY", "TRANSITION_MASK",
                "TRANSITION_MELT", "TRANSITION_BURN", "TRANSITION_PATTERN", "TRANSITION_BLAZE"});
    SetKeyword(m, p.edgeMode, {"EDGE_PLAIN", "EDGE_SHINY"});
    SetKeyword(m, p.detailFilter,
               {"DETAIL_MASKING", "DETAIL_MULTIPLY", "DETAIL_ADDITIVE", "DETAIL_REPLACE", "DETAIL_MULTIPLY_ADDITIVE",
                "DETAIL_SUBTRACTIVE"});
    SetKeyword(m, p.targetMode, {"TARGET_HUE", "TARGET_LUMINANCE"});
    SetKeyword(m, p.GetGradationKeywordIndex(), {"GRADATION_GRADIENT", "GRADATION_COLOR2", "GRADATION_COLOR4"});
}

// The null is written too, so a texture from an earlier look doesn't stay bound.
const engine::Texture* If(bool used, const engine::Texture* texture) { return used ? texture : nullptr; }

void WriteTransition(Material& m, const SpriteUIEffectPreset& p) {
    m.Set("_TransitionRate", p.transitionRate);
    m.Set("_TransitionReverse", p.transitionReverse);
    m.Set("_TransitionTex", If(p.transitionFilter != TransitionFilter::None, p.transitionTexture.Get()));
    // Scale goes in the first two components and offset in the last two, as in the other "_ST"
    // values.
    m.Set("_TransitionTex_ST", Vec4(p.transitionTextureScale, p.transitionTextureOffset));
    m.Set("_TransitionTex_Speed", p.transitionTextureSpeed);
    m.Set("_TransitionWidth", p.transitionWidth);
    m.Set("_TransitionSoftness", p.transitionSoftness);
    m.Set("_TransitionRange", p.transitionRange);
    m.Set("_TransitionColorFilter", static_cast<int>(p.transitionColorFilter));
    m.Set("_TransitionColor", p.transitionColor);
    m.Set("_TransitionColorGlow", p.transitionColorGlow);
    m.Set("_TransitionPatternReverse", p.transitionPatternReverse);
    m.Set("_TransitionAutoPlaySpeed", p.transitionAutoPlaySpeed);
}

void WriteEdge(Material& m, const SpriteUIEffectPreset& p) {
    m.Set("_EdgeWidth", p.edgeWidth);
    m.Set("_EdgeColorFilter", static_cast<int>(p.edgeColorFilter));
    m.Set("_EdgeColor", p.edgeColor);
    m.Set("_EdgeColorGlow", p.edgeColorGlow);
    m.Set("_EdgeShinyRate", p.edgeShinyRate);
    m.Set("_EdgeShinyWidth", p.edgeShinyWidth);
    m.Set("_EdgeShinyAutoPlaySpeed", p.edgeShinyAutoPlaySpeed);
    // With no edge the material keeps the area it had.
    if (p.edgeMode != EdgeMode::None) m.Set("_PatternArea", static_cast<int>(p.patternArea));
}

void WriteGradation(Material& m, const SpriteUIEffectPreset& p, const engine::Texture* gradient) {
    // A texture set in the look wins over the baked gradient.
    const engine::Texture* row = p.gradationTexture ? p.gradationTexture.Get() : gradient;
    // Written before row is narrowed below, since Blaze needs the gradient whatever the gradation
    // mode is.
    m.Set("_TransitionGradientTex", If(p.transitionFilter == TransitionFilter::Blaze, row));
    // Other variants must not get the baked gradient. With Blaze and a two-colour gradation, the
    // baked row goes to the transition alone, and "_GradationTex" gets the look's own texture or
    // null.
    if (p.GetGradationKeywordIndex() != kGradientVariant) row = p.gradationTexture.Get();
    m.Set("_GradationTex", If(p.gradationMode != GradationMode::None, row));
    // Halving turns the offset's range of -1..1 into -0.5..0.5 of the texture.
    m.Set("_GradationTex_ST", Vec4(p.gradationScale, p.gradationScale, p.gradationOffset / 2, 0));
    m.Set("_GradationIntensity", p.gradationIntensity);
    m.Set("_GradationColorFilter", static_cast<int>(p.gradationColorFilter));
    m.Set("_GradationColor1", p.gradationColor1);
    m.Set("_GradationColor2", p.gradationColor2);
    m.Set("_GradationColor3", p.gradationColor3);
    m.Set("_GradationColor4", p.gradationColor4);
    m.Set("_GradationRadial", p.IsRadialGradation());
}

void WriteDetail(Material& m, const SpriteUIEffectPreset& p) {
    m.Set("_DetailIntensity", p.detailIntensity);
    m.Set("_DetailThreshold", p.detailThreshold);
    m.Set("_DetailColor", p.detailColor);
    m.Set("_DetailTex", If(p.detailFilter != DetailFilter::None, p.detailTexture.Get()));
    m.Set("_DetailTex_ST", Vec4(p.detailTextureScale, p.detailTextureOffset));
    m.Set("_DetailTex_Speed", p.detailTextureSpeed);
}

Vec4 GetUVMask(const engine::Sprite* sprite) {
    // Without a texture the mask spans the whole unit square.
    if (!sprite || !sprite->GetTexture()) return {0, 0, 1, 1};
    const engine::Rect uv = sprite->Uv();
    // Stores two corners, not a corner and a size: left, bottom, right, top. For a sprite packed
    // in a larger texture this is the part that belongs to it.
    return {uv.x, uv.y, uv.Right(), uv.Top()};
}

// About the middle of the unit square.
Mat4 Turned(const Mat4& root, float degrees) {
    if (std::abs(degrees) <= kLeastTurn) return root;
    const Vec3 middle{0.5f, 0.5f, 0};
    // Applied from right to left: root brings a point into the unit square, the middle moves to
    // the origin, the turn happens, and the middle moves back. At 90 degrees (1, 0.5) becomes
    // (0.5, 1), while the middle stays where it is.
    return glm::translate(glm::rotate(glm::translate(Mat4(1), middle), glm::radians(degrees), Vec3(0, 0, 1)), -middle) *
           root;
}

}  // namespace

BlendTypeConverter::Factors BlendTypeConverter::Convert(BlendType type, Factors custom) {
    for (const auto& [known, factors] : kBlends) {
        if (known == type) return factors;
    }
    // Custom has no entry in the table, so it ends here and yields the factors passed in.
    return custom;
}

// The reverse lookup; factors that match no entry count as Custom.
BlendType BlendTypeConverter::Convert(Factors factors) {
    for (const auto& [type, known] : kBlends) {
        if (known == factors) return type;
    }
    return BlendType::Custom;
}

void SpriteUIEffectPreset::ClampToRanges() {
    // Parts of a whole, all held to 0..1 through pointers to the fields. A new field of this kind
    // has to be added to the list, or it reaches the shader unchecked.
    for (float* part : {&toneIntensity, &colorIntensity, &samplingIntensity, &transitionRate, &transitionWidth,
                        &transitionSoftness, &targetRange, &targetSoftness, &edgeWidth, &edgeShinyRate, &edgeShinyWidth,
                        &gradationIntensity, &detailIntensity}) {
        *part = Clamp01(*part);
    }
    for (float* speed : {&transitionAutoPlaySpeed, &edgeShinyAutoPlaySpeed}) *speed = std::clamp(*speed, -5.0f, 5.0f);
    samplingWidth = std::clamp(samplingWidth, 0.5f, 10.0f);
    gradationOffset = std::clamp(gradationOffset, -1.0f, 1.0f);
    // The lower bound keeps the scale above 0, which would stretch a single point of the gradient
    // over the sprite.
    gradationScale = std::clamp(gradationScale, 0.01f, 10.0f);
    // An angle goes round instead of stopping at the end of its range.
    gradationRotation = Wrapped(gradationRotation, 360);
}

// Vertical and two of the diagonal modes have a fixed turn and ignore gradationRotation; modes
// that are neither these nor angled aren't turned at all. WriteMatricesTo turns this into
// "_GradViewMatrix".
float SpriteUIEffectPreset::GetGradationRotation() const {
    using enum GradationMode;
    if (gradationMode == Vertical || gradationMode == VerticalGradient) return -90;
    if (gradationMode == DiagonalToRightBottom) return -45;
    if (gradationMode == DiagonalToLeftBottom) return 45;
    return IsAngled() ? gradationRotation : 0;
}

int SpriteUIEffectPreset::GetGradationKeywordIndex() const {
    switch (gradationMode) {
        case GradationMode::None: return 0;
        case GradationMode::HorizontalGradient:
        case GradationMode::VerticalGradient:
        case GradationMode::AngleGradient:
        case GradationMode::RadialGradient: return kGradientVariant;
        case GradationMode::Diagonal: return kFourColorVariant;
        // Any mode not named above is drawn with two colours, so a new mode that needs another
        // variant must get its own case.
        default: return kTwoColorVariant;
    }
}

bool SpriteUIEffectPreset::ShowsGradient() const {
    // Blaze takes its colours from the gradient even when there is no gradation. SpriteUIEffect
    // asks this before it bakes one.
    return transitionFilter == TransitionFilter::Blaze || GetGradationKeywordIndex() == kGradientVariant;
}

// The gradient passed in is a fallback for looks without a gradation texture, and may be null.
void SpriteUIEffectPreset::WriteTo(Material& material, const engine::Sprite* sprite,
                                   const engine::Texture* gradient) const {
    material.source = srcBlend;
    material.destination = dstBlend;
    SetKeywords(material, *this);
    material.Set("_ToneIntensity", toneIntensity);
    material.Set("_ColorFilter", static_cast<int>(colorFilter));
    material.Set("_ColorIntensity", colorIntensity);
    material.Set("_ColorValue", colorValue);
    material.Set("_ColorGlow", colorGlow);
    material.Set("_SamplingIntensity", samplingIntensity);
    material.Set("_SamplingWidth", samplingWidth);
    material.Set("_TargetColor", targetColor);
    material.Set("_TargetRange", targetRange);
    material.Set("_TargetSoftness", targetSoftness);
    WriteTransition(material, *this);
    WriteEdge(material, *this);
    WriteGradation(material, *this, gradient);
    WriteDetail(material, *this);
    // Depends on the sprite and not on the look, which is why a change of sprite has to bring a
    // full write.
    material.Set("_UVMask", GetUVMask(sprite));
}

void SpriteUIEffectPreset::WriteMatricesTo(Material& material, const engine::SpriteRenderer& renderer,
                                           float transitionRotation) const {
    if (!renderer.sprite) return;
    const Vec2 size = renderer.Size();
    // Returns before dividing by the size. The material keeps its former matrices until a later
    // call finds a larger sprite.
    if (size.x < kThinnest || size.y < kThinnest) return;
    const Mat4 root =
        glm::scale(glm::translate(Mat4(1), Vec3(renderer.sprite->Facts().pivot, 0)), Vec3(1.0f / size, 1));
    material.Set("_RootViewMatrix", root);
    // Gradation and transition each turn the same root, so either can rotate without moving the
    // other.
    material.Set("_GradViewMatrix", Turned(root, GetGradationRotation()));
    material.Set("_TransitionViewMatrix",
                 Turned(root, transitionFilter == TransitionFilter::None ? 0 : transitionRotation));
}

}  // namespace game
