#pragma once
#include "game/config/features/EffectFeatures.h"
#include "game/gameplay/judging/HitPrecision.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace game {

class ComboVFXView;
class VisualState;

// Decides the combo stage from the streak, shows its view and tells the scene.
class ComboVFXController : public Listener, public Injected<ComboVFXController> {
public:
    engine::Ref<VisualState> _visualState;
    std::vector<engine::Ref<ComboVFXView>> _stages;
    engine::Ref<engine::Entity> _spectrum;  // seen while hits are good

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    int StageOf(int streak) const;
    DESCRIBED(ComboVFXController, _visualState, _stages, _spectrum)

private:
    void OnEnabled() override;
    void OnJudged(const OnTileHit_PointerDownArgs& hit);
    void Hide();
    void ShowStage(int stage);

    SignalBus* _signalBus = nullptr;
    std::vector<ThresholdData> _thresholds;
    int _currentStageIndex = -1;
};

}  // namespace game
