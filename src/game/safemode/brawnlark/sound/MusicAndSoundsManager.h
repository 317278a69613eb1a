#pragma once
#include "game/safemode/brawnlark/Singleton.h"
#include "game/safemode/brawnlark/sound/Sound.h"

namespace engine {
class AudioSource;
}

namespace game::brawnlark {

// The music of a scene, which can fade, and its sounds by name.
class MusicAndSoundsManager final : public Singleton<MusicAndSoundsManager> {
public:
    std::vector<engine::Ref<Sound>> sounds;
    engine::Ref<engine::AudioSource> audioSource;   // plays the music
    engine::Ref<engine::AudioSource> soundsSource;  // plays all sounds

    // In a scene without a MusicAndSoundsManager these do nothing.
    static void PlayMusic();
    static void StopMusic();
    static void FadeOutMusic(float time);
    static void FadeInMusic(float time);                // to the volume it had at first
    static void PlaySound(std::string_view soundName);  // unheard while the player has switched sounds off
    DESCRIBED(MusicAndSoundsManager, sounds, audioSource, soundsSource)

private:
    void OnFirstFrame() override;
    float initialMusicVolume = 0.5f;
};

}  // namespace game::brawnlark
