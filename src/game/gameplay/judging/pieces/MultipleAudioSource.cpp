/*
 * Hands each sound to a free audio source out of a fixed set, searching onward from the one after
 * the last used. MakeAudioSource has to run first, since a sound is dropped while there are no
 * sources. Volume and pitch are remembered, so they can be set before that.
 */
#include "game/gameplay/judging/pieces/MultipleAudioSource.h"

#include "engine/sound/AudioSource.h"

namespace game {

void MultipleAudioSource::MakeAudioSource() {
    while (std::ssize(sfxPlayers) < maxSFXStream) sfxPlayers.emplace_back(Owner().Add<engine::AudioSource>());
    SetSFXVolume(m_Volume);
    SetSFXPitch(m_Pitch);
}

void MultipleAudioSource::PlayClipWitdDelay(engine::Ref<engine::Clip> clip, float delay) {
    if (sfxPlayers.empty()) return;
    // Stays the choice if every source is busy; the Stop below then cuts off what it plays.
    std::size_t chosen = next_;
    for (std::size_t i = 0; i < sfxPlayers.size(); ++i) {
        const std::size_t candidate = (next_ + i) % sfxPlayers.size();
        if (sfxPlayers[candidate]->Playing()) continue;
        chosen = candidate;
        break;
    }
    engine::AudioSource& player = *sfxPlayers[chosen];
    next_ = (chosen + 1) % sfxPlayers.size();
    player.Stop();
    player.SetClip(clip);
    player.PlayDelayed(delay);
}

void MultipleAudioSource::ReleaseClips() {
    for (const auto& player : sfxPlayers) {
        player->Stop();
        player->SetClip(nullptr);
    }
}

void MultipleAudioSource::SetSFXVolume(float volume) {
    m_Volume = volume;
    for (const auto& player : sfxPlayers) player->SetVolume(volume);
}

void MultipleAudioSource::SetSFXPitch(float pitch) {
    m_Pitch = pitch;
    for (const auto& player : sfxPlayers) player->SetPitch(pitch);
}

}  // namespace game
