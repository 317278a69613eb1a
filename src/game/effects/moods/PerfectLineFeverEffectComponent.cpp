/*
 * Swaps the usual perfect line for a decorated one. Prepare activates and places the object while
 * its line is still disabled; Display announces the usual line off and then enables its own.
 * Hidden undoes both, and must run before the next Prepare if the usual line is to come back.
 */
#include "game/effects/moods/PerfectLineFeverEffectComponent.h"

#include "engine/draw/SpriteRenderer.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/kit/bus/MessageBus.h"
#include "game/ui/TovHelpers.h"

namespace game {

void PerfectLineFeverEffectComponent::Setup() {
    const auto& fever = Singleton::FeatureConfig().FeverMode;
    _isEnabled = fever.IsEnabled() && fever.Config().IsEnablePerfectLine;
    Hidden();
}

// Centres the object between the lane ends and scales it to span them. With ends at -3 and 5 and a
// sprite 4 wide, x is 1 and the scale is 2, for the height too.
void PerfectLineFeverEffectComponent::FitToLanes() const {
    const GamePlayCore& core = GamePlayCore::Instance();
    if (!core.perfectLine || !core.left || !core.right || !_perfectLine->sprite) return;
    const float left = core.left->Position().x, right = core.right->Position().x;
    Owner().SetPosition(core.perfectLine->Position());
    TovHelpers::SetX(Owner(), (left + right) / 2);
    const float scale = (right - left) / _perfectLine->Size().x;
    Owner().SetLocalScale({scale, scale, 1});
}

void PerfectLineFeverEffectComponent::OnEnabled() {
    if (!Singleton::FeatureConfig().PerfectLineGuideline.IsEnabled()) return;
    // Only the height follows the snap; x stays at the centre of the lanes.
    Listen<PerfectLineSnapSignal>(_signalBus, {*this, [this](const PerfectLineSnapSignal& signal) {
                                                   TovHelpers::SetY(Owner(), signal.SnapWorldPosition.y);
                                               }});
}

// Placed when it is shown: a hidden object is not told that the line has moved.
void PerfectLineFeverEffectComponent::Prepare() {
    if (!_isEnabled) return;
    Owner().SetActive(true);
    FitToLanes();
    _perfectLine->SetEnabled(false);
    ShowSprites(false);
}

void PerfectLineFeverEffectComponent::Display() {
    if (!_isEnabled || !Owner().OwnActive()) return;  // unprepared, it would leave the field without any line
    MessageBus::Announce({MessageBusType::PerfectLineEnableStateChange, false});
    _perfectLine->SetEnabled(true);
    ShowSprites(true);
}

// Runs for a disabled piece as well, so that Setup always leaves the usual line announced as on.
void PerfectLineFeverEffectComponent::Hidden() {
    Owner().SetActive(false);
    _perfectLine->SetEnabled(false);
    ShowSprites(false);
    MessageBus::Announce({MessageBusType::PerfectLineEnableStateChange, true});
}

}  // namespace game
