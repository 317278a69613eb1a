/*
 * Keeps the music's source apart from those of the short sounds, so that a new sound never takes
 * the music's place.
 */
#pragma once
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
class Clip;
}  // namespace engine

namespace game::tamborel {

// Plays the menu's music and any number of short sounds.
class FruitModeAudioManager final : public engine::Component {
public:
    using ClipRef = engine::Ref<engine::Clip>;
    // May be filled in the scene. It is topped up to five on the first frame and gains one
    // whenever all are busy.
    std::vector<engine::Ref<engine::AudioSource>> _audioSourcesPool;
    engine::Ref<engine::AudioSource> _backgroundAudioSource;
    bool _loopBackground = true;
    // From 0 to 1 when set through SetBackgroundVolume.
    float _backgroundVolume = 0.5f;

    void PlayBackgroundMusic(ClipRef clip);
    void StopBackgroundMusic();
    void SetBackgroundVolume(float volume);
    bool IsBackgroundPlaying() const;
    void PlaySound(ClipRef clip, float volume = 1, float pitch = 1);
    void PlaySoundOneShot(ClipRef clip, float volume = 1);
    void SetMute(bool mute);
    bool IsMuted() const { return _isMuted; }
    void StopAllAudio();
    DESCRIBED(FruitModeAudioManager, _audioSourcesPool, _backgroundAudioSource, _loopBackground, _backgroundVolume)

private:
    void OnFirstFrame() override;
    void OnDestroyed() override;
    void OnGameEnd();
    // Doesn't reserve the source: until it plays, the next call can return the same one.
    engine::AudioSource& FreeSource();
    engine::AudioSource& AddSource();
    bool _isMuted = false;
};

}  // namespace game::tamborel
