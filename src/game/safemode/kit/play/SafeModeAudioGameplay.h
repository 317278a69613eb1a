#pragma once
#include "engine/scene/Component.h"
#include "game/safemode/kit/SafeModeEventManager.h"

namespace engine {
class AudioSource;
}

namespace game::safemode {

// Plays the chosen song on the audio source beside it.
class SafeModeAudioGameplay : public engine::Component {
public:
    bool keepsVolume = false;  // plays at the source's own volume, not at that of the settings

    engine::AudioSource& AudioSource() const { return *_audioSource; }
    void PlaySong();  // from its start
    DESCRIBED(SafeModeAudioGameplay, keepsVolume)

protected:
    void OnCreated() override;

private:
    void OnLoadLevelComplete(const EventData&);
    engine::Ref<engine::AudioSource> _audioSource;
};

}  // namespace game::safemode
