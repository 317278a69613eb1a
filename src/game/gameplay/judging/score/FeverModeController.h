#pragma once
#include "engine/base/math/Math.h"
#include "engine/scene/Component.h"
#include "game/gameplay/engine/IFeverModeController.h"

namespace game {

class EffectPlayer;

// Fever, for players in its experiment: a long run of good hits makes every point count double and colours the field,
// until the run breaks.
class FeverModeController : public engine::Component, public IFeverModeController {
public:
    std::vector<engine::Color> changeColor;  // of the field, for each phase
    std::vector<engine::Ref<EffectPlayer>> bgParticles;
    int numKeepCombo = 30;  // hits in a row

    bool IsInFeverMode() const override { return isInfeverMode; }
    void CheckFeverModeCondition(int perfectStreak) override;
    void StartFeverMode();
    void StopFeverMode();
    engine::Color GetCurrentColor() const { return changeColor.at(static_cast<std::size_t>(curColor)); }
    engine::Color GetPrevColor() const { return changeColor.at(static_cast<std::size_t>(std::max(0, curColor - 1))); }
    void UpdatePhaseColor(int phase);

    DESCRIBED(FeverModeController, changeColor, bgParticles, numKeepCombo)

private:
    void OnCreated() override;
    bool enable = false;
    bool needSliceAnim = false;  // another kind of background decides by itself
    bool isInfeverMode = false;
    double timeStart = 0;  // real seconds
    int curColor = 0;
};

}  // namespace game
