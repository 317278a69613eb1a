#include "game/audio/AudioScript.h"

#include "engine/sound/AudioSource.h"

namespace game {

void AudioScript::InitAndPlay(float speedScale) {
    audioSource->SetKeepPitch(true);
    PlaySong(speedScale);
}
void AudioScript::PlaySong(float speedScale) {
    audioSource->Stop();
    audioSource->SetPitch(speedScale);
    audioSource->Play();
}
void AudioScript::Restart() { audioSource->SetTime(0); }
void AudioScript::Pause(bool pause) {
    if (pause) audioSource->Pause();
    else if (!audioSource->Playing()) audioSource->Play();
}
void AudioScript::Stop() { audioSource->Stop(); }

float AudioScript::length() const { return static_cast<float>(audioSource->Length()); }
float AudioScript::time() const { return static_cast<float>(audioSource->Time()); }
void AudioScript::SetSourceTime(float time) {
    if (time < length()) audioSource->SetTime(time);
}

}  // namespace game
