#pragma once
// Effects that mark the course of a round: each star, the end of the song, and the way back after a revive.
#include "engine/motion/Tween.h"
#include "game/effects/Showing.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Animator;
class Particles;
}  // namespace engine

namespace game {

class CosmeticController;
class EffectSongEnd;
class VisualState;

// A centred row of the stars, or the crowns, reached so far, shown one after the other.
class ReachPointEffect : public engine::Component {
public:
    float _range = 1, _delayPhase = 0.3f;
    std::vector<engine::Ref<engine::Entity>> _stars, _crowns;

    void Show(int point);
    void HideAll();
    DESCRIBED(ReachPointEffect, _range, _delayPhase, _stars, _crowns)

private:
    void OnEnabled() override { HideAll(); }
    std::vector<engine::Tween> _showEffectTweens;
};

// Celebrates each star and crown, and the end of the song with the third star.
class EffectGamePlayController : public Listener, public Injected<EffectGamePlayController> {
public:
    engine::Ref<ReachPointEffect> _reachPointEffect;
    engine::Ref<engine::Animator> _endless;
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
    int _star = 0;
};

// Hints on the tiles that have to be tapped for a revived play to go on.
class EffectTouchStart : public Listener {
public:
    std::vector<engine::Ref<engine::Particles>> listEffectTouch;  // one for each lane

    void ShowEffectTouch(bool isPlay);
    DESCRIBED(EffectTouchStart, listEffectTouch)

private:
    void OnEnabled() override;
    void OnContinueGame();
    void OnRewardedRevive(const Message&);
    void ShowHints(const std::vector<engine::Vec3>& listPos) const;
};

}  // namespace game
