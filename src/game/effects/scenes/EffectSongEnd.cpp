/*
 * Shows a closing text with its sound after a delay, and frames the whole with two signals: true
 * at the start, false when the time is up.
 */
#include "game/effects/scenes/EffectSongEnd.h"

#include "game/audio/AudioEffectManager.h"
#include "game/config/features/EffectFeatures.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/themes/core/CosmeticController.h"

namespace game {

void EffectSongEnd::OnCreated() { ShowOnly(_textEffects, -1); }

// State 1 gives index 0, 2 to 5 give 1, 6 to 9 give 2, and 10 gives 3.
int EffectSongEnd::GetEffectStateIndex(int state) {
    if (state < 1 || state > 10) return -1;
    return state == 1 ? 0 : state <= 5 ? 1 : state <= 9 ? 2 : 3;
}

engine::Routine EffectSongEnd::Celebrate(int state) {
    if (_signalBus) _signalBus->Fire(SongEndEffectSignal{true});
    co_await engine::Seconds(_delayShowEffect);
    const int index = GetEffectStateIndex(state);
    ShowOnly(_textEffects, -1);  // left from an earlier try
    ShowOnly(_textEffects, index);
    // Texts and sounds share the index; a text without a sound at its place is shown silently.
    if (IsIndexOf(index, _soundEffects) && Singleton::FeatureConfig().SongEndEffect.Config().EnableSFX) {
        AudioEffectManager::Instance().PlaySound(_soundEffects[static_cast<std::size_t>(index)]);
    }
    co_await engine::Seconds(_durationEffect);
    // With the default times this comes five seconds after the first signal, also for a state
    // without a text.
    if (_signalBus) _signalBus->Fire(SongEndEffectSignal{false});
}

}  // namespace game
