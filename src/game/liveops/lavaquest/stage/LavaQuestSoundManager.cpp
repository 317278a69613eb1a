#include "game/liveops/lavaquest/stage/LavaQuestSoundManager.h"

#include "engine/base/math/Random.h"
#include "engine/base/text/Format.h"
#include "engine/scene/Entity.h"
#include "engine/sound/AudioSource.h"
#include "game/audio/AudioEffectManager.h"
#include "game/audio/MusicSetting.h"
#include "game/kit/logging/LogV2.h"

namespace game {

constexpr float kMusicVolume = 0.5f, kMusicFade = 1;

void LavaQuestSoundManager::OnCreated() {
    for (int i = 0; i < _sfxPoolSize; ++i) _audioSourcePool.push_back(Owner().Add<engine::AudioSource>());
}

void LavaQuestSoundManager::PlaySound(LavaQuestSoundName soundName, float volume) {
    const engine::Ref<engine::Clip> clip = _soundClips[soundName];
    if (!clip) {
        return LogV2::LogWarning(engine::Format("Sound clip for {0} not found!", engine::KeyToText(soundName)));
    }
    const auto sounding = std::ranges::count_if(
        _audioSourcePool, [&](const auto& source) { return source->Playing() && source->GetClip() == clip; });
    if (sounding >= _maxInstancesPerSound || _audioSourcePool.empty()) return;
    engine::AudioSource& source = FreeSource();
    source.Stop();
    source.SetClip(clip);
    source.SetVolume(volume);
    source.SetPitch(engine::TheRandom().Float(0.97f, 1.03f));
    source.Play();
}

engine::AudioSource& LavaQuestSoundManager::FreeSource() {
    for (const auto& source : _audioSourcePool) {
        if (!source->Playing()) return *source;
    }
    return *_audioSourcePool[_currentSourceIndex++ % _audioSourcePool.size()];
}

void LavaQuestSoundManager::PlayBGMusic() {
    if (!_bgAudioSource || !WantsMusic()) return;
    if (!_bgAudioSource->Playing()) {
        _bgAudioSource->SetVolume(0);
        _bgAudioSource->Play();
    }
    _bgAudioSource->Fade(kMusicVolume, kMusicFade);
}

void LavaQuestSoundManager::StopBGMusic() {
    if (!_bgAudioSource) return;
    _bgAudioSource->Fade(0, kMusicFade, {*this, [source = _bgAudioSource] { source->Stop(); }});
}

void LavaQuestSoundManager::PlayPreviewSong(const std::shared_ptr<ConfigSongDataItem>& songData) {
    StopBGMusic();
    AudioEffectManager::Instance().PlayTapped(songData);
}

void LavaQuestSoundManager::StopPreviewSong() {
    PlayBGMusic();
    AudioEffectManager::Instance().StopBG(false);
}

}  // namespace game
