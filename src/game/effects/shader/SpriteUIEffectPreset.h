// What the sprite shader can do, and how that is said to a material.
#pragma once
#include "engine/draw/Texture.h"
#include "engine/draw/material/Material.h"

namespace engine {
// Forward declarations are enough, because this header uses both classes only through a pointer or
// a reference; code that needs their members has to include the full types.
class Sprite;
class SpriteRenderer;
}  // namespace engine

namespace game {

enum class ToneFilter : int { None, Grayscale, Sepia, Negative, Retro, Posterize };
// The enumerators are spelled out a second time for the description, so a new one has to be added
// to both lists. The same holds for the other described enums below.
DESCRIBED_ENUM(ToneFilter, None, Grayscale, Sepia, Negative, Retro, Posterize)

enum class ColorFilter : int {
    None,
    Multiply,
    Additive,
    Subtractive,
    Replace,
    MultiplyLuminance,
    MultiplyAdditive,
    HsvModifier,
    Contrast
};
DESCRIBED_ENUM(ColorFilter, None, Multiply, Additive, Subtractive, Replace, MultiplyLuminance, MultiplyAdditive,
               HsvModifier, Contrast)

enum class GradationColorFilter : int {
    // These seven have the same numbers as the first seven of ColorFilter, 0 to 6, with
    // HsvModifier (7) and Contrast (8) left out. Inserting a value into one enum alone would end
    // that match.
    None,
    Multiply,
    Additive,
    Subtractive,
    Replace,
    MultiplyLuminance,
    MultiplyAdditive
};
DESCRIBED_ENUM(GradationColorFilter, None, Multiply, Additive, Subtractive, Replace, MultiplyLuminance,
               MultiplyAdditive)

enum class SamplingFilter : int {
    None,
    BlurFast,
    BlurMedium,
    BlurDetail,
    Pixelation,
    RgbShift,
    EdgeLuminance,
    EdgeAlpha
};
DESCRIBED_ENUM(SamplingFilter, None, BlurFast, BlurMedium, BlurDetail, Pixelation, RgbShift, EdgeLuminance, EdgeAlpha)

enum class TransitionFilter : int { None, Fade, Cutoff, Dissolve, Shiny, Mask, Melt, Burn, Pattern, Blaze };
DESCRIBED_ENUM(TransitionFilter, None, Fade, Cutoff, Dissolve, Shiny, Mask, Melt, Burn, Pattern, Blaze)

enum class TargetMode : int { None, Hue, Luminance };
DESCRIBED_ENUM(TargetMode, None, Hue, Luminance)

enum class EdgeMode : int { None, Plain, Shiny };
DESCRIBED_ENUM(EdgeMode, None, Plain, Shiny)

enum class PatternArea : int { All, Inner, Edge };
// There is no None here: All is the zero value, while a preset starts with Inner.
DESCRIBED_ENUM(PatternArea, All, Inner, Edge)

enum class GradationMode : int {
    None,
    Horizontal,
    HorizontalGradient,
    Vertical,
    VerticalGradient,
    Radial,
    // An alias, not a mode of its own: both names are 5, so they compare equal and cannot both be
    // cases of one switch. Counting goes on from there, which makes RadialDetail 6 and
    // RadialGradient 12.
    RadialFast = Radial,
    RadialDetail,
    DiagonalToRightBottom,
    DiagonalToLeftBottom,
    Angle,
    AngleGradient,
    Diagonal,
    RadialGradient
};
DESCRIBED_ENUM(GradationMode, None, Horizontal, HorizontalGradient, Vertical, VerticalGradient, Radial, RadialFast,
               RadialDetail, DiagonalToRightBottom, DiagonalToLeftBottom, Angle, AngleGradient, Diagonal,
               RadialGradient)

enum class DetailFilter : int { None, Masking, Multiply, Additive, Replace, MultiplyAdditive, Subtractive };
// The order differs from ColorFilter, so a cast between the two changes the meaning: Subtractive
// is 6 here and 3 there, where 6 is MultiplyAdditive.
DESCRIBED_ENUM(DetailFilter, None, Masking, Multiply, Additive, Replace, MultiplyAdditive, Subtractive)

enum class BlendType : int { Custom, AlphaBlend, Multiply, Additive, SoftAdditive, MultiplyAdditive };

// Unused in the game.
struct BlendTypeConverter {
    using Factors = std::pair<engine::BlendFactor, engine::BlendFactor>;  // of the source, of the destination
    static Factors Convert(BlendType type, Factors custom);
    static BlendType Convert(Factors factors);
};

// All parameters of the shader. In each group a mode chooses a variant of it, and the values feed that.
struct SpriteUIEffectPreset {
    using Color = engine::Color;
    using Vec2 = engine::Vec2;

    // With these defaults the result is source + destination * (1 - source alpha), the usual blend
    // for colours already multiplied by their alpha. For example, a source of 0.5 with alpha 0.5
    // over a destination of 1 gives 0.5 + 1 * 0.5 = 1.
    engine::BlendFactor srcBlend = engine::BlendFactor::One, dstBlend = engine::BlendFactor::OneMinusSrcAlpha;

