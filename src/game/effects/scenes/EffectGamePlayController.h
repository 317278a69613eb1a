/*
 * Declares a listener that works with whatever parts the scene gives it: the four references and
 * the two services from Construct are tested before they are used.
 */
#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Animator;
}  // namespace engine

namespace game {

class CosmeticController;
class EffectSongEnd;
class ReachPointEffect;
class VisualState;

// Celebrates each star and crown, and the end of the song with the third star.
class EffectGamePlayController : public Listener, public Injected<EffectGamePlayController> {
public:
    engine::Ref<ReachPointEffect> _reachPointEffect;
    engine::Ref<engine::Animator> _endless;
    // Goes to state 0 with each celebrated count, and to the finishing state when `_endless` is
    // played.
    engine::Ref<VisualState> _stateUnlockEndlessMode;
    engine::Ref<EffectSongEnd> _effectSongEnd;

    void Construct(CosmeticController* cosmeticController, SignalBus* signalBus);
    DESCRIBED(EffectGamePlayController, _reachPointEffect, _endless, _stateUnlockEndlessMode, _effectSongEnd)

private:
    void OnEnabled() override;
    void OnStarChange(const Message& message);
    void FinishSong() const;

    engine::Ref<CosmeticController> _cosmeticController;
    SignalBus* _signalBus = nullptr;
    // The last count taken while the core was not skipping; a message is celebrated only if it
    // differs.
    int _star = 0;
};

}  // namespace game
