#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/kit/media/Texture2DExtensions.h"

namespace game {

// Tints objects with the colour of the picture that another one shows. Sources and targets are sprite renderers or
// graphics of the interface. A sprite is analysed only once.
class DynamicColorSync : public engine::Component {
public:
    engine::Ref<engine::Entity> SourceGameObject;
    std::array<int, 2> SampleSize{64, 64};
    ColorSampleType Mode = ColorSampleType::Average;
    int BinCountPerHue = 16, BinCountPerSatVal = 8;
    float HSVSimilarityThreshold = 0.1f;
    float MinBrightnessThreshold = 0.2f, MaxBrightnessThreshold = 0.9f;
    float LerpToWhitePercentage = 0;
    float HSVMinVPercentage = 1;  // darker colours are raised to this brightness
    std::vector<engine::Ref<engine::Entity>> ApplyToGameObjects;
    bool KeepsAlpha = false;  // targets stay as clear as they are

    void ApplyColors(float duration = 0);  // without a picture nothing changes
    void ApplyColor(engine::Color color, float duration = 0);
    DESCRIBED(DynamicColorSync, SourceGameObject, SampleSize, Mode, BinCountPerHue, BinCountPerSatVal,
              HSVSimilarityThreshold, MinBrightnessThreshold, MaxBrightnessThreshold, LerpToWhitePercentage,
              HSVMinVPercentage, ApplyToGameObjects, KeepsAlpha, ApplyColors)

private:
    std::optional<engine::Color> SampleSource() const;
    engine::Color ApplyPostProcessingFilters(engine::Color color) const;

    engine::Tween blend_;
};

}  // namespace game
