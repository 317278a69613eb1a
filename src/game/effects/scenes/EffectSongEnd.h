#pragma once
#include "game/kit/container/Injected.h"
#include "game/kit/signals/SignalBus.h"

namespace engine {
class Clip;
class Particles;
}  // namespace engine

namespace game {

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

}  // namespace game