    // The leading mode of this group and of each later one starts at None, so a default preset
    // selects no effect although its other values, such as a transitionRate of 0.5, are already
    // filled in.
    ToneFilter toneFilter = ToneFilter::None;
    float toneIntensity = 1;

    ColorFilter colorFilter = ColorFilter::None;
    float colorIntensity = 1;
    Color colorValue;
    bool colorGlow = false;

    SamplingFilter samplingFilter = SamplingFilter::None;
    float samplingIntensity = 0.5f, samplingWidth = 1;

    TransitionFilter transitionFilter = TransitionFilter::None;
    float transitionRate = 0.5f;
    bool transitionReverse = false;
    engine::Ref<engine::Texture> transitionTexture;  // its alpha says what goes first
    Vec2 transitionTextureScale{1}, transitionTextureOffset{0}, transitionTextureSpeed{0};
    float transitionWidth = 0.2f, transitionSoftness = 0.2f;
    Vec2 transitionRange{0, 1};
    // Takes the full ColorFilter, so HsvModifier and Contrast can be chosen here, which
    // gradationColorFilter cannot express.
    ColorFilter transitionColorFilter = ColorFilter::MultiplyAdditive;
    Color transitionColor{0, 0.5f, 1, 1};
    bool transitionColorGlow = false, transitionPatternReverse = false;
    float transitionAutoPlaySpeed = 0;

    TargetMode targetMode = TargetMode::None;  // confines all effects to colours like one
    Color targetColor;
    float targetRange = 0.1f, targetSoftness = 0.5f;

    EdgeMode edgeMode = EdgeMode::None;
    float edgeWidth = 0.5f;
    ColorFilter edgeColorFilter = ColorFilter::Replace;
    Color edgeColor;
    bool edgeColorGlow = false;
    float edgeShinyRate = 0.5f, edgeShinyWidth = 0.5f, edgeShinyAutoPlaySpeed = 1;
    PatternArea patternArea = PatternArea::Inner;

    GradationMode gradationMode = GradationMode::None;
    float gradationIntensity = 1;
    GradationColorFilter gradationColorFilter = GradationColorFilter::Multiply;
    Color gradationColor1, gradationColor2, gradationColor3, gradationColor4;
    engine::Ref<engine::Texture> gradationTexture;
    float gradationOffset = 0, gradationScale = 1, gradationRotation = 0;

    DetailFilter detailFilter = DetailFilter::None;
    float detailIntensity = 1;
    Vec2 detailThreshold{0, 1};
    Color detailColor;
    engine::Ref<engine::Texture> detailTexture;
    Vec2 detailTextureScale{1}, detailTextureOffset{0}, detailTextureSpeed{0};

    void ClampToRanges();
    bool IsAngled() const {
        return gradationMode == GradationMode::Angle || gradationMode == GradationMode::AngleGradient;
    }
    // RadialFast needs no test of its own, since it has the same value as Radial.
    bool IsRadialGradation() const {
        return gradationMode == GradationMode::Radial || gradationMode == GradationMode::RadialGradient;
    }
    float GetGradationRotation() const;  // what the mode makes of it
    int GetGradationKeywordIndex() const;
    bool ShowsGradient() const;  // a mode or a filter reads a row of colours

    // `gradient` stands in for a missing gradation texture.
    void WriteTo(engine::Material& material, const engine::Sprite* sprite, const engine::Texture* gradient) const;
    // Lays gradations and transitions over the whole of what the renderer shows.
    void WriteMatricesTo(engine::Material& material, const engine::SpriteRenderer& renderer,
                         float transitionRotation) const;

    // Compares every field with its own ==, floats exactly, and SpriteUIEffectReplica::SetPreset
    // relies on it to skip a preset it already has. A field that is NaN makes a preset unequal
    // even to its own copy.
    friend bool operator==(const SpriteUIEffectPreset&, const SpriteUIEffectPreset&) = default;
    // A new field takes part in the comparison above by itself, but in this list only once it is
    // named here.
    DESCRIBED(SpriteUIEffectPreset, srcBlend, dstBlend, toneFilter, toneIntensity, colorFilter, colorIntensity,
              colorValue, colorGlow, samplingFilter, samplingIntensity, samplingWidth, transitionFilter, transitionRate,
              transitionReverse, transitionTexture, transitionTextureScale, transitionTextureOffset,
              transitionTextureSpeed, transitionWidth, transitionSoftness, transitionRange, transitionColorFilter,
              transitionColor, transitionColorGlow, transitionPatternReverse, transitionAutoPlaySpeed, targetMode,
              targetColor, targetRange, targetSoftness, edgeMode, edgeWidth, edgeColorFilter, edgeColor, edgeColorGlow,
              edgeShinyRate, edgeShinyWidth, edgeShinyAutoPlaySpeed, patternArea, gradationMode, gradationIntensity,
              gradationColorFilter, gradationColor1, gradationColor2, gradationColor3, gradationColor4,
              gradationTexture, gradationOffset, gradationScale, gradationRotation, detailFilter, detailIntensity,
              detailThreshold, detailColor, detailTexture, detailTextureScale, detailTextureOffset, detailTextureSpeed)
};

}  // namespace game
