#pragma once
#include "engine/scene/Component.h"

namespace engine {
class AudioSource;
}

namespace game {

// Plays the clip of a source faster or slower at its own pitch. Times are seconds of the clip.
class AudioScript : public engine::Component {
public:
    engine::Ref<engine::AudioSource> audioSource;

    void InitAndPlay(float speedScale);
    void PlaySong(float speedScale);  // from its beginning
    void Restart();
    void Pause(bool pause);
    void Stop();

    float length() const;
    float time() const;
    void SetSourceTime(float time);  // a time past the end changes nothing

    DESCRIBED(AudioScript, audioSource, InitAndPlay)
};

}  // namespace game
