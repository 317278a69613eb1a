#pragma once
#include "game/kit/container/Injected.h"
#include "game/songlists/card/ButtonPlaySongCard.h"
#include "game/songlists/card/ButtonPlayType.h"

namespace engine {
class Clip;
class Particles;
}  // namespace engine

namespace game {

class SignalBus;
class VisualState;

// The play button that every card has (templates/songs/PlayButton): it plays, or asks for a video.
class DefaultButtonPlaySongCard : public ButtonPlaySongCard, public Injected<DefaultButtonPlaySongCard> {
public:
    engine::Ref<VisualState> _visualState;  // by ButtonPlayType
    engine::Ref<engine::Particles> _buttonUnlockVFX;
    engine::Ref<engine::Clip> _unlockVFXAudioClip;
    float _unlockVFXDuration = 1;

    void Construct(SignalBus* signalBus) { signalBus_ = signalBus; }
    void SetupButtonPlay(engine::Delegate<void()> onClick, ButtonPlayType buttonPlayType);
    void SetupClickAction(engine::Delegate<void()> onClick);
    void PlayUnlockVFX(engine::Delegate<void()> onComplete);

    DESCRIBED(DefaultButtonPlaySongCard, _visualState, _buttonUnlockVFX, _unlockVFXAudioClip, _unlockVFXDuration)

private:
    SignalBus* signalBus_ = nullptr;
};

}  // namespace game
