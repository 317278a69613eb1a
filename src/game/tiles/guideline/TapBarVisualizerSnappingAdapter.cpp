#include "game/tiles/guideline/TapBarVisualizerSnappingAdapter.h"

#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/kit/signals/SignalBus.h"
#include "game/ui/TovHelpers.h"

namespace game {

void TapBarVisualizerSnappingAdapter::OnCreated() {
    if (!Singleton::FeatureConfig().PerfectLineGuideline.IsEnabled()) engine::Destroy(*this);
}

void TapBarVisualizerSnappingAdapter::OnEnabled() {
    if (_signalBus) _signalBus->Subscribe<PerfectLineSnapSignal>({this, &TapBarVisualizerSnappingAdapter::OnSnap});
}

void TapBarVisualizerSnappingAdapter::OnDisabled() {
    if (_signalBus) _signalBus->Unsubscribe<PerfectLineSnapSignal>({this, &TapBarVisualizerSnappingAdapter::OnSnap});
}

void TapBarVisualizerSnappingAdapter::OnSnap(const PerfectLineSnapSignal& signal) {
    TovHelpers::SetY(Owner(), signal.SnapWorldPosition.y);
}

}  // namespace game
