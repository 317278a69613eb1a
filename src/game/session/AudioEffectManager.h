#pragma once
#include "game/kit/singletons/SceneSingleton.h"

namespace engine {
class AudioSource;
class Clip;
}  // namespace engine

namespace game {

// Lowers a sound while it is played.
struct FadeAudioData {
    float FadeStartTime = 0;   // seconds after its start
    float FadeFinalValue = 0;  // volume at its end
};

// Plays the short sounds of a play.
class AudioEffectManager : public SingletonMonoDontDestroy<AudioEffectManager> {
public:
    void PlayStartBtnSound(engine::Ref<engine::Clip> clip);  // the usual one when there is none
    void PlayBreakNote();
    void PlaySoundOneShot(engine::Ref<engine::Clip> clip, float volume = 1, float pitch = 1,
                          std::optional<FadeAudioData> fade = {});
    DESCRIBED(AudioEffectManager)

private:
    engine::AudioSource& FreeSource();
    std::vector<engine::Ref<engine::AudioSource>> sources_;
};

}  // namespace game
