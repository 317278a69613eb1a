#pragma once
#include "engine/motion/Tween.h"
#include "engine/scene/Component.h"
#include "game/songs/ConfigSongDataItem.h"

namespace engine {
class AudioSource;
class Clip;
}  // namespace engine

namespace game {

enum class SongSpinSFX : int { SpinTick = 0, Stop = 1, Rewarded = 2 };

// What the jukebox sounds like: its own music in place of the menus', and three short sounds.
class SongSpinMusicManager : public engine::Component {
public:
    engine::Ref<engine::AudioSource> _bgAudioSource;
    engine::Ref<engine::Clip> _bgMusicClip, _spinTickSFX, _stopSFX, _rewardedSFX;
    float _bgMusicFadeDuration = 1;

    void PlayEventBgMusic();
    void StopEventBgMusic();
    void BringBackMenuMusic() const;
    // Fades from the present volume. The time shrinks with the distance that is left.
    engine::Tween FadeBgMusic(float startVolume, float targetVolume, float duration, engine::Ease ease);
    void PlaySongPreview(const SongPtr& songData) const;
    void PlaySFX(SongSpinSFX sfx) const;
    DESCRIBED(SongSpinMusicManager, _bgAudioSource, _bgMusicClip, _spinTickSFX, _stopSFX, _rewardedSFX,
              _bgMusicFadeDuration)

private:
    void OnCreated() override;
    engine::Tween _bgMusicFadeTween;
};

}  // namespace game
