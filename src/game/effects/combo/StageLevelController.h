#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace game {

class VisualState;
struct StageChangedSignal;

// Turns combo stages into a few levels of the scene, one visual state each.
class StageLevelController : public Listener, public Injected<StageLevelController> {
public:
    engine::Ref<VisualState> _visualState;  // none: the one beside it
    int _levelCount = 6, _stagesPerLevel = 2;
    std::vector<int> _exactLevelMap;  // by stage; 0 leaves it to the division

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    int LevelOf(int stage) const;  // from 1
    DESCRIBED(StageLevelController, _visualState, _levelCount, _stagesPerLevel, _exactLevelMap)

private:
    void OnEnabled() override;
    void OnStageChanged(const StageChangedSignal& signal);

    SignalBus* _signalBus = nullptr;
    int _currentLevel = -1;
};

}  // namespace game
