#pragma once
#include "engine/scene/Component.h"
#include "game/liveops/lavaquest/stage/LavaQuestSoundName.h"

namespace engine {
class AudioSource;
class Clip;
}  // namespace engine

namespace game {

struct ConfigSongDataItem;

// The music of the lake and its short sounds. Of each sound only a few are heard at once.
class LavaQuestSoundManager : public engine::Component {
public:
    int _sfxPoolSize = 12, _maxInstancesPerSound = 3;
    engine::Ref<engine::AudioSource> _bgAudioSource;
    std::map<LavaQuestSoundName, engine::Ref<engine::Clip>> _soundClips;

    void PlaySound(LavaQuestSoundName soundName, float volume);
    void PlayBGMusic();
    void StopBGMusic();
    void PlayPreviewSong(const std::shared_ptr<ConfigSongDataItem>& songData);
    void StopPreviewSong();
    DESCRIBED(LavaQuestSoundManager, _sfxPoolSize, _maxInstancesPerSound, _bgAudioSource, _soundClips)

private:
    void OnCreated() override;
    void OnFirstFrame() override { PlayBGMusic(); }
    engine::AudioSource& FreeSource();

    std::vector<engine::Ref<engine::AudioSource>> _audioSourcePool;
    std::size_t _currentSourceIndex = 0;  // the next to be cut off when all of them sound
};

}  // namespace game
