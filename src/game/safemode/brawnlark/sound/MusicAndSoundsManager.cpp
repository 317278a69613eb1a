/*
 * Plays the music and the named sounds of a scene through two separate sources, so fading the
 * music leaves the sounds as they are. The static methods work on the one instance and return
 * quietly without it.
 */
#include "game/safemode/brawnlark/sound/MusicAndSoundsManager.h"

#include "engine/base/Log.h"
#include "engine/sound/AudioSource.h"
#include "game/player/PreferencesController.h"

namespace game::brawnlark {

// Remembered before a fade can change it; FadeInMusic returns to this value.
void MusicAndSoundsManager::OnFirstFrame() { initialMusicVolume = audioSource->Volume(); }

void MusicAndSoundsManager::PlayMusic() {
    if (Instance()) Instance()->audioSource->Play();
}
void MusicAndSoundsManager::StopMusic() {
    if (Instance()) Instance()->audioSource->Stop();
}
void MusicAndSoundsManager::FadeOutMusic(float time) {
    if (Instance()) Instance()->audioSource->Fade(0, time);
}
void MusicAndSoundsManager::FadeInMusic(float time) {
    if (Instance()) Instance()->audioSource->Fade(Instance()->initialMusicVolume, time);
}

void MusicAndSoundsManager::PlaySound(std::string_view soundName) {
    if (!Instance()) return;
    // The first sound with the name wins. An unknown name is only logged.
    const auto sound = std::ranges::find(Instance()->sounds, soundName, [](const auto& one) { return one->Name(); });
    if (sound == Instance()->sounds.end()) return engine::Log("No sound named: " + std::string(soundName));
    // With sounds switched off the clip still plays, at volume 0.
    const float volume = PreferencesController::GetSoundOn() ? (*sound)->Volume() : 0;
    Instance()->soundsSource->PlayOneShot((*sound)->Clip(), volume);
}

}  // namespace game::brawnlark
