#include "game/songlists/card/DefaultButtonPlaySongCard.h"

#include "engine/motion/Sequence.h"
#include "engine/particles/Particles.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/widgets/Button.h"
#include "game/audio/AudioEffectManager.h"
#include "game/kit/signals/SignalBus.h"
#include "game/songlists/SongListSignals.h"
#include "game/songlists/card/ButtonSongCardAnimation.h"
#include "game/ui/states/VisualState.h"

namespace game {

using namespace engine;

void DefaultButtonPlaySongCard::SetupButtonPlay(Delegate<void()> onClick, ButtonPlayType buttonPlayType) {
    if (_buttonAnimation && _buttonAnimation->_canvasGroup) _buttonAnimation->_canvasGroup->alpha = 1;
    Owner().SetActive(true);
    const int look = static_cast<int>(buttonPlayType);
    if (_visualState && look < _visualState->NStates()) _visualState->SetStateWithoutTransition(look);
    SetupClickAction(std::move(onClick));
}

void DefaultButtonPlaySongCard::SetupClickAction(Delegate<void()> onClick) {
    _button->clicked.Clear();
    _button->clicked += {*this, [this, onClick] {
                             if (onClick) onClick();
                             OnClickPlayButton();
                         }};
}

void DefaultButtonPlaySongCard::PlayUnlockVFX(Delegate<void()> onComplete) {
    if (!_buttonUnlockVFX) return;
    _buttonUnlockVFX->Owner().SetActive(true);
    _buttonUnlockVFX->Restart();
    After(_unlockVFXDuration, [clip = _unlockVFXAudioClip] {
        if (clip) AudioEffectManager::Instance().PlaySoundOneShot(clip);
    });
    if (signalBus_) signalBus_->Fire(SongCardFocusVisualSignal{_songCard, _unlockVFXDuration, std::move(onComplete)});
}

}  // namespace game
