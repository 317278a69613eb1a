#pragma once
#include "game/tiles/flick/TileFlick.h"

namespace game {

class DissolveEffect;
class FlickArrowsScaling;

enum class VisualVariantType : int { Light = 0, Dark = 1 };
DESCRIBED_ENUM(VisualVariantType, Light, Dark)

// A flick tile as wide as the field.
class TileAllLaneFlick : public TileFlick {
public:
    float _scaleX = 4;  // lanes
    VisualVariantType _visualVariantType = VisualVariantType::Light;
    engine::Ref<DissolveEffect> _dissolveEffect;  // of its glass, when it was hit
    engine::Ref<FlickArrowsScaling> _flickArrowsScaling;

    void Setup(const NotePtr& note, const Place& place) override;
    void SetSize(float sizeX, float sizeY) override;
    void SetBoxSize(float, float, float) override {}  // it can be touched where its template says
    void DoHitEffect(Vec3 worldPosition) override;

    DESCRIBED(TileAllLaneFlick, _scaleX, _visualVariantType, _dissolveEffect, _flickArrowsScaling)

protected:
    float GetMinSwipeDistance() const override;
    float MiddleX() const override;
    void SetupVisuals() override {}  // it has looks of its own
    void ProcessHitFeedback() override;
};

}  // namespace game
