#pragma once
// What is said about each judged tap, and how the scene grows with the streak.
#include "game/gameplay/judging/HitPrecision.h"
#include "game/kit/signals/Listener.h"

namespace game {

class EffectContent;

// The simple call-out: one set of contents for each judgement.
class NormalComboEffect : public Listener {
public:
    struct PrecisionEffectConfig {
        HitPrecision Hit = HitPrecision::NONE;
        std::vector<engine::Ref<EffectContent>> Effects;
        bool ShowCombo = false;
        DESCRIBED(PrecisionEffectConfig, Hit, Effects, ShowCombo)
    };
    std::vector<PrecisionEffectConfig> _precisionEffectConfigs;
    DESCRIBED(NormalComboEffect, _precisionEffectConfigs)

private:
    void OnEnabled() override;
    void ShowJudgement(HitPrecision hit) const;
};

}  // namespace game
