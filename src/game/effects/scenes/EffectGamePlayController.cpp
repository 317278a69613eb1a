/*
 * Reacts to messages that carry the count of stars and crowns reached. A new count resets the
 * endless panel, shows the reach effect and plays a sound; the count equal to kStars also finishes
 * the song. The finish takes one of two ways, the song end effect or the endless animation with
 * the finishing sound, as the feature flag decides.
 */
#include "game/effects/scenes/EffectGamePlayController.h"

#include "engine/motion/animators/Animator.h"
#include "engine/sound/Clip.h"
#include "game/audio/AudioEffectManager.h"
#include "game/config/features/FeatureConfig.h"
#include "game/effects/Showing.h"
#include "game/effects/combo/EffectFever.h"
#include "game/effects/scenes/EffectSongEnd.h"
#include "game/effects/scenes/ReachPointEffect.h"
#include "game/gameplay/engine/GamePlayCore.h"
#include "game/gameplay/engine/GameplaySignals.h"
#include "game/kit/Singleton.h"
#include "game/player/GlobalService.h"
#include "game/player/inventory/Counter.h"
#include "game/songs/Stars.h"
#include "game/themes/core/CosmeticController.h"
#include "game/themes/core/ThemeServices.h"
#include "game/ui/states/VisualState.h"

namespace game {
void EffectGamePlayController::Construct(CosmeticController* cosmeticController, SignalBus* signalBus) {
    _cosmeticController = cosmeticController;
    _signalBus = signalBus;
}

void EffectGamePlayController::OnEnabled() {
    GamePlayCore& core = GamePlayCore::Instance();
    Listen(MessageBusType::ActionPhaseBG, {this, &EffectGamePlayController::OnStarChange});
    Listen(core, core.OnReadyToPlay, {*this, [this] { _star = 0; }});  // a song begun anew is celebrated anew
}

void EffectGamePlayController::OnStarChange(const Message& message) {
    const int count = message.data.Or(0);
    // The order matters: while the core is skipping, the stored count is left alone. Otherwise the
    // new count is stored even if the next line returns, and the same count sent twice is
    // celebrated once. A message without data counts as 0.
    if (GamePlayCore::Instance().IsSkipping || std::exchange(_star, count) == count) return;
    if (GlobalService::Instance().IsChallengeMode() || count < 1) return;
    // This reset has to come before FinishSong, which may set the panel to its final state.
    if (_stateUnlockEndlessMode) _stateUnlockEndlessMode->SetState(0);
    if (count == kStars) FinishSong();
    if (_reachPointEffect) _reachPointEffect->Show(count);
    AudioEffectManager::Instance().PlayStarCrownShow();
}

void EffectGamePlayController::FinishSong() const {
    const int state = TheCounter().GetTextStateWhenFinishSong();
    // With the feature on, the endless animation and finishing sound are left out. If there is no
    // effect object, the signal with false is fired from here, just as the effect fires it at its
    // end.
    if (Singleton::FeatureConfig().SongEndEffect.IsEnabled()) {
        if (_effectSongEnd) _effectSongEnd->ShowEffect(state);
        else if (_signalBus) _signalBus->Fire(SongEndEffectSignal{false});
        return;
    }
    if (_endless) {
        if (_stateUnlockEndlessMode) _stateUnlockEndlessMode->SetState(state);
        game::Show(_endless, true);
        Replay(_endless);
    }
    const auto* sounds = _cosmeticController ? _cosmeticController->Sounds() : nullptr;
    AudioEffectManager::Instance().PlaySongFinishSound(sounds ? sounds->GetSongFinishSound() : nullptr, 1);
}

}  // namespace game
