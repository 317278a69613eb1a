#pragma once
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
class Clip;
}  // namespace engine

namespace game {

// Plays sounds that overlap, up to a number; one more ends the oldest.
class MultipleAudioSource : public engine::Component {
public:
    int maxSFXStream = 32;
    bool MuteSFX = false;

    void MakeAudioSource();
    void PlayClip(engine::Ref<engine::Clip> clip) { PlayClipWitdDelay(clip, 0); }
    void PlayClipWitdDelay(engine::Ref<engine::Clip> clip, float delay);
    void ReleaseClips();
    float Volume() const { return m_Volume; }
    void SetSFXVolume(float volume);
    float Pitch() const { return m_Pitch; }
    void SetSFXPitch(float pitch);

    DESCRIBED(MultipleAudioSource, maxSFXStream, m_Volume, m_Pitch)

private:
    std::vector<engine::Ref<engine::AudioSource>> sfxPlayers;
    float m_Volume = 0.7f, m_Pitch = 1;
    std::size_t next_ = 0;
};

}  // namespace game
