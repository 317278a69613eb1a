// Effects that mark the course of a round: each star, the end of the song, and the way back after a revive.
#pragma once
#include "engine/motion/Tween.h"
#include "game/kit/container/Injected.h"
#include "game/kit/signals/Listener.h"

namespace engine {
class Animator;
class Clip;
class Particles;
}  // namespace engine

namespace game {

class CosmeticController;
class TileBase;
class VisualState;

// Keeps exactly one host of combo effects active: the theme's own, or one of the two built-in ones.
class EffectGameplaySpawner : public Listener, public Injected<EffectGameplaySpawner> {
public:
    engine::Ref<engine::Entity> _defaultEffectGameplayController, _effectGameplayControllerV2;

    void Construct(CosmeticController* cosmeticController, Container& resolver);
    DESCRIBED(EffectGameplaySpawner, _defaultEffectGameplayController, _effectGameplayControllerV2)

private:
    void OnEnabled() override;
    void OnThemeApplied();
    void EnableEffectController(const engine::Ref<engine::Entity>& chosen) const;

    engine::Ref<CosmeticController> _cosmeticController;
    Container* _resolver = nullptr;
    std::map<engine::Ref<engine::Entity>, engine::Ref<engine::Entity>> _themeEffectControllersDict;
};

// Says how well the song was played, in one of four ways; the round waits for it.
class EffectSongEnd : public engine::Component, public Injected<EffectSongEnd> {
public:
    std::vector<engine::Ref<engine::Particles>> _textEffects;
    std::vector<engine::Ref<engine::Clip>> _soundEffects;
    float _delayShowEffect = 2, _durationEffect = 3;

    void Construct(SignalBus* signalBus) { _signalBus = signalBus; }
    void ShowEffect(int state) { StartStep(Celebrate(state)); }
    static int GetEffectStateIndex(int state);  // -1 for a state without a text
    DESCRIBED(EffectSongEnd, _textEffects, _soundEffects, _delayShowEffect, _durationEffect)

private:
    void OnCreated() override;
    engine::Routine Celebrate(int state);
    SignalBus* _signalBus = nullptr;
};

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
