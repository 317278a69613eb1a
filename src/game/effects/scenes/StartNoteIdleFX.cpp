#include "game/effects/scenes/StartNoteIdleFX.h"

#include "game/audio/AudioEffectManager.h"

namespace game {

void StartNoteIdleFX::Play() {
    if (!_mainSystem || _mainSystem->Playing() || !Active()) return;
    _fxPlayingRoutine.End();
    _fxPlayingRoutine = Start(Hint());
}

engine::Routine StartNoteIdleFX::Hint() {
    _mainSystem->Play();
    co_await engine::Seconds(_delayFirstHint);
    while (_mainSystem->Playing()) {
        AudioEffectManager::Instance().PlayActionPhaseHandHint();
        co_await engine::Seconds(_delayRepeatHint);
    }
}

void StartNoteIdleFX::StopAndClear() {
    game::StopAndClear(_mainSystem);
    _fxPlayingRoutine.End();
}

void StartNoteIdleFX::SetStartTextSprite(engine::Ref<engine::Sprite> sprite) const {
    if (_startTextSystem) _startTextSystem->sprite = sprite;
}

}  // namespace game
